#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "race/CheckPointData.h"
#include "race/GameCommand.h"
#include "race/IGameCallback.h"

class BikeControl;
class BikeInputDevice;
class BikeRecord;
class BikeStateData;
class ExhaustBehaviour;
class LevelRecord;
class Timer;

// The race: there is one at a time, and all of it is kept here. Levels are handed over by the level loader;
// commands, restarts, pause, checkpoints and the finish are its business.
class GameManager {
public:
    // --- What buttons and triggers ask for ---
    static void ExecuteCommand(GameCommand rideCommand);

    // --- Set-up, and who listens ---
    static void Init(std::shared_ptr<::LevelRecord> levelRecord);
    static void InitPlayer();
    static void GetAllObjects();
    static void AddListener(Ref<IGameCallback> listener);
    static void RemoveListener(Ref<IGameCallback> listener);

    // --- Restart and pause ---
    static void ResetGame(bool hardReset, bool crashReset);
    static void StopRestart();  // when the level goes
    static void PauseGameToggle();
    static void PauseGameSet(bool on);

    // --- What happens in a race ---
    static void BikeJustDied();
    static void CheckBikeAgainstBounds();
    static void PlayerReachedCheckpoint(int id, Ref<SceneObject> checkpoint, int coins);
    static void PlayerEnteredPreFinishZone();
    static void PlayerJustFinished();
    static void AIJustFinished();
    static void AwardPlayer();
    static void ShowCrashAi(bool on);
    static void StopGhostRecording();
    static void UpdateGhostAfterFocus(int frames);
    // Colliders and renderers of all that hangs below the object, not its own.
    static void ShowChildren(Ref<SceneObject> object, bool show);

    static bool SaveGameSingle(std::string& content);
    static bool SaveGameMP(std::string& gameName, std::string& content);
    static bool SaveGameRank(std::string& gameName, std::string& content);

    static float TimeElapsed();
    static float TimeFakeElapsed();

    // --- Flags and counters ---
    static bool initialized;  // a race is set up
    static bool AllReady;     // the bike has been placed and frozen
    static bool RaceStarted;
    static bool gamePaused;
    static bool HardReset;          // the last restart put the bike on the start line
    static bool _resetOnLevelInit;  // until the first placement is done
    static bool FirstMultiplayerPause;
    static bool _resetTimer;  // the last placement restarted the clock
    static bool PausedDuringMP;
    static bool underWater;
    static int timeUnderWater;  // whole seconds of breath left
    static bool developmentMode;
    static bool developmentStatsMode;
    static bool LockButtons;  // while a server request runs that a button has started
    static bool UpdatePlayerRacemeter;
    static bool UpdateAiRacemeter;
    static bool PreGameTutorialSeen;
    static bool CorrectBoosterSelected;
    static bool PostGameChestClaimable;
    static int multiPlayerRestarts;
    static int singlePlayerRestarts;
    static int InvincibilityTime;  // seconds that a shield lasts
    static int TotalTimesRestarted;
    static int TotalTimesCrashedOrDrowned;
    static int FlipCount;
    static float _checkpointReachTime;
    static int _checkpointReachRestarts;
    static GameCommand lastCommand;
    static std::deque<GameCommand> commandQueue;

    // --- The race's objects; they read as none once the level is gone ---
    static std::shared_ptr<::LevelRecord> LevelRecord;
    static std::string lastLoadedLevelName;
    static std::string SelectedLevelName;
    static std::string SelectedLevelNameNew;
    static int unlockedBike;
    static Ref<SceneObject> start;
    static vec3 startPos;
    static Ref<SceneObject> player;
    static Ref<BikeStateData> playerState;
    static Ref<BikeInputDevice> playerInput;
    static Ref<BikeControl> playerControl;
    static Ref<SceneObject> ragdoll;
    static Ref<SceneObject> playerRider;
    static Ref<ExhaustBehaviour> exhaustBehaviour;
    static Ref<SceneObject> entityTrigger;
    static Ref<SceneObject> magnetTrigger;
    static Ref<SceneObject> ai;
    static Ref<SceneObject> crash;
    static Ref<SceneObject> crashAI;
    static Ref<::Timer> timer;
    static Bounds levelBounds;
    static std::map<int, CheckPointData> Timecheckpoints;  // by id
    static std::vector<Ref<SceneObject>> checkpointZones;
    static std::shared_ptr<BikeRecord> RaceBike;  // the bike of this race, whatever is chosen later

private:
    static void KillLevel();
    static void RestartWith(bool hardReset, bool crashReset);
    static void ExecuteReset();
    static void ExecuteToggleHD();

    static void ResetTriggers();
    static void PlaceBike(bool hardReset, bool crashReset);
    static void PlaceAtStart();
    static void PlaceAt(const SceneObject& target);
    static void PlaceBeforeFinish();
    static Ref<SceneObject> LastCheckpoint();
    static Ref<SceneObject> FindRevivePlace(bool& beforeFinish);
    static void DropOntoGround();
    static void ResetBike();
    static void ResetRider();
    static void UpdateFlag(Ref<SceneObject> rider, bool isPlayer);
    static void ResetObjects();
    static void ResetGhost(bool withFlag);
    static void RetryWithGhost();
    static void DropSpentBoosters();
    static Routine SettleBike(bool hard);
    static void OpenPreGame();

    static void TellListeners(std::function<void(IGameCallback&)> tell);  // in the next frame
    static void AnimateFinishFlag();
    static void PutBackBeforeFinish();
    static void ShowEffect(Ref<SceneObject> effect, vec3 place);
    static bool IsTimedRace();  // neither against others nor ranked

    static std::vector<std::vector<Ref<SceneObject>>> levelObjects;  // by the order of their reset
    static RoutineHandle restartRoutine;
    static bool retriedWithGhost;
};

// Counts the races that were finished.
class GoogleAchievementHandler {
public:
    static void IncrementSinglelayerRace();
    static void IncrementMultiplayerRace();
    static void Upgrade() {}
    static void DebugSinglePlayer(int count);
    static void DebugMultiPlayer(int count);
};
