/*
 * Finds two share buttons and a label by their object names, passes each button's press on to
 * ShareManager, and writes the reward into the label whenever the popup is enabled.
 */
#include "core/extensions/NumberExtensions.h"
#include "engine/ui/Button.h"
#include "online/ShareManager.h"

// Pays coins for telling others of the game.
class PopupFreeCoinsBehaviour : public Component {
public:
    void OnCreate() override {
        facebookButton = Object().Find("FBButton")->Get<Button>();
        twitterButton = Object().Find("TwitterButton")->Get<Button>();
        coinsText = Object().Find("DefaultPanel/CoinsText")->Get<Label>();
        facebookButton->Clicked.Add(Action<>(this, &PopupFreeCoinsBehaviour::Share));
        twitterButton->Clicked.Add(Action<>(this, &PopupFreeCoinsBehaviour::Post));
    }
    void OnEnable() override {
        ShowCoins();
        update = true;
    }
    void OnFrame() override {
        // Reading the flag also clears it, so the text is written once more on the first frame
        // after each enabling and not on the frames that follow.
        if (std::exchange(update, false)) ShowCoins();
    }

private:
    void ShowCoins() const {
        coinsText->SetText(NumberExtensions::PrettyString(ShareManager::ShareCoinReward));
    }
    void Share() { ShareManager::ShareToFacebookForFreeCoins(); }
    void Post() { ShareManager::ShareToTwitterForFreeCoins(); }

    Ref<Button> facebookButton;
    Ref<Button> twitterButton;
    Ref<Label> coinsText;
    bool update = true;
};

template struct Registered<PopupFreeCoinsBehaviour>;
