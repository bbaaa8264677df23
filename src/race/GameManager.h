#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/RaceState.h"
#include "engine/scene/SceneObject.h"
#include "race/IGameCallback.h"

enum class GameScreenType;
class LevelRecord;

// The rules of the race. There is one at a time; how it stands is kept in its `RaceState`. Levels are handed
// over by the level loader; commands, restarts, pause, checkpoints and the finish are its business.
class GameManager : public RaceState {
public:
    // --- What buttons and triggers ask for: app/RaceCommands.cpp ---
    static void ExecuteCommand(GameCommand rideCommand);

    // --- Set-up, and who listens ---
    static void Init(std::shared_ptr<::LevelRecord> levelRecord);
    static void InitPlayer();
    static void GetAllObjects();
    static void AddListener(Ref<IGameCallback> listener);
    static void RemoveListener(Ref<IGameCallback> listener);

    // --- Restart (RaceRestart.cpp) and pause ---
    static void ResetGame(bool hardReset, bool crashReset);
    static void StopRestart();  // when the level goes
    static void PauseGameToggle();
    static void PauseGameSet(bool on);

    // --- What happens in a race: RaceEvents.cpp ---
    static void BikeJustDied();
    static void CheckBikeAgainstBounds();
    static void GoBack();  // to the last checkpoint; who has no restart left gets his result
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
    static bool AddGhost();
    static void ResetGhost();
    static void DropSpentBoosters();
    static Routine SettleBike(bool hard);
    static void OpenPreGame();

    static void TellListeners(std::function<void(IGameCallback&)> tell);  // in the next frame
    static void PutOffCommands(GameScreenType next);
    static void AnimateFinishFlag();
    static void PutBackBeforeFinish();
    static void ShowEffect(Ref<SceneObject> effect, vec3 place);
    static bool IsTimedRace();  // neither against others nor ranked

    // What a restart puts back. Panes come first: the bike may stand on one.
    static inline std::vector<Ref<SceneObject>> panes;
    static inline std::vector<Ref<SceneObject>> resettables;
    static inline RoutineHandle restartRoutine;
};

// Counts the races that were finished.
class GoogleAchievementHandler {
public:
    static void IncrementSinglelayerRace();
    static void IncrementMultiplayerRace();
};
