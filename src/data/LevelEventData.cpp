/*
 * Remembers which races were entered, whether a booster was used in one, and how often the last
 * outcome was repeated. Save and Load both run through ListKeys, so a key added there is written
 * and read alike.
 */
#include "data/LevelEventData.h"

#include <algorithm>

#include "core/serialization/RecordKeys.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

static std::string CacheFile() { return DataManager::MultiEventCacheFilePath() + "MultiEvents.qelo"; }

// Counts repeats, not races: with SetLastMpResult called after each, the outcomes 1, 1, 1, 2 give
// streaks of 0, 1, 2, 0.
void LevelEventData::CheckResultStreak(int outcome) {
    _mpResultStreak = IsSameMpResult(outcome) ? _mpResultStreak + 1 : 0;
}

void LevelEventData::AddMpLevel(const std::string& name) {
    if (!HasMpEntered(name)) _mpLevelsEntered.push_back(name);
}

bool LevelEventData::HasMpEntered(const std::string& name) const {
    return std::ranges::find(_mpLevelsEntered, name) != _mpLevelsEntered.end();
}

// Serves both directions: the list is joined before the keys and split again after them, so
// reading replaces it and writing rebuilds the same one. Empty names are dropped, or FirstMpLevel
// would be false with no race entered.
void LevelEventData::ListKeys(RecordKeys& keys) {
    std::string levels = Join(_mpLevelsEntered, ",");
    keys("LevelsEntered", levels);
    keys("MpFirstBoosterUsed", _mpFirstBoosterUsed);
    keys("MpLastResult", _mpLastResult);
    keys("MpResultStreak", _mpResultStreak);
    _mpLevelsEntered = Split(levels, ",");
    std::erase(_mpLevelsEntered, "");
}

void LevelEventData::Save() {
    JsonNode node;
    RecordKeys keys = RecordKeys::Writing(node);
    ListKeys(keys);
    RecordFile::Write(CacheFile(), node);
}

void LevelEventData::Load() {
    try {
        JsonNode node = RecordFile::Read(CacheFile());
        if (!node) return Save();
        RecordKeys keys = RecordKeys::Reading(node);
        ListKeys(keys);
    } catch (const std::exception& error) {
        Log::Error("the events of levels can't be used: " + std::string(error.what()));
    }
}
