/*
 * Keeps one set of settings in memory and mirrors it in a record file. Loading takes over the
 * stored values and passes the music and sound switches to the audio controller, or creates the
 * file when there is none yet. Loading, saving and clearing run inside Guard, so a std::exception
 * is logged and the game goes on with the values in memory.
 */
#include "app/SettingsData.h"

#include "app/AudioController.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"

SettingsData& SettingsManager::data() {
    static SettingsData data;
    return data;
}

static std::string CacheFile() { return DataManager::SettingsCacheFilePath() + "Settings.qelo"; }

static void Guard(const char* problem, const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        Utils::LogError(std::string(problem) + error.what());
    }
}

void SettingsData::Load() {
    // Stays false if the read throws, so a file that can't be read isn't overwritten here; the
    // audio then follows the values in memory.
    bool isNew = false;
    Guard("Loading cache for Settings Error: ", [&] {
        isNew = !RecordFile::Read(CacheFile());
        if (!isNew) Read();
    });
    if (isNew) return Save();
    AudioController::ChangeMusicState(_settingsMusic);
    AudioController::ChangeSoundState(_settingsSfx);
}

void SettingsData::Read() {
    JsonNode node = RecordFile::Read(CacheFile());
    _settingsSPGhost = node["SettingsSPGhost"].AsBool();
    _settingsMusic = node["SettingsMusic"].AsBool();
    _settingsSfx = node["SettingsSfx"].AsBool();
    _settingsHD = node["SettingsHD"].AsBool();
    _settingsNotification = node["SettingsNotification"].AsBool();
    _settingsAccelerometer = false;
}

void SettingsData::Write() const {
    JsonNode node;
    node.Set("SettingsSPGhost", _settingsSPGhost);
    node.Set("SettingsMusic", _settingsMusic);
    node.Set("SettingsSfx", _settingsSfx);
    node.Set("SettingsHD", _settingsHD);
    node.Set("SettingsAccelerometer", _settingsAccelerometer);
    node.Set("SettingsNotification", _settingsNotification);
    RecordFile::Write(CacheFile(), node);
}

void SettingsData::Save() const {
    Guard("Saving cache for Settings Error: ", [&] { Write(); });
}

void SettingsData::ClearCache() const {
    // Only the file is changed. The settings in memory stay as they are, and a later Save writes
    // them back.
    SettingsData off;
    off._settingsMusic = off._settingsSfx = off._settingsHD = off._settingsNotification = false;
    Guard("Clearing cache for Settings Error: ", [&] { off.Write(); });
}
