#include "engine/base/Text.h"
#include "engine/ui/Graphic.h"
#include "online/InviteBonus.h"
#include "ui/UIManager.h"

// Shows what friends bring: on each step all that has been won by then.
class PopupInviteFriendsBehaviour : public Component {
public:
    void OnCreate() override {
        if (UIManager::currentScreenType == GameScreenType::PopupLoading)
            UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    }
    void OnEnable() override {
        int coins = 0;
        for (int friends = 1; friends < static_cast<int>(std::size(InvBonusAmmount)); ++friends) {
            coins += InvBonusAmmount[friends];
            Object().Find("Panel" + ToText(friends) + "/CoinText")->Get<Label>()->SetText(ToText(coins));
        }
    }
};

static const Registered<PopupInviteFriendsBehaviour> registered("PopupInviteFriendsBehaviour");
