#pragma once

#include <string>
#include <vector>

class RecordKeys;

// What the reports have to know of earlier races.
class LevelEventData {
public:
    bool IsFirstTimeUsingMpBooster() const { return !_mpFirstBoosterUsed; }
    void MpBoostersUsed(bool used) { _mpFirstBoosterUsed |= used; }
    bool IsFirstTimeUsingSpBooster() const { return !_spFirstBoosterUsed; }
    void SpBoostersUsed(bool used) { _spFirstBoosterUsed |= used; }
    bool IsFirstEverBooster() const { return !_mpFirstBoosterUsed && !_spFirstBoosterUsed; }

    bool IsSameMpResult(int outcome) const { return outcome == _mpLastResult; }
    void CheckResultStreak(int outcome);  // before the outcome is set as the last one
    void SetLastMpResult(int outcome) { _mpLastResult = outcome; }
    int GetResultStreak() const { return _mpResultStreak; }

    void AddMpLevel(const std::string& name);
    bool HasMpEntered(const std::string& name) const;
    bool FirstMpLevel() const { return _mpLevelsEntered.empty(); }

    void Save();
    void ClearCache() { Save(); }  // the reports go on
    void Load();

private:
    void ListKeys(RecordKeys& keys);

    std::vector<std::string> _mpLevelsEntered;
    bool _mpFirstBoosterUsed = false;
    bool _spFirstBoosterUsed = false;  // only in this run
    int _mpLastResult = 999;           // none yet
    int _mpResultStreak = 0;
};
