/*
 * Counts the boosters used in a race as pairs of type and count, kept in the order of first use.
 * AddUsedBoost feeds the list and the other methods read it, until Reset empties it.
 */
#include "data/BoostLevelTracker.h"

#include <algorithm>

#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"

void BoostLevelTracker::AddUsedBoost(int type) {
    auto used = std::ranges::find(_boostsUsed, type, &std::pair<int, int>::first);
    if (used == _boostsUsed.end()) {
        _boostsUsed.emplace_back(type, 1);
    } else {
        ++used->second;
    }
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // The mark is kept per level, under its button ID plus "FirstBoost"; with no level chosen the
    // key is just "FirstBoost".
    std::string key = (level ? level->ButtonID() : "") + "FirstBoost";
    _firstUseBoosts = Preferences::GetInt(key, 0) != 1;
    if (_firstUseBoosts) Preferences::SetInt(key, 1);
}

int BoostLevelTracker::UsedBoosterOnceCount(BoostState::BoostType type) const {
    auto used = std::ranges::find(_boostsUsed, static_cast<int>(type), &std::pair<int, int>::first);
    return used == _boostsUsed.end() ? 0 : used->second;
}

int BoostLevelTracker::UsedBoosterTotalCount() const {
    int total = 0;
    for (const auto& [type, count] : _boostsUsed) total += count;
    return total;
}

std::string BoostLevelTracker::UsedBoostTypes() const {
    // The type is the index here, so it must be from 0 to 3. Types 1 and then 2 give "[3,1]".
    static constexpr int codes[] = {0, 3, 1, 2};
    std::vector<std::string> used;
    for (const auto& [type, count] : _boostsUsed) used.push_back(ToText(codes[type]));
    return "[" + Join(used, ",") + "]";
}
