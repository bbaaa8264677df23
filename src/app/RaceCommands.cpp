// What buttons and triggers ask of the race, and of a few settings.

#include <algorithm>

#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "app/QualitySettingsManager.h"
#include "bike/BikeStateData.h"
#include "bike/ExhaustBehaviour.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/SettingsData.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "level/LevelManager.h"
#include "native/Addresses.h"
#include "online/MultiplayerManager.h"
#include "online/ShareManager.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

namespace {

void StopResultSounds() {
    AudioController::StopSound("PostGameWon");
    AudioController::StopSound("PostGameLose");
}

// On, the game runs at a quarter of its speed, so 2 real seconds move it on by 0.5. The scale is
// global and stays until it is set back, which is why RestartWith and KillLevel switch it off.
void SetBulletTime(bool on) { Time::Scale = on ? 0.25f : 1; }

// Riders move on while a race begins or goes on, and stand still with it in a pause.
void SetRiderClock(Ref<SceneObject> parts, bool unscaled) {
    // Without parts, or without an animator called `Char` among them, there is nothing to set and
    // the call does nothing.
    if (Ref<Animator> animator = parts ? parts->Find<Animator>("Char") : nullptr)
        animator->IsUnscaled = unscaled;
}

void SetRiderClocks(bool unscaled) {
    SetRiderClock(GameManager::playerRider, unscaled);
    // The player's rider is already the object that holds the parts, while the opponent's parts
    // must first be found below its own object. In a race without an opponent an empty reference
    // is passed on, which SetRiderClock accepts.
    SetRiderClock(GameManager::ai ? GameManager::ai->Find("Player_parts") : Ref<SceneObject>(), unscaled);
}

void CountRestart() {
    const auto& level = GameManager::LevelRecord;
    // Only races against others use up restarts, and the count stops at 0: 2 becomes 1, 1 becomes
    // 0, and 0 stays.
    if (level && level->IsAgainstOthers() && GameManager::multiPlayerRestarts >= 1)
        --GameManager::multiPlayerRestarts;
}

void ToggleMusic() {
    SettingsManager::data().ToggleMusic();
    // Asked after the toggle, so this is the new value. Music is switched on before a theme is
    // chosen, and on the way out the theme is stopped before music is switched off.
    if (SettingsManager::data().GetMusic()) {
        AudioController::ChangeMusicState(true);
        AudioController::SwitchThemeBasedOnScreen();
    } else {
        AudioController::StopThemeSound();
        AudioController::ChangeMusicState(false);
    }
}

void ToggleSfx() {
    SettingsManager::data().ToggleSfx();
    bool isOn = SettingsManager::data().GetSfx();
    // Sounds that are already playing are stopped before the state changes, so none of them runs
    // on after the player has turned them off.
    if (!isOn) AudioController::StopRegularSounds();
    AudioController::ChangeSoundState(isOn);
}

void GiveEverything() {
    DataManager::SetCoinsWOAchievement(5'000'000);
    BikeLineupManager::data().UnlockAll();
    LevelLineupManager::data().UnlockAll();
}

void ResetPlayerData() {
    GameManager::developmentMode = false;
    DataManager::SetCoinsWOAchievement(0);
    DataManager::ResetAllPlayerInfo();
    // Comes last, so that the screens are set up again from the data as it is after the reset.
    UIManager::Reinit();
}

void Hide(GameScreenType screen) { UIManager::ToggleScreen(screen, false); }

}  // namespace

void GameManager::ExecuteCommand(GameCommand rideCommand) {
    lastCommand = rideCommand;
    using Command = GameCommand;
    // The calls behind `return` give nothing back; the form runs the command and leaves the switch
    // in one go, so no case runs into the next. A command without a case ends in `default`, but
    // lastCommand has taken it by then.
    switch (rideCommand) {
        // --- The race ---
        case Command::TogglePause: return PauseGameToggle();
        case Command::PauseOn: PauseGameSet(true); return SetRiderClocks(false);
        case Command::PauseOff:
            PauseGameSet(false);
            if (exhaustBehaviour) exhaustBehaviour->TurnOn();
            return SetRiderClocks(true);
        case Command::Reset: return ExecuteReset();
        case Command::HardReset:
            // Differs from RetryGame below in that a restart is counted in races against others.
            RestartWith(true, false);
            CountRestart();
            return StopResultSounds();
        case Command::RetryGame: RestartWith(true, false); return StopResultSounds();
        case Command::ResetCrash: return RestartWith(false, true);
        case Command::BulletTimeOn: return SetBulletTime(true);
        case Command::BulletTimeOff: return SetBulletTime(false);
        case Command::KillBike:
            if (playerState) playerState->invincible = false;
            return BikeJustDied();
        case Command::KillLevel: return KillLevel();
        case Command::HandleMPPause: PausedDuringMP = true; return;
        case Command::SaveGameSP:
            // Works over two calls: the first queues the command, and the next takes it off again
            // if it stands at the front. With another command in front, a further entry is added
            // at the end.
            if (!commandQueue.empty() && commandQueue.front() == Command::SaveGameSP) {
                commandQueue.pop_front();
            } else {
                commandQueue.push_back(Command::SaveGameSP);
            }
            return;

        // --- Settings ---
        case Command::ToggleSingleplayerGhost: return SettingsManager::data().ToggleSPGhost();
        case Command::ToggleSettingsMusic: return ToggleMusic();
        case Command::ToggleSettingsSfx: return ToggleSfx();
        case Command::ToggleSettingsHD: return ExecuteToggleHD();
        case Command::ToggleSettingsControl: return SettingsManager::data().ToggleAccelerometer();
        case Command::ToggleNotifications: return SettingsManager::data().ToggleNotification();
        case Command::CloseInterestAds: return SDKManager::Instance().CloseInterestAds();
        case Command::AcceptPrivacy: DataManager::AcceptedPrivacy = true; return DataManager::Flush();

        // --- Ways out of the game ---
        case Command::SettingsGoToSupportPage: return Addresses::Open(Addresses::Get().AdChoices);
        case Command::DownloadLatestVersion: return Addresses::Open(Addresses::Get().Store);
        case Command::OpenFBPage: return Addresses::Open(Addresses::Get().Social);
        case Command::LikeOnFB: return Addresses::Open(Addresses::Get().Social);
        case Command::GoToPrivacy: return Addresses::Open(Addresses::Get().Privacy);
        case Command::GoToTermsConditions: return Addresses::Open(Addresses::Get().Terms);
        case Command::GoToDeleteData: return Addresses::Open(Addresses::Get().DeleteData);
        case Command::Rate:
            Addresses::Open(Addresses::Get().Store);
            DataManager::HasRatedUs = true;
            return Hide(GameScreenType::PopupRateUs);
        // A refusal sets HasRatedUs too, so the flag means that the question is settled and not
        // that a rating was given. RateMeLater leaves it alone and counts the showing.
        case Command::RateMeNo: DataManager::HasRatedUs = true; return Hide(GameScreenType::PopupRateUs);
        case Command::RateMeLater: ++DataManager::RateUsShowCount; return Hide(GameScreenType::PopupRateUs);

        // --- Other players ---
        case Command::FBLogin: return MultiplayerManager::FBConnect();
        case Command::SettingsFBLogOut: return MultiplayerManager::FBLogOut();
        case Command::InviteFBFriends: return MultiplayerManager::ButtonFBInvite();
        case Command::MultiplayerQuit: return MultiplayerManager::QuitGame();
        case Command::ShareFB: return ShareManager::ShareToFacebook(FBShareType::Regular);
        case Command::ShareFBNewTrackRecord: return ShareManager::ShareToFacebook(FBShareType::NewRecord);
        case Command::ShareFBNewCharacterUnlocked:
            return ShareManager::ShareToFacebook(FBShareType::NewCharacter);
        case Command::ShareTwitter: return ShareManager::ShareToTwitter();
        case Command::ShareToFacebookForFreeCoins: return ShareManager::ShareToFacebookForFreeCoins();
        case Command::ShareToTwitterForFreeCoins: return ShareManager::ShareToTwitterForFreeCoins();

        // --- Levels and development ---
        case Command::PlaySpecificLevel:
            Hide(GameScreenType::PopupLongLevel);
            return UIManager::SwitchScreen(GameScreenType::Garage);
        case Command::ToggleDevelopmentMode: developmentMode = !developmentMode; return;
        case Command::ResetPlayerData: return ResetPlayerData();
        case Command::DevSwag: return GiveEverything();
        default: return;
    }
}

void GameManager::RestartWith(bool hardReset, bool crashReset) {
    // Without a running game there is nothing to put back. KillLevel clears the flag, so a restart
    // that arrives after the level was left does nothing.
    if (!initialized) return;
    LeavingGate::CreditCoins();                    // he may have crossed the line meanwhile
    std::erase(commandQueue, GameCommand::Reset);  // one restart will do
    SetBulletTime(false);
    UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    // The race is held still, with the loading popup already up, before ResetGame puts things
    // back.
    PauseGameSet(true);
    ResetGame(hardReset, crashReset);
    AudioController::PlaySound("Restart", 0);
}

// Waits for a frame in which the loading popup can be seen.
void GameManager::ExecuteReset() {
    // The first call queues Reset and shows the popup; a later call finds the entry and does the
    // restart. The whole queue is searched and not just its front, so other waiting commands don't
    // hold the restart up, and a second press adds no second entry.
    auto waiting = std::ranges::find(commandQueue, GameCommand::Reset);
    if (waiting == commandQueue.end()) {
        if (!initialized) return;
        commandQueue.push_back(GameCommand::Reset);
        return UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    }
    // Whatever else is touched in this step would set off what has just been put back.
    if (Physics::IsStepping()) return;
    // Taken off only now: a call during a physics step leaves the entry in the queue, so that a
    // later call can try again.
    commandQueue.erase(waiting);
    // The level may have been left between the two calls. The waiting entry is then dropped, and
    // no restart is counted for it.
    if (!initialized) return;
    CountRestart();
    RestartWith(false, false);
}

void GameManager::ExecuteToggleHD() {
    // Takes two calls, as Reset does, so that the popup can be shown before the change. The entry
    // must stand at the front to be carried out; behind another command, the call queues one more.
    if (commandQueue.empty() || commandQueue.front() != GameCommand::ToggleSettingsHD) {
        commandQueue.push_back(GameCommand::ToggleSettingsHD);
        return UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    }
    commandQueue.pop_front();
    SettingsManager::data().ToggleHD();
    // Smoothing is a copy of the setting, so this has to follow ToggleHD; before it, the old value
    // would be copied.
    QualitySettingsManager::UpdateQualityLevel();
    Hide(GameScreenType::PopupLoading);
}

void GameManager::KillLevel() {
    // Done first, while the level's record is still there and before anything below changes what
    // belongs to the race.
    if (gamePaused && LevelRecord) LevelRecord->Save();
    TAManager& reports = TAManager::Instance();
    ThinkingAnalyticsManager& sent = ThinkingAnalyticsManager::Instance();
    // The reports go out before boosts, level and bike are taken away. A multiplayer race is
    // reported to both trackers and a ranked one to the second alone; whatever remains, including
    // the case without a record, goes out as a level event.
    if (LevelRecord && LevelRecord->IsMultiplayer()) {
        reports.MultiplayerEvents.TrackMultiplayerEvents(true);
        sent.multiplayerEvents.TrackMultiplayerRace(true);
    } else if (LevelRecord && LevelRecord->IsRankPlayer()) {
        sent.rankModelEvents.TrackRankRace(true);
    } else {
        reports.LevelEvents.TrackLevelEvents(true);
    }
    // A tutorial broken off at 1 goes back to 0 and is shown from its beginning next time; at 2 or
    // more it stays. ListTutorial does the same on reading, for a game that ended without passing
    // through here.
    for (int* seen : {&DataManager::ReviveTutorialSeen, &DataManager::ShieldTutorialSeen,
                      &DataManager::NitroTutorialSeen})
        if (*seen <= 1) *seen = 0;
    StopResultSounds();
    BoostManager::DeactivateBoosts();
    StopRestart();
    LevelManager::KillLevel();
    BikeLineupManager::data().TakeBack();
    // From here on RestartWith and ExecuteReset restart nothing, even if a Reset is still waiting
    // in the queue.
    initialized = false;
    Engine::KeepPace(false);
    // Left on, the quarter speed would carry over to whatever follows the race.
    SetBulletTime(false);
}
