/*
 * Covers the wait before a ride: the loading bar, the screen where boosters are picked, and the
 * pause menu. Each showing of the booster screen arms CheckReset, which runs once as soon as the
 * game is initialized, picks the panels and queues the textures that OnBeforeDraw then binds one
 * by one. PlayPressed starts a countdown if the race is against others and hasn't begun. A tap or
 * the end of that countdown leads to BackgroundPressed, which activates the chosen boosters, lets
 * the bike go where that is still due and switches to the race screen.
 */
#include "screens/PreGameBehaviour.h"

#include <cmath>

#include "ads/SDKManager.h"
#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<PreGameBehaviour>;
template struct Registered<PreGameLoadingBehaviour>;
template struct Registered<PreGamePauseBehaviour>;

static bool IsRanked() { return LevelLineupManager::data().IsSelectedRanked(); }
static bool IsMultiplayer() { return LevelLineupManager::data().IsSelectedMultiplayer(); }
static bool IsAgainstOthers() { return LevelLineupManager::data().IsSelectedAgainstOthers(); }

void PreGameBehaviour::Describe(Fields& fields) {
    fields("_playButton", _playButton);
    fields("_regularButton", _regularButton);
    fields("_levelName", _levelName);
    fields("_boosterButtons", _boosterButtons);
    fields("_gameContainer", _gameContainer);
    fields("_regularPreGame", _regularPreGame);
    fields("_coinText", _coinText);
    fields("_checkpointBoosterPanel", _checkpointBoosterPanel);
    fields("_gameRecommended", _gameRecommended);
    fields("_regularRecommended", _regularRecommended);
    fields("_countdownText", _countdownText);
    fields("_countdownBlocker", _countdownBlocker);
    fields("_generic", _generic);
}

// --- Being shown ---

void PreGameBehaviour::OnEnable() {
    if (const auto& level = LevelLineupManager::data().SelectedRecord())
        _levelName->SetText(level->Prefix + ". " + level->DisplayName());
    SetCoinText();
    // Returns before CheckReset is armed, since that would bring the panels back.
    if (TutorialService::Tutorial().HidePreGame()) {
        TrySetActive(_regularPreGame, false);
        TrySetActive(_gameContainer, false);
        return TrySetSceneObjectActive(_playButton, false);
    }
    // Drops the choices of an earlier showing, which ActivateBoosters would otherwise use up now.
    for (const Ref<BoosterButtonBehaviour>& button : _boosterButtons) button->ActiveBoost = false;
    _countdown = false;  // a pause ends it
    TrySetSceneObjectActive(_countdownText, false);
    TrySetActive(_countdownBlocker, false);
    TrySetSceneObjectActive(_playButton, true);
    _checkOnce = true;
    _regularButton->buttonDelegate = Action<>(this, &PreGameBehaviour::BackgroundPressed);
    _playButton->buttonDelegate = Action<>(this, &PreGameBehaviour::PlayPressed);
    // If the game is ready already, the right panels are there at once and not only from the next
    // OnFrame.
    if (GameManager::initialized) CheckReset();
}

void PreGameBehaviour::CheckReset() {
    // Lowers the flag while reading it, so OnFrame may call this again and again at no cost.
    if (!std::exchange(_checkOnce, false)) return;
    FindPictures();
    // A race against others goes on meanwhile: there is nothing to prepare any more.
    bool isOn = GameManager::RaceStarted && IsAgainstOthers();
    // A hard reset leads to the panel for a start from the line, unless a race against others is
    // already on: then the regular panel is shown in spite of HardReset.
    bool isHard = GameManager::HardReset && !isOn;
    bool offersBoosters = PlayerState::LastUnlockedChapter > 1 || IsAgainstOthers();
    TrySetActive(_checkpointBoosterPanel, !isHard && offersBoosters);
    TrySetActive(_regularPreGame, !isHard);
    TrySetActive(_gameContainer, isHard);
    TrySetActive(_generic, true);  // a countdown has hidden it
    bool hadAd = LevelManager::IsShowResetAd;
    // The regular recommendation goes with the booster panel. Neither recommendation appears after
    // a reset that showed an ad, and the other one also waits until no ad is pending in
    // isShowInterAd.
    if (_regularRecommended) _regularRecommended->CheckIfShouldShow(!isHard && offersBoosters && !hadAd);
    if (_gameRecommended)
        _gameRecommended->CheckIfShouldShow(!hadAd && !SDKManager::Instance().isShowInterAd);
    SetCoinText();
}

void PreGameBehaviour::SetCoinText() { _coinText->SetText(ToText(PickupManager::CoinsCollected)); }

void PreGameBehaviour::OnFrame() {
    // CheckReset has to wait for the countdown to end, as it would show _generic again in the
    // middle of it.
    if (_countdown) {
        StepCountdown();
    } else if (GameManager::initialized) {
        CheckReset();
    }
}

// A race would stand still whenever something comes into view for the first time. So its pictures go to the
// graphics processor while the player waits: a sheet in each frame.
void PreGameBehaviour::OnBeforeDraw() {
    if (_unseen.empty()) return;
    // An empty entry is skipped, but still takes up its frame.
    if (_unseen.back()) _unseen.back()->Bind(0);
    _unseen.pop_back();
}

void PreGameBehaviour::FindPictures() {
    // The list is built anew for each check. Many sprites share a sheet, so a texture is added
    // only if it isn't in the list yet: ten sprites from two sheets make two entries.
    _unseen.clear();
    for (const Ref<SpriteRenderer>& renderer : Scene::FindComponents<SpriteRenderer>(true))
        if (renderer->Sprite && std::ranges::find(_unseen, renderer->Sprite->Texture) == _unseen.end())
            _unseen.push_back(renderer->Sprite->Texture);
}

// --- Going ---

void PreGameBehaviour::PlayPressed() {
    TrySetActive(_gameContainer, false);
    TrySetActive(_regularPreGame, true);
    SDKManager::Instance().isShowInterAd = false;
    _countdownTime = 3;
    // Without a countdown the screen simply stays, and a tap on the background starts the ride.
    _countdown = !GameManager::RaceStarted && IsAgainstOthers();
    TrySetSceneObjectActive(_countdownText, _countdown);
    TrySetActive(_countdownBlocker, _countdown);
    TrySetActive(_generic, !_countdown);
    if (_countdownText) _countdownText->SetText("3");
    SetCoinText();
}

void PreGameBehaviour::StepCountdown() {
    // Counts in unscaled time, so it runs even while the game's time is stopped. ReleaseBike sets
    // the scale to 1 only at the end.
    _countdownTime -= Time::UnscaledDelta;
    // Rounds up, so 2.4 seconds show as 3 and 0.3 as 1. The 0 of the last step is never seen,
    // because the text is hidden in the same call.
    _countdownText->SetText(ToText(static_cast<int>(std::ceil(_countdownTime))));
    if (_countdownTime > 0) return;
    // Has to be cleared before BackgroundPressed, which does nothing while a countdown runs.
    _countdown = false;
    TrySetSceneObjectActive(_countdownText, false);
    TrySetActive(_countdownBlocker, false);
    ReleaseBike();
    BackgroundPressed();
}

void PreGameBehaviour::ReleaseBike() {
    Time::Scale = 1;
    if (GameManager::playerControl) GameManager::playerControl->Unfreeze();
    if (Ref<BikeCamera> camera = Scene::FindComponent<BikeCamera>()) camera->MovementStarted();
}

void PreGameBehaviour::BackgroundPressed() {
    // The background covers the whole screen, so stray taps during the countdown or before
    // everything is ready must be dropped here.
    if (_countdown || !GameManager::AllReady) return;
    ActivateBoosters();
    // Ranked races only unfreeze the bike. Time scale and camera are left as they are.
    if (IsRanked()) {
        GameManager::playerControl->Unfreeze();
        return UIManager::SwitchScreen(GameScreenType::RankGame);
    }
    // In a multiplayer race that hasn't been restarted, the bike counts as released already. After
    // the first restart TotalTimesRestarted is 1, and it has to be released here.
    bool wasReleased = IsMultiplayer() && GameManager::TotalTimesRestarted < 1;
    if (!wasReleased) ReleaseBike();
    UIManager::SwitchScreen(IsMultiplayer() ? GameScreenType::MultiplayerGame : GameScreenType::Game);
}

void PreGameBehaviour::ActivateBoosters() const {
    for (const Ref<BoosterButtonBehaviour>& button : _boosterButtons) {
        BoostManager::BoostType type = button->BoosterType();
        // A booster that is already at work is neither reported nor activated a second time.
        if (!button->ActiveBoost || BoostManager::CheckIfBoostActive(type)) continue;
        // Boosters of the tutorial take effect like others, but don't show up in the statistics.
        if (!BoostManager::IsTutorial())
            TelemetryManager::Event(
                IsMultiplayer() ? "mp_booster_used" : "sp_booster_used",
                {{"level", LevelLineupManager::data().SelectedRecord()->Name},
                 {"type", std::string(EnumNames<BoostManager::BoostType>[static_cast<std::size_t>(type)])}});
        BoostManager::ActivateBoost(type);
    }
}

// --- Loading ---

void PreGameLoadingBehaviour::Describe(Fields& fields) {
    fields("progressText", progressText);
    fields("progressBar", progressBar);
    fields("rider", rider);
    fields("backdrop", backdrop);
}

// Without a selected level, or with a location that no chapter has, the backdrop keeps its
// picture. If several chapters share the location, the last one wins.
void PreGameLoadingBehaviour::ShowLocation() const {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    for (const ChapterDefinition& chapter : GameSettings::Instance().ChapterDefinitions.Chapters)
        if (level && chapter.LocationId == level->Location)
            EngineUiExtensions::TrySetSprite(backdrop, chapter.LevelSelectBackground);
}

void PreGameLoadingBehaviour::OnEnable() {
    auto bike = BikeLineupManager::data().GetForRace();
    if (rider && bike && bike->BikeGarageRecord)
        EngineUiExtensions::TrySetSprite(rider, bike->BikeGarageRecord->GetGarageImageSprite());
    ShowLocation();
    // Sets text and bar right away, so the first picture doesn't show the progress of an earlier
    // load.
    OnFrame();
}

void PreGameLoadingBehaviour::OnFrame() {
    constexpr float StepsBefore = 3;
    float percent = 0;
    // Stays at zero until the number of objects is known, which also avoids a division by zero.
    if (LevelManager::namedObjectCount > 0) {
        auto count = static_cast<float>(LevelManager::namedObjectCount);
        // The steps before the objects make up the first 10 percent, the objects the other 90.
        // With all 3 steps done and 40 of 200 objects loaded, that is 10 + 18 = 28 percent.
        percent = static_cast<float>(LevelManager::loadingProgressPreObjects) / StepsBefore * 10 +
                  static_cast<float>(LevelManager::objectsLoadedTotal) / count * 90;
        percent = std::clamp(percent, 0.0f, 100.0f);
    }
    progressText->SetText(Fill(Translated("LoadingProgress"), {ToFixed(percent, 0)}));
    progressBar->FillAmount = percent / 100;
    if (!rider) return;
    Ref<RectTransform> place = rider->Get<RectTransform>();
    // Both anchors get the same x, so the rider isn't stretched but sits at that share of his
    // parent's width: 0.28 for 28 percent.
    place->AnchorMin.x = place->AnchorMax.x = percent / 100;
}

// --- Pausing ---

void PreGamePauseBehaviour::Describe(Fields& fields) {
    fields("_retry", _retry);
    fields("_levels", _levels);
    fields("_home", _home);
    fields("_resume", _resume);
}

void PreGamePauseBehaviour::OnCreate() {
    _home->Clicked.Add(Action<>(this, &PreGamePauseBehaviour::OnHomePressed));
    _levels->Clicked.Add(Action<>(this, &PreGamePauseBehaviour::OnLevelPressed));
    _retry->Clicked.Add(Action<>(this, &PreGamePauseBehaviour::OnRetryPressed));
    // The only one of the four buttons that a layout may leave out.
    if (_resume) _resume->Clicked.Add(Action<>(this, &PreGamePauseBehaviour::OnResumePressed));
}

void PreGamePauseBehaviour::OnHomePressed() { LeavingGate::EndRace(GameScreenType::Levels, true); }

void PreGamePauseBehaviour::OnLevelPressed() { LeavingGate::EndRace(GameScreenType::LevelSelect); }

void PreGamePauseBehaviour::OnRetryPressed() { GameManager::ExecuteCommand(GameCommand::HardReset); }
void PreGamePauseBehaviour::OnResumePressed() { UIManager::SwitchScreen(GameScreenType::PreGame); }
