#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/CheckPointData.h"
#include "data/GameCommand.h"
#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

class BikeControl;
class BikeInputDevice;
class BikeRecord;
class BikeStateData;
class ExhaustBehaviour;
class LevelRecord;
class Timer;

// How the race stands: whoever only looks at it needs no more than this. The `GameManager` holds its rules.
class RaceState {
public:
    // --- Flags and counters ---
    static inline bool initialized = false;  // a race is set up
    static inline bool AllReady = false;     // the bike has been placed and frozen
    static inline bool RaceStarted = false;
    static inline bool gamePaused = false;
    static inline bool HardReset = false;          // the last restart put the bike on the start line
    static inline bool _resetOnLevelInit = false;  // until the first placement is done
    static inline bool FirstMultiplayerPause = true;
    static inline bool _resetTimer = false;  // the last placement restarted the clock
    static inline bool PausedDuringMP = false;
    static inline bool underWater = false;
    static inline int timeUnderWater = 0;  // whole seconds of breath left
    static inline bool developmentMode = false;
    static inline bool developmentStatsMode = false;
    static inline bool LockButtons = false;  // while a server request runs that a button has started
    static inline bool UpdatePlayerRacemeter = false;
    static inline bool UpdateAiRacemeter = false;
    static inline bool PreGameTutorialSeen = false;
    static inline bool CorrectBoosterSelected = false;
    static inline bool PostGameChestClaimable = false;
    static inline bool IsPaid = true;  // no finished race waits for its coins
    static inline int multiPlayerRestarts = 0;
    static inline int singlePlayerRestarts = -1;
    static inline int InvincibilityTime = 3;  // seconds that a shield lasts
    static inline int TotalTimesRestarted = 0;
    static inline int TotalTimesCrashedOrDrowned = 0;
    static inline int FlipCount = 0;
    static inline float _checkpointReachTime = 0;
    static inline int _checkpointReachRestarts = 0;
    static inline GameCommand lastCommand = GameCommand::None;
    static inline std::deque<GameCommand> commandQueue;

    // --- The race's objects; they read as none once the level is gone ---
    static inline std::shared_ptr<::LevelRecord> LevelRecord;
    static inline std::string lastLoadedLevelName;
    static inline std::string SelectedLevelName;
    static inline std::string SelectedLevelNameNew;
    static inline int unlockedBike = -1;
    static inline Ref<SceneObject> start;
    static inline vec3 startPos;
    static inline Ref<SceneObject> player;
    static inline Ref<BikeStateData> playerState;
    static inline Ref<BikeInputDevice> playerInput;
    static inline Ref<BikeControl> playerControl;
    static inline Ref<SceneObject> ragdoll;
    static inline Ref<SceneObject> playerRider;
    static inline Ref<ExhaustBehaviour> exhaustBehaviour;
    static inline Ref<SceneObject> entityTrigger;
    static inline Ref<SceneObject> magnetTrigger;
    static inline Ref<SceneObject> ai;
    static inline Ref<SceneObject> crash;
    static inline Ref<SceneObject> crashAI;
    static inline Ref<::Timer> timer;
    static inline Bounds levelBounds;
    static inline std::map<int, CheckPointData> Timecheckpoints;  // by id
    static inline std::vector<Ref<SceneObject>> checkpointZones;
    static inline std::shared_ptr<BikeRecord> RaceBike;  // the player's, whatever is chosen later
};
