/*
 * Runs the garage screen from its opening to the start of a race. OnEnable sets up the customize
 * panel, whose delegate leads to OnSelectClick, and that branches on the type of the selected
 * level. A race against others goes through FindOpponent, which shows the waiting state and starts
 * the clock in OnFrame, and ends in OnOpponent, which either goes on to the level or gives the
 * buttons back. LockButtons in RaceState is shared with code outside this class, so its changes
 * here must stay paired with the search.
 */
#include "garage/GarageBehaviour.h"

#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"
#include "garage/BikeCustomizePanelBehaviour.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"
#include "ui/animations/UnlockEffectBehaviour.h"

template struct Registered<GarageBehaviour>;

void GarageBehaviour::Describe(Fields& fields) {
    fields("_bikeCustomizePanelBehaviour", _bikeCustomizePanelBehaviour);
    fields("_bikeUnlockedEffect", _bikeUnlockedEffect);
    fields("_buttonSwitch", _buttonSwitch);
    fields("_partPanel", _partPanel);
    fields("_mpWaitButton", _mpWaitButton);
    fields("_raceButton", _raceButton);
    fields("timeText", timeText);
}

void GarageBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    BikeLineupManager::data().TakeBack();  // its level may have been too damaged for a race
    const LevelData& levels = LevelLineupManager::data();
    bool isAlone = levels.SelectedRecord() && !levels.IsSelectedMultiplayer();
    // The way back depends on how the player came: ranked goes to the rank rewards, a level raced
    // alone to its level list, and other multiplayer or no selection at all to Levels.
    _buttonSwitch->screen = levels.IsSelectedRanked() ? GameScreenType::RankReward
                            : isAlone                 ? GameScreenType::LevelSelect
                                                      : GameScreenType::Levels;
    _bikeCustomizePanelBehaviour->LoadLevelDelegate = Action<>(this, &GarageBehaviour::OnSelectClick);
    _bikeCustomizePanelBehaviour->Object().SetActive(true);
    _bikeCustomizePanelBehaviour->Init();
    _bikeCustomizePanelBehaviour->Load();
    // An earlier search may have left the clock running and the buttons hidden, so each opening
    // starts from the idle state.
    StopTimer();
    ShowWaiting(false);
}

void GarageBehaviour::ShowBike(const std::shared_ptr<BikeRecord>& bike, bool blastIt) {
    _bikeCustomizePanelBehaviour->SetRider(BikeLineupManager::data().GetBikeIndex(bike));
    if (blastIt) _bikeUnlockedEffect->Unlock();
}

// --- Races ---

void GarageBehaviour::OnSelectClick() {
    matchTime = 0;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Who came to look at a bike picks a level first.
    if (!level) return UIManager::SwitchScreen(GameScreenType::ChapterSelect);
    if (level->RaceType == RaceType::Regular) return LoadRegularLevel();
    if (level->IsAgainstOthers()) return FindOpponent();
    // Reached by a selected level that is neither regular nor against others.
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
}

void GarageBehaviour::LoadRegularLevel() {
    LevelLineupManager::data().SetLastSelectedButtonID();
    LevelManager::LoadLevel();
}

void GarageBehaviour::LoadMPLevel() { UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, true); }

void GarageBehaviour::FindOpponent() {
    ShowWaiting(true);
    // OnFrame counts the seconds from here until OnOpponent stops it.
    startMatchTime = true;
    if (LevelLineupManager::data().IsSelectedRanked())
        UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
    RaceState::LockButtons = true;  // hiding a screen unlocks them
    // With true, the opponent's race is started before OnOpponent hears of the result.
    InitFriendGameEntries(Action<bool>(this, &GarageBehaviour::OnOpponent), true);
}

void GarageBehaviour::OnOpponent(bool found) {
    StopTimer();
    if (found) {
        // The answer can come late, so the selection is checked again. The buttons stay locked on
        // this path; only a failed search unlocks them here.
        if (LevelLineupManager::data().SelectedRecord()) LoadMPLevel();
        return;
    }
    RaceState::LockButtons = false;
    ShowWaiting(false);
}

void GarageBehaviour::ShowWaiting(bool isWaiting) {
    using EngineUiExtensions::TrySetActive;
    TrySetActive(_mpWaitButton, isWaiting);
    TrySetActive(_raceButton, !isWaiting);
    TrySetActive(_buttonSwitch->Object(), !isWaiting);
}

// The answer reaches `done` later, so the lambdas hold copies of `done` and `isAuto`. It is told
// true only if the request succeeded and there really is an opponent: a success with an empty
// candidate list gives false. Without a selected level, or with one of neither kind, `done` isn't
// called.
void GarageBehaviour::InitFriendGameEntries(Action<bool> done, bool isAuto) {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (!level) return;
    if (level->IsRankPlayer()) {
        RankManager::GetRankGame(Action<bool>::Free([done, isAuto](bool success) {
            if (success && isAuto) SetRankOpponent();
            done(success && RankManager::currentOpponent);
        }));
    } else if (level->IsMultiplayer()) {
        MultiplayerManager::GetLeagueGameCandidates(Action<bool>::Free([done, isAuto](bool success) {
            if (success && isAuto) SetMpOpponent();
            const auto& candidates = MultiplayerManager::LeagueCandidateOpponents;
            done(success && !candidates.empty() && candidates.front());
        }));
    }
}

template <class Opponent>
static void RaceAgainst(const std::shared_ptr<Opponent>& opponent) {
    if (!opponent) return Utils::LogError("there is no opponent to race against");
    // Marks the opponent as used and reads the old mark in one step, so a second call for the same
    // one starts no second race.
    if (std::exchange(opponent->Done, true)) return;
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    opponent->Play();
}

void GarageBehaviour::SetMpOpponent() {
    const auto& candidates = MultiplayerManager::LeagueCandidateOpponents;
    RaceAgainst(candidates.empty() ? nullptr : candidates.front());
}

void GarageBehaviour::SetRankOpponent() { RaceAgainst(RankManager::currentOpponent); }

// --- The time one has waited ---

void GarageBehaviour::StopTimer() {
    startMatchTime = false;
    matchTime = 0;
}

void GarageBehaviour::OnFrame() {
    _buttonSwitch->TriggerOnBackButton = !_partPanel || !_partPanel->IsShown();  // that one closes first
    if (!startMatchTime) {
        matchTime = 0;
        return;
    }
    auto now = static_cast<float>(Time::RealNow);
    // At most one second is counted per frame, and only once a full one has passed since the last
    // count.
    if (now - offset < 1) return;
    offset = now;
    ++matchTime;
    // Pads single digits: 9 gives 00:09 and 10 gives 00:10.
    timeText->SetText((matchTime < 10 ? "00:0" : "00:") + ToText(matchTime));
}
