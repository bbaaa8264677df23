/*
 * Declares the screen after a race, which shows stars and coins and offers the ways out. Its
 * static questions concern the selected level and the race, so other code can ask them without the
 * screen. The screen locks itself at the first way out and opens again when it is next shown.
 */
#pragma once

#include "ads/AdSource.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"

class CoinDisplayBehaviour;
class LevelRecord;
class PostGameCoinBehaviour;

// The result of a race, and where to go from there.
class PostGameBehaviour : public Component {
public:
    static std::optional<std::string> GetNextLevel();  // its button id
    static bool CanGoToNextLevel();
    static bool NewChapterUnlocked();
    static bool IsLastLevel();

    // Goes on at once, without the lock and the gate that Leave puts before the button. With
    // throughGarage the next level is selected, but the garage opens instead of the race.
    void GoToNextLevel(bool throughGarage = false);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    void OnDisable() override;

private:
    enum class PostGameStep { CountingStars = 0, EnumeratingCoins = 1, Done = 3 };
    // Distinguishes just CountingStars from the other steps; those show the coins.
    void SetStep(PostGameStep step);
    void StarsCounted();
    void CountChapter() const;
    void ShowNextLevel() const;
    void HandleCoinTweenStarted();

    void RestartLevel();
    void ShareNewRecord();
    void GoToHome();
    void GoToLevelSelect();
    void GoToGarage();
    void GoToNextLevelInterstitial();
    // The action runs when the gate lets it, so it should ask for the state then and not rely on
    // values from the press.
    void Leave(InterAdSource source, std::function<void()> action);
    void GoTo(const std::shared_ptr<LevelRecord>& next, bool throughGarage) const;
    void EndCampaign() const;

    // Reports through CountingDone when its stars are counted.
    Ref<PostGameCoinBehaviour> _starPanel;
    Ref<Button> _retryButton;
    Ref<Button> _homeButton;
    Ref<Button> _levelsButton;
    Ref<Button> _upgradeButton;
    Ref<Button> _nextLevelButton;
    Ref<Button> _shareButton;
    Ref<Label> _nextLevelText;                       // where the next button leads
    Ref<PostGameCoinBehaviour> _completedContainer;  // for a bonus level that gives nothing any more
    Ref<PostGameCoinBehaviour> _coinCounter;
    Ref<SceneObject> _notCompletedButton;
    Ref<SceneObject> _completedButtonObject;
    Ref<SceneObject> _notCompletedButtonObject;
    Ref<Animator> _starChestAnimator;
    Ref<Animator> _levelChestAnimator;
    Ref<CoinDisplayBehaviour> _coinDisplay;
    bool _isLeaving = false;  // a second press changes nothing
};
