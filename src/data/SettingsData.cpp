/*
 * Keeps the player's switches in memory and in one small file. ListKeys pairs each stored name
 * with its field, and both Load and Save go through it, so the two directions use the same names.
 * The one object that SettingsManager::data shares holds its defaults until Load is called.
 */
#include "data/SettingsData.h"

#include "core/serialization/RecordKeys.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/base/Log.h"

SettingsData& SettingsManager::data() {
    static SettingsData data;
    return data;
}

static std::string CacheFile() { return DataManager::SettingsCacheFilePath() + "Settings.qelo"; }

void SettingsData::ListKeys(RecordKeys& keys) {
    keys("SettingsSPGhost", _settingsSPGhost);
    keys("SettingsMusic", _settingsMusic);
    keys("SettingsSfx", _settingsSfx);
    keys("SettingsHD", _settingsHD);
    keys("SettingsAccelerometer", _settingsAccelerometer);
    keys("SettingsNotification", _settingsNotification);
}

void SettingsData::Load() {
    try {
        JsonNode node = RecordFile::Read(CacheFile());
        if (!node) return Save();
        RecordKeys keys = RecordKeys::Reading(node);
        ListKeys(keys);
        // Has to follow ListKeys, which may just have read true: whatever was saved, the
        // accelerometer starts switched off.
        _settingsAccelerometer = false;
    } catch (const std::exception& error) {
        Log::Error("the settings can't be used: " + std::string(error.what()));
    }
    Loaded(*this);
}

void SettingsData::Save() {
    JsonNode node;
    RecordKeys keys = RecordKeys::Writing(node);
    ListKeys(keys);
    RecordFile::Write(CacheFile(), node);
}

void SettingsData::ClearCache() const {
    SettingsData off;
    // The other two switches are false by default already.
    off._settingsMusic = off._settingsSfx = off._settingsHD = off._settingsNotification = false;
    off.Save();
}
