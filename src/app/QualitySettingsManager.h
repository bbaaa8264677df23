#pragma once

// How much is drawn. Without HD the edges aren't smoothed; what else is left out asks for the setting itself.
class QualitySettingsManager {
public:
    static void Init();
    static void UpdateQualityLevel();  // after a change of the HD setting
};
