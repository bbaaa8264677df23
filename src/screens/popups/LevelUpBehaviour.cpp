/*
 * Shows the reached experience level with its reward and adds the coins when the player continues.
 * Text and payment both look the level up afresh through Level, so they follow DataManager's
 * current value.
 */
#include "core/StartupState.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/ui/Button.h"

// Congratulates on another level of experience, and pays for it.
class LevelUpBehaviour : public Component {
public:
    void OnCreate() override {
        coinText = Object().Find("InfoPanel/CoinText")->Get<Label>();
        levelText = Object().Find("LevelText")->Get<Label>();
        continueButton = Object().Find("ContinueButton")->Get<Button>();
        continueButton->Clicked.Add(Action<>(this, &LevelUpBehaviour::Reward));
    }
    void OnEnable() override {
        if (!StartupState::Initialized) return;
        PlayerXPLevelRecord level = Level();
        if (level.Reward) coinText->SetText("+" + ToText(level.Reward->Coin));
        std::string text = Translated("LevelUp:Subtitle");
        // Levels are stored from zero but shown from one: a stored 4 reads as 5, while the record
        // is still looked up under 4.
        levelText->SetText(Fill(text, {ToText(DataManager::PlayerXPLevel + 1), level.Title}));
    }

private:
    static PlayerXPLevelRecord Level() {
        PlayerXPLevelRecord level;
        // If the table has no entry, the record keeps its defaults.
        DataManager::PlayerXPLevels.TryGetValue(DataManager::PlayerXPLevel, level);
        return level;
    }
    void Reward() {
        if (auto reward = Level().Reward) DataManager::SetCoins(DataManager::Coins() + reward->Coin);
    }

    Ref<Label> coinText;
    Ref<Label> levelText;
    Ref<Button> continueButton;
};

template struct Registered<LevelUpBehaviour>;
