/*
 * Shows the result of a race and leads on from it. OnEnable decides once whether the player may go
 * on, sets the buttons by that, counts a finished chapter and starts sounds, tracking and
 * animations. Most ways out pass through Leave, which lets one press through and hands the rest to
 * LeavingGate; coins are credited before the race ends or the next level loads. The questions
 * about the next level and the chapter read the selected record, so they must be asked before GoTo
 * replaces it.
 */
#include "screens/PostGameBehaviour.h"

#include <algorithm>

#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "bike/BikeStateData.h"
#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/AchievementData.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "rewards/DailyMissionData.h"
#include "rewards/RewardChestManager.h"
#include "screens/CoinDisplays.h"
#include "screens/LeavingGate.h"
#include "ui/AudioController.h"
#include "ui/PopupManager.h"
#include "ui/TutorialService.h"
#include "ui/UIAnimationView.h"
#include "ui/UIManager.h"
#include "ui/UiManagerExtension.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<PostGameBehaviour>;

// May be null, so callers test it. It follows the selection: after GoTo it is the next level and
// no longer the one just ridden.
static const std::shared_ptr<LevelRecord>& Level() { return LevelLineupManager::data().SelectedRecord(); }

void PostGameBehaviour::Describe(Fields& fields) {
    fields("_starPanel", _starPanel);
    fields("_retryButton", _retryButton);
    fields("_homeButton", _homeButton);
    fields("_levelsButton", _levelsButton);
    fields("_upgradeButton", _upgradeButton);
    fields("_nextLevelButton", _nextLevelButton);
    fields("_nextLevelText", _nextLevelText);
    fields("_shareButton", _shareButton);
    fields("_completedContainer", _completedContainer);
    fields("_coinCounter", _coinCounter);
    fields("_notCompletedButton", _notCompletedButton);
    fields("_completedButtonObject", _completedButtonObject);
    fields("_notCompletedButtonObject", _notCompletedButtonObject);
    fields("_starChestAnimator", _starChestAnimator);
    fields("_levelChestAnimator", _levelChestAnimator);
    fields("_coinDisplay", _coinDisplay);
}

void PostGameBehaviour::OnCreate() {
    // Buttons that the template lacks are skipped. The star panel has no such test and must be
    // there.
    auto bind = [&](const Ref<Button>& button, void (PostGameBehaviour::*action)()) {
        if (button) button->Clicked.Add(Action<>(this, action));
    };
    bind(_retryButton, &PostGameBehaviour::RestartLevel);
    bind(_shareButton, &PostGameBehaviour::ShareNewRecord);
    bind(_homeButton, &PostGameBehaviour::GoToHome);
    bind(_levelsButton, &PostGameBehaviour::GoToLevelSelect);
    bind(_upgradeButton, &PostGameBehaviour::GoToGarage);
    bind(_nextLevelButton, &PostGameBehaviour::GoToNextLevelInterstitial);
    _starPanel->CountingDone = Action<>(this, &PostGameBehaviour::StarsCounted);
}

// --- Where it goes on ---

std::optional<std::string> PostGameBehaviour::GetNextLevel() {
    if (!Level()) return {};
    std::vector<std::string> levels = Level()->GetUnlockableLevels();
    // Several levels may become unlockable; the first in the list is the next one.
    return levels.empty() ? std::nullopt : std::optional(levels.front());
}

bool PostGameBehaviour::CanGoToNextLevel() {
    // Meeting the level's requirements is not enough: at least one star must be earned in this
    // race, and a next level must exist.
    return Level() && Level()->CompletionRequirementsMet() && GameManager::playerState &&
           GameManager::playerState->starsEarned > 0 && GetNextLevel();
}

static bool IsChapterFinished() {
    const auto& chapters = LevelLineupManager::data().GetChapters();
    auto chapter = chapters.find(LevelManager::CurrentChapter);
    // A chapter that is not in the table counts as unfinished. One without levels would count as
    // finished, since all_of is true for an empty list.
    return chapter != chapters.end() && std::ranges::all_of(chapter->second, [](const auto& level) {
               return level->LevelCollected.Finished;
           });
}

bool PostGameBehaviour::NewChapterUnlocked() {
    constexpr int LastChapterWithNext = 24;
    // Chapter 24 can still unlock one, chapter 25 cannot. FirstTimeFinished keeps later rides in a
    // finished chapter from announcing it again.
    return Level() && IsChapterFinished() && LevelManager::CurrentChapter <= LastChapterWithNext &&
           Level()->LevelCollected.FirstTimeFinished;
}

bool PostGameBehaviour::IsLastLevel() {
    return Level() && Level()->ButtonID() == DataManager::LastLevelButtonId;
}

// --- Being shown ---

void PostGameBehaviour::SetStep(PostGameStep step) {
    // While stars are counted neither coin panel shows. Afterwards exactly one is asked for: the
    // completed container for a repeated bonus level, the coin counter otherwise.
    bool showsCoins = step != PostGameStep::CountingStars, isRepeated = PickupManager::RepeatedBonusLevel;
    TrySetSceneObjectActive(_starPanel, true);
    TrySetSceneObjectActive(_coinCounter, showsCoins && !isRepeated);
    TrySetSceneObjectActive(_completedContainer, showsCoins && isRepeated);
}

// Called by the star panel through CountingDone, which OnCreate has set.
void PostGameBehaviour::StarsCounted() {
    UiManagerExtension::ShowingRateUs(Level() && Level()->CompletionRequirementsMet());
    SetStep(PostGameStep::EnumeratingCoins);
}

void PostGameBehaviour::OnEnable() {
    if (!GameManager::initialized) return;
    // The same object is shown after each race, so the lock from the last way out has to be opened
    // here.
    _isLeaving = false;
    // Asked once, so that the buttons and the mission progress cannot disagree.
    bool goesOn = CanGoToNextLevel();
    TrySetActive(_completedButtonObject, goesOn);
    TrySetActive(_notCompletedButtonObject, !goesOn);
    TrySetActive(_notCompletedButton, !goesOn);
    TrySetSceneObjectActive(_retryButton, goesOn);  // else the large button says it
    if (goesOn) DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Complete_10_Single);
    ShowNextLevel();
    SetStep(PostGameStep::EnumeratingCoins);
    // Both conditions are needed: the chapter may be complete while this race earned no star.
    if (goesOn && NewChapterUnlocked()) CountChapter();
    if (!Level()) return;
    if (_starChestAnimator) {
        _starChestAnimator->SetInteger("Stars", GameManager::playerState->starsEarned);
        _starChestAnimator->SetTrigger("Animate");
    }
    if (_levelChestAnimator) _levelChestAnimator->SetTrigger("HasStar");
    AudioController::PlaySound(Level()->CompletionRequirementsMet() ? "PostGameWon" : "PostGameLose", 0);
    TAManager::Instance().LevelEvents.TrackLevelEvents(false);
    ThinkingAnalyticsManager::Instance().levelEvents.TrackStage(false);
    // Taken before the ways out of this screen call CreditCoins, so that it holds the total from
    // before.
    _coinDisplay->CoinsBefore = DataManager::Coins();
    _coinDisplay->OnTweenStarted = Action<>(this, &PostGameBehaviour::HandleCoinTweenStarted);
}

void PostGameBehaviour::ShowNextLevel() const {
    auto next = LevelLineupManager::data().GetLevelFromButtonID(GetNextLevel().value_or(""));
    if (!_nextLevelText) return;
    // Depends on whether there is a next level, not on whether this race opened it, so the tag can
    // also show after a race that was not passed.
    TrySetActive(_nextLevelText->Object().Parent(), next != nullptr);  // with its tag
    if (next) _nextLevelText->SetText(Fill(Translated("UI:LevelTag"), {next->Prefix}));
}

// Call it only when NewChapterUnlocked holds: that has found the chapter in the table, where at()
// would throw for an unknown one. Best results of 3, 2 and 3 stars are reported as 8.
void PostGameBehaviour::CountChapter() const {
    AchievementData::Instance().Increment(AchievementType::ChaptersCompleted, 1);
    int stars = 0;
    for (const auto& level : LevelLineupManager::data().GetChapters().at(LevelManager::CurrentChapter))
        stars += level->LevelCollected.BestStars;
    TelemetryManager::Event("chapter_completed",
                            {{"location", ToText(LevelManager::CurrentChapter)}, {"stars", ToText(stars)}});
}

void PostGameBehaviour::HandleCoinTweenStarted() {
    constexpr vec2 BesideTheTotal{-3.2f, 7};
    // A counter at (10, 2) makes the coins appear at (6.8, 9).
    vec2 place = vec2(_coinCounter->Object().Position()) + BesideTheTotal;
    UIAnimationCallback::OnAnimation(place, UIAnimationType::Coins, 0);
}

void PostGameBehaviour::OnFocus(bool focused) {
    // The player may not come back to the game, so the coins do not wait for a button. CreditCoins
    // is called again on leaving and has to bear that.
    if (!focused) LeavingGate::CreditCoins();
}

void PostGameBehaviour::OnFrame() { GameManager::CheckBikeAgainstBounds(); }

// Whichever way the screen closes, the tutorial hears of it as a press.
void PostGameBehaviour::OnDisable() { TutorialService::Tutorial().PressedButton(ITutorial::POSTGAME); }

// --- Leaving ---

void PostGameBehaviour::Leave(InterAdSource source, std::function<void()> action) {
    // exchange sets the lock and returns what it was, so the first call goes on and later ones end
    // here until OnEnable opens it again.
    if (std::exchange(_isLeaving, true)) return;
    LeavingGate::Pass(*this, source, Action<>(this, std::move(action)));
}

void PostGameBehaviour::RestartLevel() {
    _coinDisplay->OnTweenStarted = {};  // the race is back before any coin could fly
    // Credited before the gate, as the action below only restarts the race.
    LeavingGate::CreditCoins();
    Leave(InterAdSource::RestartLevel, [] { GameManager::ExecuteCommand(GameCommand::RetryGame); });
}

// Does not go through Leave, so the ways out still work after sharing.
void PostGameBehaviour::ShareNewRecord() { GameManager::ExecuteCommand(GameCommand::ShareFBNewTrackRecord); }

static void CreditAndGoTo(GameScreenType screen) {
    LeavingGate::CreditCoins();
    LeavingGate::EndRace(screen);
}

void PostGameBehaviour::GoToHome() {
    Leave(InterAdSource::SuccessAndBackToHome, [] { CreditAndGoTo(GameScreenType::Levels); });
}

void PostGameBehaviour::GoToLevelSelect() {
    Leave(InterAdSource::SuccessAndBackToLevel, [] { CreditAndGoTo(GameScreenType::LevelSelect); });
}

// Its button RACE leads on, too.
void PostGameBehaviour::GoToGarage() {
    Leave(InterAdSource::UpgradeBike, [this] {
        LeavingGate::CreditCoins();
        auto next = LevelLineupManager::data().GetLevelFromButtonID(GetNextLevel().value_or(""));
        // If the player may go on, the next level is selected before the garage opens. Otherwise
        // the selection stays on the level just ridden.
        if (next && CanGoToNextLevel()) return GoTo(next, true);
        LeavingGate::EndRace(GameScreenType::Garage);
    });
}

// Chests that wait are offered first, one after another.
void PostGameBehaviour::GoToNextLevelInterstitial() {
    for (const char* sound : {"PostGameWon", "PostGameLose"}) AudioController::StopSound(sound);
    for (RewardChestType chest : {RewardChestType::Star, RewardChestType::Level}) {
        // The panel gets this same method as its callback, so after a claim the search starts
        // anew. With both chests waiting, Star is offered first, then Level, and only when neither
        // can be claimed does the way lead on.
        if (!RewardChestManager::Instance().CanClaim(chest)) continue;
        GameManager::PostGameChestClaimable = true;
        RewardChestManager::Instance().SetClaimPanel(
            chest, Action<>(this, &PostGameBehaviour::GoToNextLevelInterstitial));
        // Returns without Leave, so the lock is still open when the callback comes.
        return UIManager::ToggleScreen(GameScreenType::PopupChestClaim, true);
    }
    SDKManager::Instance().isShowInterAd = false;
    Leave(InterAdSource::SuccessAndTapCollectNextLevel, [this] { GoToNextLevel(); });
}

void PostGameBehaviour::GoToNextLevel(bool throughGarage) {
    LeavingGate::CreditCoins();
    // The order matters: the last level may also complete its chapter, and then the end of the
    // campaign goes before the chapter screen.
    if (IsLastLevel()) return EndCampaign();
    if (NewChapterUnlocked()) return LeavingGate::EndRace(GameScreenType::ChapterUnlocked);
    std::shared_ptr<LevelRecord> next =
        LevelLineupManager::data().GetLevelFromButtonID(GetNextLevel().value_or(""));
    // Without a next level the player chooses one.
    if (!next) return LeavingGate::EndRace(GameScreenType::LevelSelect);
    GoTo(next, throughGarage);
}

void PostGameBehaviour::GoTo(const std::shared_ptr<LevelRecord>& next, bool throughGarage) const {
    // The selected record, the level name and the chapter must change together, or later steps
    // would work with two different levels.
    LevelLineupManager::data().SetSelectedRecord(next);
    GameManager::SelectedLevelNameNew = next->ButtonID();
    LevelManager::CurrentChapter = next->Location;
    bool wasLent = GameManager::RaceBike && GameManager::RaceBike->IsJustOnce();
    // A bike that was there for just one race cannot be taken along, so the garage comes first
    // even if nobody asked for it.
    if (throughGarage || wasLent) return LeavingGate::EndRace(GameScreenType::Garage);
    LevelManager::LoadLevel();
}

void PostGameBehaviour::EndCampaign() const {
    // Remembers the level and not a mere yes, so the congratulations come once for each last
    // level: if LastLevelButtonId changes, they come again.
    if (DataManager::SeenCompletionGratsAt != DataManager::LastLevelButtonId) {
        DataManager::SeenCompletionGratsAt = DataManager::LastLevelButtonId;
        UIManager::AddPopup(Popup::AtHome(PopupType::PopupEndgame, PopupPriority::MEDIUM), false);
    }
    LeavingGate::EndRace(GameScreenType::Levels);
}
