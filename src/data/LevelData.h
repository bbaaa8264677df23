#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/collections/OrderedList.h"
#include "data/LevelRecord.h"

// Every level of the game, and the one that the player has chosen.
class LevelData {
public:
    using Records = std::vector<std::shared_ptr<LevelRecord>>;  // in the order of the table
    using Levels = Data::OrderedList<std::string, std::shared_ptr<LevelRecord>>;

    // --- The table ---
    const Levels& LoadAllLevels();
    void GetFreshLevelsFromCSV();  // throws at a mistake; the levels before it stay
    void CSVHeaderRead(const std::string& headerCSV);
    void CSVLineToLevel(const std::string& levelCSV);

    // --- The player's progress ---
    void Load();  // and counts his stars anew
    void Save();  // of the selected level
    void ClearCache();
    void UnlockLevels();     // that the selected one opens
    void UnlockAll() const;  // for developers; isn't saved

    // --- The choice ---
    const std::shared_ptr<LevelRecord>& SelectedRecord() const { return _selectedRecord; }
    void SetSelectedRecord(std::shared_ptr<LevelRecord> level);  // none leaves it as it is
    const std::string& LastSelectedButtonID() const { return _lastSelectedButtonID; }
    void SetLastSelectedButtonID(std::string buttonID);
    void SetLastSelectedButtonID();  // to the selected level's, unless that is a bonus or multiplayer one
    const std::vector<std::string>& NextLevels();  // which the last selected level opens
    std::vector<std::string> GetNextLevelList() const;
    std::vector<std::string> GetUnlockableLevels() const;  // which the selected level opens
    bool IsSelectedMultiplayer() const;                    // a race for cups
    bool IsSelectedRanked() const;
    bool IsSelectedAgainstOthers() const;  // either of them
    bool IsMPLocked() const { return true; }

    // --- Finding levels; none if there is no such level ---
    std::shared_ptr<LevelRecord> GetLevelFromButtonID(const std::string& buttonID) const;
    std::shared_ptr<LevelRecord> GetLevelFromList(int level) const;
    std::string GetNextLevelButtonID(const std::string& buttonID) const;
    std::shared_ptr<LevelRecord> GetMPLevelByName(const std::string& name) const;
    std::shared_ptr<LevelRecord> GetRankLevelByName(const std::string& name) const;
    bool GetRandomMPLevel(std::shared_ptr<LevelRecord>& level) const;
    const Records& GetMPLevels() const { return _mpLevels; }
    const Levels& GetLevels() const { return _levels; }
    const std::map<int, Records>& GetChapters() const { return _chapters; }
    Records GetLevelsAsList() const;

    int GetLevelCount() const { return RegularLevelCount; }
    int CompletedLevelCount() const;
    bool ShowLevelsHeader() const;
    bool ShowRateUs() const;
    bool CheckBackup() const;
    const std::string& NameChangeLevel() const { return _changeNameAt; }

    int RegularLevelCount = 0;

private:
    void File(std::shared_ptr<LevelRecord> level);
    void NumberChapters();
    void Relink();
    std::shared_ptr<LevelRecord> GetLevel(const std::string& name) const;

    std::shared_ptr<LevelRecord> _selectedRecord;
    std::string _lastSelectedButtonID;
    bool _changedSelected = true;
    std::vector<std::string> _nextLevels;
    Levels _levels;         // by name
    Levels _buttonToLevel;  // the same, by button id
    std::map<std::string, int> _csvHeader;
    std::map<int, Records> _chapters;
    Records _mpLevels;
    Records _rankLevels;

    // Levels that other features wait for.
    const std::string _showHeader = "2";
    const std::string _changeNameAt = "5";
    const std::string _firstLevel = "7";  // a button id
    const std::string _checkBackup = "6";
    const std::string _firstRateUs = "11";
};

class LevelLineupManager {
public:
    static LevelData& data();
};
