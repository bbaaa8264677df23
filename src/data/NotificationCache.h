#pragma once

#include <algorithm>
#include <vector>

#include "core/serialization/RecordKeys.h"
#include "data/AchievementType.h"

// Remembers which stages of each achievement the player knows of, so that a notice tells each of them once.
class NotificationCache {
public:
    static constexpr const char* KeyAchievements = "Achievements";

    static void Create() { _achievements.assign(AchievementTypeCount, 0); }
    static bool ShouldNotifyAboutStage(AchievementType type, int stage) { return Entry(type) < stage; }
    static void BumpAchievementStage(AchievementType type) { ++Entry(type); }
    // He has seen it. What was announced already stays so.
    static void SetAchievementStage(AchievementType type, int stage) {
        Entry(type) = std::max(Entry(type), stage);
    }

    static void ListKeys(RecordKeys& keys) {
        keys.Numbers(KeyAchievements, _achievements);
        if (_achievements.size() < AchievementTypeCount) _achievements.resize(AchievementTypeCount);
    }

private:
    static int& Entry(AchievementType type) { return _achievements.at(static_cast<std::size_t>(type)); }

    static inline std::vector<int> _achievements = std::vector<int>(AchievementTypeCount);
};
