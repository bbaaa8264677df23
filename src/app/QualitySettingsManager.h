#pragma once

// How much is drawn. At level 0 the edges aren't smoothed, and there is no dust.
class QualitySettingsManager {
public:
    static void Init();
    static void UpdateQualityLevel();  // after a change of the HD setting
    static int QualityLevel() { return _level; }

private:
    static int _level;
};
