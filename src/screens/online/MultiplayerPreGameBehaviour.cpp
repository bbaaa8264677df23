/*
 * Fills the screen shown before a race against another player, and leads into a replay. The
 * screen's components poll each frame until both race and level are loaded, and only then let the
 * panel slide in. The cards are filled once on enabling: each picks the player or the opponent by
 * its flag, and hands the values to the common VersusCard. Cup and ranked races differ only in
 * where these values come from.
 */
#include "screens/online/MultiplayerPreGameBehaviour.h"

#include "bike/BikeCamera.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "screens/online/MultiplayerGameBehaviour.h"
#include "screens/online/RaceBikePicture.h"
#include "ui/UIManager.h"
#include "ui/animations/SlideBehaviour.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSprite;
using EngineUiExtensions::TrySetText;

template struct Registered<MultiplayerPreGameBehaviour>;
template struct Registered<MultiplayerPreGameInfo>;
template struct Registered<RankPreGameInfo>;
template struct Registered<MultiplayerPreGameReplayBehaviour>;

// Both are needed: the race's state may be set up before its level is loaded, or the other way
// round.
static bool IsRaceReady() { return RaceState::initialized && LevelState::loadedLevel; }

// --- The screen ---

void MultiplayerPreGameBehaviour::OnCreate() {
    _infoPanel = Object().Find("UIPanel/InfoPanel")->Get<SlideInBehaviour>();
    _startButton = Object().Find("UIPanel/StartButton");
    _onScreenControlPanel = Object().Find("UIPanel/OnScreenControlPanel");
    // Both ways to start stay hidden until OnFrame knows that the track stands, so nobody can
    // start too early.
    _startButton->SetActive(false);
    _onScreenControlPanel->SetActive(false);
}

void MultiplayerPreGameBehaviour::OnFrame() {
    if (updated || !IsRaceReady()) return;
    // Makes the rest run once for each showing; OnDisable clears the flag for the next.
    updated = true;
    _infoPanel->Play();
    bool tilts = SettingsManager::data().GetAccelerometer();
    TrySetActive(_startButton, tilts);
    TrySetActive(_onScreenControlPanel, !tilts);
}

// --- The riders' cards ---

void VersusCard::Describe(Fields& fields) {
    fields("_player", _player);
    fields("_nameText", _nameText);
    fields("_picture", _picture);
    fields("_leagueIcon", _leagueIcon);
    fields("_leagueNumber", _leagueNumber);
    fields("_cupText", _cupText);
    fields("_stake", _stake);
}

void VersusCard::Show(const std::string& name, int won, int league) {
    TrySetText(_nameText, name);
    TrySetText(_cupText, NumberExtensions::PrettyString(won));
    TrySetSprite(_leagueIcon, UIManager::GetLevelBadgeSprite(league, false));
    TrySetSprite(_leagueNumber, UIManager::GetLevelNumberSprite(league, false));
    // The picture of the bike's rider comes first, so the card has one even if no other picture is
    // fetched later.
    TrySetSprite(_picture, RaceBikePicture::Of(_player, false));
}

void VersusCard::Offer(int cups) const {
    // A card without a stake panel, such as the player's own may be, simply offers nothing.
    if (!_stake) return;
    _stake->SetCups(cups);
    _stake->SetCoins(MultiplayerManager::CoinsPerWin);
}

void MultiplayerPreGameInfo::OnEnable() {
    const auto& opponent = MultiplayerManager::CurrentOpponent;
    // Leaves the card as it is when another kind of race is selected or the opponent is missing.
    // The opponent is read below without a further check, so this one must stay ahead of it.
    if (!LevelLineupManager::data().IsSelectedMultiplayer() || (!_player && !opponent)) return;
    if (_player) {
        Show(MultiplayerManager::PlayerName(), MultiplayerManager::Cups(),
             MultiplayerManager::GetCurrentMPLevel());
    } else {
        Show(opponent->Name, opponent->Cups, MultiplayerManager::RandomLevel);
        Offer(opponent->CupsTrackWin);
    }
    // Asks for the profile picture to replace the one Show has set; WhitenPicture is called back
    // with the outcome.
    MultiplayerManager::GetPicture("", _player ? MultiplayerManager::FBID : opponent->FBID, _picture,
                                   Action<bool>(this, &MultiplayerPreGameInfo::WhitenPicture));
}

void MultiplayerPreGameInfo::WhitenPicture(bool) {
    // Ignores the flag and sets the default tint either way.
    if (_picture) _picture->Tint = Color();
}

void RankPreGameInfo::OnEnable() {
    const auto& opponent = RankManager::currentOpponent;
    // The same guard as for cups, but against the ranked opponent: the two kinds of races keep
    // theirs apart.
    if (!LevelLineupManager::data().IsSelectedRanked() || (!_player && !opponent)) return;
    if (_player) {
        Show(MultiplayerManager::PlayerName(), RankManager::Integral,
             MultiplayerManager::GetCurrentMPLevel());
    } else {
        Show(opponent->Name, opponent->Integral, MultiplayerManager::RandomLevel);
        Offer(opponent->IntegralWin);
    }
}

// --- Before a replay ---

void MultiplayerPreGameReplayBehaviour::Describe(Fields& fields) {
    fields("waitAfterFinish", waitAfterFinish);
}

void MultiplayerPreGameReplayBehaviour::OnFrame() {
    if (!IsRaceReady()) return;
    // Still zero only before time has been added, so the camera is reset and the panel played at
    // the start of the wait. OnEnable sets it back to zero for the next replay.
    if (secondsSinceFinish == 0) {
        if (Ref<BikeCamera> camera = Scene::FindComponent<BikeCamera>()) camera->ResetCamera(true);
        if (Ref<SceneObject> panel = Object().Find("UIPanel/InfoPanel"))
            panel->Get<SlideInBehaviour>()->Play();
    }
    // Tested before this frame's time is added: with a wait of 1 and frames of 0.25 seconds, the
    // fifth ready frame switches.
    if (secondsSinceFinish >= waitAfterFinish)
        return UIManager::SwitchScreen(GameScreenType::MultiplayerGameReplay);
    // Unscaled time keeps the wait the same length when the game runs slowed or paused.
    secondsSinceFinish += Time::UnscaledDelta;
}
