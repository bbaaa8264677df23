#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/JsonNode.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Routine.h"

class LevelRecord;
class LevelVisibilityTracker;
class SceneObject;

// Loads the level that is raced, one step in each frame, and clears it away. There is one at a time.
class LevelManager {
public:
    static void LoadLevel();  // the selected one
    static void LoadLevel(std::shared_ptr<LevelRecord> levelRecord,
                          bool bulk);  // bulk: without bikes and race
    static void KillLevel();
    static void ClearLevel();
    static void DeleteParallax();
    static void CleanUp();

    // From a sheet, by its name; none if there is no such sheet or sprite.
    static Ref<Sprite> GetSprite(const std::string& atlasName, const std::string& spriteName);

    static void StartTracker();
    static void ResetTracker();
    static void SetEditMode(bool edit) { isEditMode = edit; }

    static std::string CurrentLevelName;
    static int resetAdNums;
    static int CurrentChapter;
    static int loadingProgressPreObjects;  // of 3 steps before the level's objects
    static int namedObjectCount;
    static int objectsLoadedTotal;
    static int objectsLoadPerFrame;
    static int loadedSinceLastFrame;
    static bool isEditMode;
    static bool loadedLevel;
    static bool IsInLevel;
    static bool IsShowResetAd;

private:
    static Routine _LoadLevel(std::shared_ptr<LevelRecord> levelRecord, bool bulk);
    static void LoadBikes(const std::shared_ptr<LevelRecord>& level);
    static Routine DeserializeScene(std::string levelName);
    static Routine DeserializeObjectTree(Ref<SceneObject> objectContainer, JsonNode N);
    static void InstantiateParallax(const JsonNode& node);
    static void StopLoading();
    static void Refuse();

    static Ref<LevelVisibilityTracker> _tracker;
    static RoutineHandle _loadLevelRoutine;
    static RoutineHandle _deserializeSceneRoutine;
    static std::vector<RoutineHandle> _deserializeObjectTrees;
    static inline bool _isBuilt = false;
    static std::map<std::string, std::map<std::string, Ref<Sprite>>> spriteAtlasCache;
};
