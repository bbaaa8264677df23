/*
 * Runs the result screen shared by both modes against other riders. ShowResult reads the finished
 * race, decides the outcome and fills the views; OnFrame adds the opponent's time once his ghost
 * has arrived. Payment and report sit behind one-time flags that ShowResult clears for a new race,
 * so buttons and a loss of focus can both ask for them. FindOpponent starts a search whose answer
 * comes to OnOpponent, which settles this race before it goes on to the next.
 */
#include "screens/online/VersusPostGame.h"

#include "bike/BikeStateData.h"
#include "bike/GameReplay.h"
#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/storage/Files.h"
#include "garage/GarageBehaviour.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "online/OpponentSearch.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "screens/LeavingGate.h"
#include "screens/PreGameBehaviour.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

static constexpr double LeastTime = 0.01;  // rides of those who never arrived have less

void VersusPostGame::Describe(Fields& fields) {
    fields("TimeTricks", TimeTricks);
    fields("_mpWaitButton", _mpWaitButton);
    fields("_raceButton", _raceButton);
    fields("_homeButton", _homeButton);
    fields("_upgradeButton", _upgradeButton);
    fields("_dnfInfo", _dnfInfo);
    fields("timeText", timeText);
}

void VersusPostGame::OnCreate() {
    _playerInfo = Object().Find("InfoPanelPlayer")->Get<VersusInfoPanel>();
    _opponentInfo = Object().Find("InfoPanelOpponent")->Get<VersusInfoPanel>();
    _homeButton->Clicked.Add(Action<>(this, &VersusPostGame::GoHome));
    _upgradeButton->Clicked.Add(Action<>(this, &VersusPostGame::GoGarage));
    Object().Find("LevelButton")->Get<UIButtonSimpleDelegate>()->buttonDelegate =
        Action<>(this, &VersusPostGame::SendButton);
}

// --- Who won ---

// Times count as they are written, to the hundredth.
int VersusPostGame::OutcomeOf(double player, double opponent) {
    constexpr double farAhead = 3;
    // A lead of more than three seconds is decided at once. A player who never arrived has -1, so
    // against 30 the difference is 31 and he loses; without the check of his sign he would win.
    if (opponent - player > farAhead) return player >= 0 ? Won : Lost;
    bool hasOpponentArrived = opponent >= LeastTime;
    // Both at -1 make a draw, as nobody arrived.
    if (player <= 0) return hasOpponentArrived ? Lost : Draw;
    if (!hasOpponentArrived) return Won;
    // Comparing the texts keeps the outcome in line with what is shown: 12.341 and 12.344 both
    // read 12.34 and are a draw.
    if (ToFixed(player, 2) == ToFixed(opponent, 2)) return Draw;
    return opponent > player ? Won : Lost;
}

bool VersusPostGame::ShowResult() {
    const Ref<BikeStateData>& race = GameManager::playerState;
    // Only another race state clears the flags. Coming back to the same race, for instance from
    // the garage, leaves them set, so it isn't paid or reported again.
    bool isNew = !race || race != _race;
    if (isNew) _isPaid = _isReported = false;
    _isLeaving = false;
    _race = race;
    if (race) {
        playerTime = race->finished ? RoundEven(GameManager::timer->PlayerFakeTimeElapsed(), 2) : -1;
        const auto& ride = MultiplayerManager::EnemyReplayData;
        opponentTime = ride ? ride->AdjustedTime : -1;
        GameManager::StopGhostRecording();
        GameManager::timer->SetEnabled(false);  // it would end the race once more
    }
    Outcome = OutcomeOf(playerTime, opponentTime);
    _dnf = playerTime <= 0;
    // Needs the opponentTime set above, and must come before the texts, which hide his time until
    // the ghost has arrived.
    _ghostFinished = HasGhostArrived();
    TrySetActive(_dnfInfo, _dnf);
    ShowTimes();
    _playerInfo->SetUp(true, Outcome, PlayerTimeText());
    _opponentInfo->SetUp(false, Outcome, OpponentTimeText());
    VersusInfoPanel::Align(*_playerInfo, *_opponentInfo);
    return isNew;
}

void VersusPostGame::ShowTimes() { TimeTricks->SetState({PlayerTimeText(), OpponentTimeText()}); }

std::string VersusPostGame::PlayerTimeText() const {
    return _dnf ? Translated("MP:Time:DNF") : ToFixed(playerTime, 2);
}

std::string VersusPostGame::OpponentTimeText() const {
    if (!_ghostFinished) return "--.--";
    return opponentTime < LeastTime ? Translated("MP:Time:DNF") : ToFixed(opponentTime, 2);
}

// His ride goes on behind the result.
bool VersusPostGame::HasGhostArrived() const {
    // An opponent without a ride has -1, which any elapsed time exceeds, so his missing finish is
    // shown at once instead of being waited for.
    return !GameManager::timer || GameManager::timer->TotalTimeElapsed() >= opponentTime;
}

void VersusPostGame::OnFrame() {
    CountWaiting();
    GameManager::CheckBikeAgainstBounds();
    if (_ghostFinished || !HasGhostArrived()) return;
    _ghostFinished = true;
    ShowTimes();
}

// --- What it brings ---

void VersusPostGame::ConfirmGame() {
    // The flag is set before Pay runs, so a call that comes back here from within it finds the
    // race paid.
    if (!std::exchange(_isPaid, true)) Pay();
}

void VersusPostGame::PostGame() {
    if (BeginReport()) Report();
}

// Who leaves the game here may not come back.
void VersusPostGame::OnFocus(bool focused) {
    if (focused) return;
    Files::Together save;
    ConfirmGame();
    PostGame();
}

bool VersusPostGame::IsRideForOthers() { return !GameManager::PausedDuringMP; }

std::string VersusPostGame::TimeForServer() {
    bool hasFinished = GameManager::playerState && GameManager::playerState->finished;
    return hasFinished ? ToFixed(GameManager::TimeElapsed(), 2) : "-1";
}

int VersusPostGame::TrackNumber(const std::string& ending) {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Cuts the ending off and reads the rest as a number: with the ending "_MP", "12_MP" gives 12.
    // Zero stands for no selected level or no readable number.
    return level ? Utils::ParseInt(ReplaceAll(level->Name, ending, ""), 0) : 0;
}

// --- The next race ---

void VersusPostGame::FindOpponent() {
    if (_isLeaving) return;
    ShowWaiting(true);
    // Stays locked until the search fails or this screen is disabled.
    GameManager::LockButtons = true;
    GarageBehaviour::InitFriendGameEntries(Action<bool>(this, &VersusPostGame::OnOpponent), false);
}

void VersusPostGame::OnOpponent(bool found) {
    PreGameLoadingBehaviour::MultiplayerReady = found;
    startMatchTime = false;
    if (!found) {
        GameManager::LockButtons = false;
        return ShowWaiting(false);
    }
    TrySetSceneObjectActive(_homeButton, true);
    // Payment and report come before the gate, because GoToNextLevel behind it kills the level
    // they belong to. BeginLeaving lets a second answer settle nothing more and pass no second
    // gate.
    ConfirmGame();
    LevelManager::namedObjectCount = LevelManager::loadingProgressPreObjects = 0;
    PostGame();
    if (BeginLeaving())
        LeavingGate::Pass(*this, InterAdSource::Multiplayer, {this, &VersusPostGame::GoToNextLevel}, true);
}

void VersusPostGame::GoToNextLevel() {
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    LevelManager::CleanUp();
    RaceOpponent();
}

void VersusPostGame::ShowWaiting(bool isWaiting) {
    TrySetActive(_mpWaitButton, isWaiting);
    TrySetActive(_raceButton, !isWaiting);
    TrySetSceneObjectActive(_homeButton, !isWaiting);
    startMatchTime = isWaiting;
    matchTime = 0;
    offset = static_cast<float>(Time::RealNow);
    EngineUiExtensions::TrySetText(timeText, "00:00");
}

void VersusPostGame::CountWaiting() {
    auto now = static_cast<float>(Time::RealNow);
    if (!startMatchTime || now - offset < 1) return;
    // Counts from now, one second at a time, so a frame that took three seconds still adds only
    // one.
    offset = now;
    ++matchTime;
    timeText->SetText((matchTime < 10 ? "00:0" : "00:") + ToText(matchTime));
}

// --- Leaving ---

void VersusPostGame::ShowUpgrade(bool shows) { TrySetSceneObjectActive(_upgradeButton, shows); }

// Runs on StartupState::MB instead of this screen, which is being left, and needs no action
// afterwards because the next screen is already switched to.
static void PassGate(InterAdSource source) { LeavingGate::Pass(*StartupState::MB, source, {}); }

void VersusPostGame::EndRace(GameScreenType next) {
    LevelManager::CleanUp();
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    UIManager::SwitchScreen(next);
    PassGate(InterAdSource::Multiplayer);
}

void VersusPostGame::GoUpgrading(GameScreenType next) {
    UIManager::SwitchScreen(next);
    LevelManager::RestLevel();
    PassGate(InterAdSource::UpgradeBike);
}

void VersusPostGame::OnDisable() {
    OpponentSearch::Stop();  // who goes upgrading wants no race, nor to hear that there is none
    GameManager::LockButtons = false;
    PreGameLoadingBehaviour::MultiplayerReady = false;
    ShowWaiting(false);
}
