#pragma once

#include <string>

#include "core/Sha1.h"
#include "engine/base/Action.h"

class RecordKeys;

// The player's switches. They are kept in a small file of their own.
class SettingsData {
public:
    bool GetSPGhost() const { return _settingsSPGhost; }
    bool GetMusic() const { return _settingsMusic; }
    bool GetSfx() const { return _settingsSfx; }
    bool GetHD() const { return _settingsHD; }
    bool GetAccelerometer() const { return _settingsAccelerometer; }
    bool GetNotification() const { return _settingsNotification; }

    // In memory only; the next save writes them.
    void ToggleSPGhost() { _settingsSPGhost = !_settingsSPGhost; }
    void ToggleMusic() { _settingsMusic = !_settingsMusic; }
    void ToggleSfx() { _settingsSfx = !_settingsSfx; }
    void ToggleHD() { _settingsHD = !_settingsHD; }
    void ToggleAccelerometer() { _settingsAccelerometer = !_settingsAccelerometer; }
    void ToggleNotification() { _settingsNotification = !_settingsNotification; }
    void SetHD(bool hd) { _settingsHD = hd; }

    void Load();
    static inline Signal<const SettingsData&> Loaded;
    void Save();
    void ClearCache() const;  // all off in the file; those in memory stay

private:
    void ListKeys(RecordKeys& keys);

    bool _settingsSPGhost = false;
    bool _settingsMusic = true;
    bool _settingsSfx = true;
    bool _settingsHD = true;
    bool _settingsAccelerometer = false;  // off after every start
    bool _settingsNotification = true;
};

class SettingsManager {
public:
    static SettingsData& data();
};
