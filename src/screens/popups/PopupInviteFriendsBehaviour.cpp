#include "engine/base/Text.h"
#include "engine/ui/Graphic.h"
#include "native/SocialNetwork.h"
#include "online/InviteBonus.h"
#include "ui/UIManager.h"

// Shows what friends bring: on each step all that has been won by then. Where no social network tells who
// comes along, nobody is paid for it: there it shows the invitation that the player passes on himself.
class PopupInviteFriendsBehaviour : public Component {
public:
    void OnCreate() override {
        if (UIManager::currentScreenType == GameScreenType::PopupLoading)
            UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    }
    void OnEnable() override {
        bool pays = SocialNetwork::Current().NeedsLogInToShare();
        Object().Find("Panel/Text")->SetActive(pays);
        Object().Find("Panel/ByHand")->SetActive(!pays);
        int coins = 0;
        for (int friends = 1; friends < static_cast<int>(std::size(InvBonusAmmount)); ++friends) {
            coins += InvBonusAmmount[friends];
            Ref<SceneObject> step = Object().Find("Panel" + ToText(friends));
            step->SetActive(pays);
            step->Find("CoinText")->Get<Label>()->SetText(ToText(coins));
        }
    }
};

template struct Registered<PopupInviteFriendsBehaviour>;
