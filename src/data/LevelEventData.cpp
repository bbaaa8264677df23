#include "data/LevelEventData.h"

#include <algorithm>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/base/Text.h"

static std::string CacheFile() { return DataManager::MultiEventCacheFilePath() + "MultiEvents.qelo"; }

void LevelEventData::CheckResultStreak(int outcome) {
    _mpResultStreak = IsSameMpResult(outcome) ? _mpResultStreak + 1 : 0;
}

void LevelEventData::AddMpLevel(const std::string& name) {
    if (!HasMpEntered(name)) _mpLevelsEntered.push_back(name);
}

bool LevelEventData::HasMpEntered(const std::string& name) const {
    return std::ranges::find(_mpLevelsEntered, name) != _mpLevelsEntered.end();
}

void LevelEventData::Write() const {
    JsonNode node;
    node.Set("LevelsEntered", Join(_mpLevelsEntered, ","));
    node.Set("MpFirstBoosterUsed", _mpFirstBoosterUsed);
    node.Set("MpLastResult", _mpLastResult);
    node.Set("MpResultStreak", _mpResultStreak);
    RecordFile::Write(CacheFile(), node);
}

void LevelEventData::Save() const {
    try {
        Write();
    } catch (const std::exception& error) {
        Utils::LogError(error.what());
    }
}

void LevelEventData::ClearCache() const {
    try {
        Write();
    } catch (const std::exception& error) {
        Utils::LogError(std::string("Clearing cache for Multi Events Error: ") + error.what());
    }
}

void LevelEventData::Load() {
    try {
        JsonNode node = RecordFile::Read(CacheFile());
        if (!node) return Save();
        _mpLastResult = node["MpLastResult"].AsInt();
        _mpResultStreak = node["MpResultStreak"].AsInt();
        _mpFirstBoosterUsed = node["MpFirstBoosterUsed"].AsBool();
        _mpLevelsEntered = Split(node["LevelsEntered"].AsText(), ",");
        std::erase(_mpLevelsEntered, "");
    } catch (const std::exception& error) {
        Utils::LogError(error.what());
    }
}
