/*
 * Reads the table of levels, sorts the records into campaign, multiplayer and ranked lists, and
 * keeps track of the chosen level and the player's progress. GetFreshLevelsFromCSV rebuilds the
 * lists and ties the choice to its new record; Load must then follow to bring the progress back,
 * as ClearCache does. Progress is loaded for the campaign table, while Save writes the chosen
 * level alone. Lookups by name, button or place share the same records, so a change made through
 * one is seen through the others.
 */
#include "data/LevelData.h"

#include <algorithm>
#include <stdexcept>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

LevelData& LevelLineupManager::data() {
    static LevelData data;
    return data;
}

// --- The table ---

const LevelData::Levels& LevelData::LoadAllLevels() {
    GetFreshLevelsFromCSV();
    return _levels;
}

void LevelData::GetFreshLevelsFromCSV() {
    // The lists and the count start from nothing, or a second reading would mix old records with
    // new ones. The choice is left for Relink.
    _levels.Clear();
    _buttonToLevel.Clear();
    _chapters.clear();
    _mpLevels.clear();
    _rankLevels.clear();
    RegularLevelCount = 0;

    std::string path = std::string(DataManager::LevelFolder) + "levels";
    if (!Resources::Exists(path)) throw std::runtime_error("the levels table is missing");
    // Turning "\r" into "\n" covers each style of line end; the blank lines this makes are erased
    // next, before lines are counted by index.
    std::vector<std::string> lines = Split(ReplaceAll(Resources::Text(path), "\r", "\n"), "\n");
    std::erase(lines, "");
    if (lines.empty()) throw std::runtime_error("the levels table is empty");
    CSVHeaderRead(lines[0]);
    // Starts at 2 because the line after the column names isn't read as a level.
    for (std::size_t i = 2; i < lines.size(); ++i) CSVLineToLevel(lines[i]);
    _csvHeader.clear();
    // Numbering needs the complete table, and Relink the finished lists, so both wait until the
    // loop is done.
    NumberChapters();
    Relink();
}

// Maps each column's name to its position. A blank name is left out but still takes up its place:
// "A||B" gives A 0 and B 2.
void LevelData::CSVHeaderRead(const std::string& headerCSV) {
    _csvHeader.clear();
    std::vector<std::string> names = Split(headerCSV, "|");
    for (std::size_t i = 0; i < names.size(); ++i)
        if (!Trim(names[i]).empty() && !_csvHeader.emplace(names[i], static_cast<int>(i)).second)
            throw std::runtime_error("the levels table has two columns \"" + names[i] + "\"");
}

void LevelData::CSVLineToLevel(const std::string& levelCSV) {
    std::vector<std::string> fields = Split(levelCSV, "|");
    // A line with fewer fields than there are named columns is dropped without a message.
    if (fields.size() < _csvHeader.size()) return;
    auto level = std::make_shared<LevelRecord>();
    if (level->CreateLevelRecord(fields)) File(std::move(level));
}

// Multiplayer and ranked levels go to their own lists and get no chapter. Among the rest the first
// of a name wins. A second level with the same button ID is kept under its name, but the button
// still leads to the first. LastLevelButtonId is overwritten each time and so ends at the last
// regular level of the table.
void LevelData::File(std::shared_ptr<LevelRecord> level) {
    if (level->IsMultiplayer()) return _mpLevels.push_back(std::move(level));
    if (level->IsRankPlayer()) return _rankLevels.push_back(std::move(level));
    if (_levels.ContainsKey(level->Name)) return;
    _levels.Add(level->Name, level);
    if (!_buttonToLevel.ContainsKey(level->ButtonID())) _buttonToLevel.Add(level->ButtonID(), level);
    if (level->RaceType == RaceType::Regular || level->IsBonus()) ++RegularLevelCount;
    if (level->RaceType == RaceType::Regular) DataManager::LastLevelButtonId = level->ButtonID();
    _chapters[level->Location].push_back(level);
}

// Counts along runs of neighbours with the same location, so a chapter's levels must stand
// together in the table: locations 1, 1, 2, 1 get the indexes 0, 1, 0, 0.
void LevelData::NumberChapters() {
    const LevelRecord* previous = nullptr;
    for (const auto& level : _levels.Values()) {
        bool isNext = previous && previous->Location == level->Location;
        level->IndexInChapter = isNext ? previous->IndexInChapter + 1 : 0;
        previous = level.get();
    }
}

// The choice outlives the records of an earlier reading, whose progress must not be saved any more.
void LevelData::Relink() {
    if (!_selectedRecord) return;
    // The race type is compared too, because the lists are filed apart and may share a name.
    for (const Records& records : {GetLevelsAsList(), _mpLevels, _rankLevels})
        for (const auto& level : records)
            if (level->Name == _selectedRecord->Name && level->RaceType == _selectedRecord->RaceType) {
                _selectedRecord = level;
                return;
            }
    // The chosen level is no longer in the table, so nothing is chosen.
    _selectedRecord.reset();
}

// --- The player's progress ---

// A damaged file of one level leaves the others alone.
static void Try(LevelRecord& level, void (*act)(LevelRecord&)) {
    try {
        act(level);
    } catch (const std::exception& error) {
        Utils::LogError("what is kept of the level " + level.Name + " can't be used: " + error.what());
    }
}

void LevelData::Load() {
    // The recount has to start from 0 before the levels load, and CompareStars may only use it
    // after the last of them.
    DataManager::RecountStars = 0;
    for (const auto& level : _levels.Values()) Try(*level, [](LevelRecord& record) { record.Load(); });
    DataManager::CompareStars();
}

void LevelData::Save() {
    if (_selectedRecord) Try(*_selectedRecord, [](LevelRecord& record) { record.Save(); });
}

void LevelData::ClearCache() {
    // Runs on the old records, before the table is read again and replaces them.
    for (const auto& level : _levels.Values()) Try(*level, [](LevelRecord& record) { record.ClearCache(); });
    GetFreshLevelsFromCSV();
    Load();
}

void LevelData::UnlockLevels() {
    for (const std::string& entry : GetUnlockableLevels()) {
        auto level = GetLevelFromButtonID(Trim(entry));
        if (!level) continue;
        // Saved here one by one, since Save writes only the chosen level. Entries that match no
        // button are skipped above.
        level->Unlock();
        level->Save();
    }
}

void LevelData::UnlockAll() const {
    for (const auto& level : _levels.Values()) level->Unlock();
}

// --- The choice ---

// Only these have a place among the chapters.
static bool IsOfCampaign(const LevelRecord& level) { return !level.IsAgainstOthers() && !level.IsBonus(); }

// What is remembered is the level being left, or the new one if there was none. Choosing A, then B
// remembers A; a multiplayer level after that remembers B, and B stays when a campaign level C
// follows, as the level left then has no place among the chapters.
void LevelData::SetSelectedRecord(std::shared_ptr<LevelRecord> level) {
    if (!level) return;
    auto last = _selectedRecord ? _selectedRecord : level;
    if (IsOfCampaign(*last)) SetLastSelectedButtonID(last->ButtonID());
    _selectedRecord = std::move(level);
}

void LevelData::SetLastSelectedButtonID(std::string buttonID) {
    _lastSelectedButtonID = std::move(buttonID);
    _changedSelected = true;
}

// Remembers the current choice itself, where SetSelectedRecord remembers the one before it.
void LevelData::SetLastSelectedButtonID() {
    if (_selectedRecord && IsOfCampaign(*_selectedRecord))
        SetLastSelectedButtonID(_selectedRecord->ButtonID());
}

const std::vector<std::string>& LevelData::NextLevels() {
    // The list is worked out again only after a new button ID was remembered; clearing the mark
    // here lets later calls reuse it.
    if (std::exchange(_changedSelected, false)) _nextLevels = GetNextLevelList();
    return _nextLevels;
}

std::vector<std::string> LevelData::GetNextLevelList() const {
    auto level = GetLevelFromButtonID(_lastSelectedButtonID);
    // An unknown button gives one empty entry and not an empty list, unlike GetUnlockableLevels
    // without a choice.
    return level ? level->GetUnlockableLevels() : std::vector<std::string>{""};
}

std::vector<std::string> LevelData::GetUnlockableLevels() const {
    return _selectedRecord ? _selectedRecord->GetUnlockableLevels() : std::vector<std::string>{};
}

bool LevelData::IsSelectedMultiplayer() const { return _selectedRecord && _selectedRecord->IsMultiplayer(); }
bool LevelData::IsSelectedRanked() const { return _selectedRecord && _selectedRecord->IsRankPlayer(); }
bool LevelData::IsSelectedAgainstOthers() const {
    return _selectedRecord && _selectedRecord->IsAgainstOthers();
}

// --- Finding levels ---

std::shared_ptr<LevelRecord> LevelData::GetLevel(const std::string& name) const {
    return _levels.ContainsKey(name) ? _levels[name] : nullptr;
}

std::shared_ptr<LevelRecord> LevelData::GetLevelFromButtonID(const std::string& buttonID) const {
    return _buttonToLevel.ContainsKey(buttonID) ? _buttonToLevel[buttonID] : nullptr;
}

std::shared_ptr<LevelRecord> LevelData::GetLevelFromList(int level) const {
    if (_buttonToLevel.Count() == 0) return nullptr;
    // A number past the end gives the last level: 25 among 10 levels becomes index 9. It must not
    // be negative.
    return *std::ranges::next(_buttonToLevel.Values().begin(), std::min(level, _buttonToLevel.Count() - 1));
}

std::string LevelData::GetNextLevelButtonID(const std::string& buttonID) const {
    auto level = GetLevelFromButtonID(buttonID);
    // Takes the first of the levels that this one unlocks, so that list must have an entry. An
    // unknown button leads to the first level.
    return level ? Trim(level->GetUnlockableLevels().front()) : _firstLevel;
}

static std::shared_ptr<LevelRecord> FindByName(const LevelData::Records& levels, const std::string& name) {
    auto found = std::ranges::find_if(
        levels, [&](const auto& level) { return level->Name == name || level->DisplayName() == name; });
    // An empty name finds nothing, even if a level has an empty display name.
    return name.empty() || found == levels.end() ? nullptr : *found;
}

std::shared_ptr<LevelRecord> LevelData::GetMPLevelByName(const std::string& name) const {
    return FindByName(_mpLevels, name);
}

std::shared_ptr<LevelRecord> LevelData::GetRankLevelByName(const std::string& name) const {
    return FindByName(_rankLevels, name);
}

bool LevelData::GetRandomMPLevel(std::shared_ptr<LevelRecord>& level) const {
    // With no multiplayer levels the caller gets the current choice, which may be null, and false
    // as the result.
    level = _mpLevels.empty() ? _selectedRecord : _mpLevels.front();
    return !_mpLevels.empty();
}

LevelData::Records LevelData::GetLevelsAsList() const {
    // The list is a copy, but its pointers lead to the shared records.
    return Records(_levels.Values().begin(), _levels.Values().end());
}

int LevelData::CompletedLevelCount() const {
    return static_cast<int>(std::ranges::count_if(
        _levels.Values(), [](const auto& level) { return level->CompletionRequirementsMet(); }));
}

bool LevelData::ShowLevelsHeader() const {
    // An unknown level name gives false here and in the two checks below.
    auto level = GetLevel(_showHeader);
    return level && level->CompletionRequirementsMet();
}

bool LevelData::ShowRateUs() const {
    auto level = GetLevel(_firstRateUs);
    return level && !level->IsLocked();
}

bool LevelData::CheckBackup() const {
    auto level = GetLevel(_checkBackup);
    // The reverse of ShowRateUs: true while the level is still locked.
    return level && level->IsLocked();
}
