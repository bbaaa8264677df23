/*
 * Runs the result screen of a race for cups: it pays coins and cups, counts the race, reports it
 * to the server and leads on to home, garage or the next opponent. OnEnable drives the display and
 * lets the base class tell whether the result is new, so that a screen shown again doesn't repeat
 * the one-time effects. Pay and Report are steps the base class asks for, while the ways out
 * confirm the game before they end the race. The outcome comes from the base, the stakes from the
 * current opponent.
 */
#include "screens/online/MultiplayerPostGameBehaviour.h"

#include <algorithm>

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "data/AchievementData.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/storage/Preferences.h"
#include "garage/GarageBehaviour.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "rewards/DailyMissionData.h"
#include "screens/PreGameBehaviour.h"
#include "screens/online/PartBonusBehaviour.h"
#include "ui/AudioController.h"
#include "ui/UiManagerExtension.h"

using Online = MultiplayerManager;

template struct Registered<MultiplayerPostGameBehaviour>;

// Gives a copy, and a default-made opponent when there is none, so callers can read the stakes
// without a check.
static MPOpponent Opponent() { return Online::CurrentOpponent ? *Online::CurrentOpponent : MPOpponent(); }

void MultiplayerPostGameBehaviour::Describe(Fields& fields) {
    VersusPostGame::Describe(fields);
    fields("_partBonusBehaviour", _partBonusBehaviour);
}

void MultiplayerPostGameBehaviour::OnEnable() {
    // The period of the part bonus must be checked before the win is added: a period that has run
    // out clears the wins in a row, and would take this one with it.
    _partBonusBehaviour->ValidatePartBonus(false);
    bool isNew = ShowResult();
    if (isNew && Outcome == Won) Online::AddAWin();
    // A question still pending from an earlier showing must not pop up over this one.
    _rating.Stop();
    if (isNew && Outcome == Won) _rating = StartRoutine(AskForRating());
    // Comes after AddAWin, as the bonus panel reads the wins in a row to decide where its bar
    // begins.
    _partBonusBehaviour->SetUp(Outcome);
    ShowUpgrade(Outcome == Lost);
    PreGameLoadingBehaviour::MultiplayerReady = false;
    if (!isNew) return;
    AudioController::PlaySound(Outcome == Won ? "PostGameWon" : "PostGameLose", 0);
    TAManager::Instance().MultiplayerEvents.TrackMultiplayerEvents(false);
    ThinkingAnalyticsManager::Instance().multiplayerEvents.TrackMultiplayerRace(false);
}

Routine MultiplayerPostGameBehaviour::AskForRating() {
    // Real seconds pass even if the game's time is slowed or stopped. The lock is looked at only
    // after the wait, since it may have changed meanwhile.
    co_await RealSeconds(1);
    if (!GameManager::LockButtons) UiManagerExtension::ShowingRateUs(true);
}

// --- What it brings ---

void MultiplayerPostGameBehaviour::PayCoins() const {
    // Anything but a win pays the fixed sum and its bonus; coins picked up on the track are left
    // out.
    if (Outcome != Won) {
        int coins = Online::CoinsPerLose + VersusBonus(Online::CoinsPerLose);
        return DataManager::SetCoins(DataManager::Coins() + coins);
    }
    // The bonus is reckoned on prize and found coins together. With a prize of 100, 20 found and a
    // bonus of 12, the balance grows by 132 and 112 are reported as earned.
    int found = PickupManager::CoinsCollected, bonus = VersusBonus(Online::CoinsPerWin + found);
    DataManager::SetCoins(DataManager::Coins() + Online::CoinsPerWin + found + bonus);
    int earned = Online::CoinsPerWin + bonus;  // what was found is reported as such
    TAManager::Instance().CoinEvents.TrackCoinEarnEvents(TACoinEvents::Multiplayer, earned);
    ThinkingAnalyticsManager::Instance().itemEvents.TrackSourceItem(TAItemEvents::Coins,
                                                                    TAItemEvents::Multiplayer, earned);
}

void MultiplayerPostGameBehaviour::Pay() {
    PayCoins();
    AchievementData& achievements = AchievementData::Instance();
    if (Outcome == Won) {
        achievements.Increment(AchievementType::MultiplayerRacesWon, 1);
        ++Online::NumWins;
    }
    achievements.Increment(AchievementType::MultiplayerRacesParticipated, 1);
    DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Complete_10_Multiplayer);
    ++Online::NumGames;
    const MPOpponent opponent = Opponent();
    // A win adds the opponent's win stake, a loss takes his lose stake, and any other outcome
    // leaves the cups alone.
    int cups = Outcome == Won ? opponent.CupsTrackWin : Outcome == Lost ? -opponent.CupsTrackLose : 0;
    if (cups != 0) {
        Online::SetCups(Online::Cups() + cups);
        Online::SetWeekCups(Online::WeekCups() + cups);
        // Has to follow SetCups, so that the check for a new bike sees the new total.
        BikeLineupManager::data().CheckIfBikeJustUnlocked();
    }
    Preferences::SetInt("NumWins", Online::NumWins);
    Preferences::SetInt("NumGames", Online::NumGames);
    DataManager::Flush();
}

void MultiplayerPostGameBehaviour::Report() {
    const MPOpponent opponent = Opponent();
    if (Outcome == Won && !_dnf) {
        if (IsRideForOthers()) Online::MPPostGame(ToText(TrackNumber("_MP")), Outcome, TimeForServer(), 0, 0);
        Online::MPUpdateCups(opponent.PK_id, true);
    } else if (std::min(opponent.CupsTrackLose, Online::Cups()) != 0) {
        // A loss that costs nothing isn't sent: with a stake of 10 and no cups the smaller number
        // is 0.
        Online::MPUpdateCups(opponent.PK_id, false);
    }
}

// --- The ways on ---

void MultiplayerPostGameBehaviour::GoHome() {
    // The lock is tested first, so a press while buttons are locked doesn't use up BeginLeaving.
    if (GameManager::LockButtons || !BeginLeaving()) return;
    ConfirmGame();
    PostGame();
    EndRace(GameScreenType::Levels);
}

void MultiplayerPostGameBehaviour::GoGarage() {
    if (!BeginLeaving()) return;
    ConfirmGame();
    // Sent as a loss, since OnEnable offers the upgrade only after one. BeginReport decides
    // whether this report still goes out.
    if (BeginReport()) Online::MPUpdateCups(Opponent().PK_id, false);
    GoUpgrading(GameScreenType::Garage);
}

void MultiplayerPostGameBehaviour::SendButton() {
    if (!GameManager::LockButtons && LevelLineupManager::data().IsSelectedMultiplayer()) FindOpponent();
}

void MultiplayerPostGameBehaviour::RaceOpponent() { GarageBehaviour::SetMpOpponent(); }
