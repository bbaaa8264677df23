#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/LevelState.h"
#include "engine/base/JsonNode.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Routine.h"

class LevelRecord;
class LevelVisibilityTracker;
class SceneObject;

// Loads the level that is raced, one step in each frame, and clears it away. There is one at a time.
class LevelManager : public LevelState {
public:
    static void LoadLevel();  // the selected one
    static void LoadLevel(std::shared_ptr<LevelRecord> levelRecord,
                          bool bulk);  // bulk: without bikes and race
    static void KillLevel();
    static void RestLevel();  // it stays, but stands still and is silent
    static void ClearLevel();
    static void DeleteParallax();
    static void CleanUp();

    // From a sheet, by its name; none if there is no such sheet or sprite.
    static Ref<Sprite> GetSprite(const std::string& atlasName, const std::string& spriteName);

    static void StartTracker();
    static void ResetTracker();
    static void SetEditMode(bool edit) { isEditMode = edit; }
    // Of levels that are being made. Nobody makes any in the game yet.
    static void DeleteDayOldSavegameBackups(const std::string& sourceDirectoryPath);

private:
    static Routine _LoadLevel(std::shared_ptr<LevelRecord> levelRecord, bool bulk);
    static void LoadBikes(const std::shared_ptr<LevelRecord>& level);
    static Routine DeserializeScene(std::string levelName);
    static Routine DeserializeObjectTree(Ref<SceneObject> objectContainer, JsonNode N);
    static void InstantiateParallax(const JsonNode& node);
    static void StopLoading();
    static void Refuse();

    static inline Ref<LevelVisibilityTracker> _tracker;
    static inline RoutineHandle _loadLevelRoutine;
    static inline RoutineHandle _deserializeSceneRoutine;
    static inline std::vector<RoutineHandle> _deserializeObjectTrees;
    static inline bool _isBuilt = false;
};
