#pragma once

#include <string>

// Which level is loaded, and how far. The `LevelManager` loads it.
class LevelState {
public:
    static inline std::string CurrentLevelName;
    static inline int resetAdNums = 0;
    static inline int CurrentChapter = 0;
    static inline int loadingProgressPreObjects = 0;  // of 3 steps before the level's objects
    static inline int namedObjectCount = 0;
    static inline int objectsLoadedTotal = 0;
    static inline int objectsLoadPerFrame = 0;
    static inline int loadedSinceLastFrame = 0;
    static inline bool isEditMode = false;
    static inline bool loadedLevel = false;
    static inline bool IsInLevel = false;
    static inline bool IsShowResetAd = false;
};
