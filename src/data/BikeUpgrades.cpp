/*
 * Reads a bike's upgrades from its text table, works out what their levels are worth and keeps the
 * levels reached in a file. A purchase runs from BuyUpgrade through the new level to the Delegate,
 * which calls Bought to add up the bike's totals again and save. Loading and restoring set the
 * levels without that callback and recalculate themselves.
 */
#include "data/BikeUpgrades.h"

#include <algorithm>
#include <cmath>

#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "data/AchievementData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "data/RecordFile.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/EnumNames.h"
#include "engine/storage/Files.h"

static constexpr const char* FileEnding = "_bikeUpgrades";

// Needs at least five fields, which the caller checks. 0|3|500|2|0.5 is level 3 with price 500,
// part price 2 and value 0.5; the leading type isn't kept.
BikeUpgradeRecord::BikeUpgradeRecord(const std::vector<std::string>& fields)
    : _level(Utils::ParseInt(fields[LEVEL], 0)),
      _price(Utils::ParseInt(fields[PRICE], 0)),
      _partPrice(Utils::ParseInt(fields[PART_PRICE], 0)),
      _value(Utils::ParseFloat(fields[VALUE], 0)) {}

static std::vector<std::string> Lines(const std::string& text) {
    std::vector<std::string> lines = Split(ReplaceAll(text, "\r", "\n"), "\n");
    std::erase(lines, "");
    return lines;
}

// --- One upgrade ---

BikeUpgrade::BikeUpgrade(BikeUpgradeType type, const std::string& data) : _type(type) {
    std::vector<std::string> lines = Lines(data);
    // Filled with zeros first, so a section with too few lines leaves GetValue() at 0, by which
    // ReadUpgrades knows the damage.
    _levels.resize(static_cast<std::size_t>(_maxLevel));
    if (lines.size() < _levels.size()) return;
    for (std::size_t i = 0; i < _levels.size(); ++i) {
        std::vector<std::string> fields = Split(lines[i], "|");
        if (fields.size() < 5) {
            Utils::LogError("the level of an upgrade has too few fields: " + lines[i]);
        } else {
            _levels[i] = BikeUpgradeRecord(fields);
        }
    }
    _basePerformance = _performaceStat = StatUpTo(0);
    _maxPerformanceStat = StatUpTo(_maxLevel - 1);
}

std::string BikeUpgrade::GetCurrentLevel() const { return ToText(_currentLevel); }
std::string BikeUpgrade::GetNextLevelPrice() const { return ToText(GetNextLevelPriceInt()); }

// The levels hold increments: values of 10, 2 and 3 make 15 at level 2. A level above the last
// gives the full sum.
float BikeUpgrade::GetValueAt(int level) const {
    float value = 0;
    for (int i = 0; i <= std::min(level, _maxLevel - 1); ++i)
        value += _levels[static_cast<std::size_t>(i)].Value();
    return value;
}

float BikeUpgrade::GetPowerAt(int level) const {
    float value = GetValueAt(level);
    if (_type == BikeUpgradeType::BRAKES) return std::sqrt(value);  // so much shorter is the way to a stop
    if (_type != BikeUpgradeType::JUMPS) return value;
    // The smaller the value, the longer the jump: 0.5 gives 2 and 0.25 gives 4.
    return value > 0 ? 1 / value : 0;  // time in the air
}

float BikeUpgrade::RecalcBaseStat(float value) const {
    return static_cast<float>(RoundEven(_type == BikeUpgradeType::JUMPS ? value * 100 : value, 2));
}

float BikeUpgrade::RecalcUpgradeStat(float value) const {
    // Indexed by BikeUpgradeType, so the order has to follow the enum.
    static constexpr float factors[] = {100, 1000, 5, 1000};
    return static_cast<float>(RoundEven(value * factors[static_cast<int>(_type)], 2));
}

float BikeUpgrade::StatUpTo(int level) const {
    // The first level is scaled as a base and the later ones as steps: for top speed, 20, 0.25 and
    // 0.5 make 20 + 25 + 50 = 95 at level 2.
    float stat = RecalcBaseStat(_levels[0].Value());
    for (int i = 1; i <= level; ++i) stat += RecalcUpgradeStat(_levels[static_cast<std::size_t>(i)].Value());
    return stat;
}

void BikeUpgrade::SetCurrent(int index) {
    // Level 0 is refused too, so a saved 0 changes nothing and an upgrade can't be set back to its
    // start.
    if (index < 1 || index >= _maxLevel) return;
    _currentLevel = index;
    _basePerformance = StatUpTo(0);
    _performaceStat = StatUpTo(index);
}

// Doesn't call the Delegate, so the bike's totals and file don't follow from here.
void BikeUpgrade::UpCurrentLevel() {
    if (HasMaxReached()) return;
    AchievementData::Instance().Increment(AchievementType::UpgradesMade, 1);
    SetCurrent(_currentLevel + 1);
    TelemetryManager::Event("upgraded_bike",
                            {{"type", std::string(EnumNames<BikeUpgradeType>[static_cast<int>(_type)])},
                             {"level", GetCurrentLevel()}});
}

void BikeUpgrade::BuyUpgrade() {
    // Tested here as well, or the Delegate would report a purchase that UpCurrentLevel had
    // refused. The price isn't charged here.
    if (HasMaxReached()) return;
    UpCurrentLevel();
    Delegate();
}

// --- A bike's ---

BikeUpgrades::BikeUpgrades(int ID) : _id(ID) {
    ReadUpgrades();
    RecalculateStat();
}

// A bike whose table isn't whole has no upgrades at all, and rides as its template says.
void BikeUpgrades::ReadUpgrades() {
    std::string table = "Bikes/" + ToText(_id) + FileEnding;
    std::vector<std::string> sections = Split(Resources::Text(table), "||||/new");
    std::erase(sections, "");
    // The first section is a head and gets skipped, so four upgrades need five sections. The head
    // mustn't be empty, since empty sections are dropped before the count.
    if (sections.size() < BikeUpgradeTypeCount + 1)
        return Utils::LogError("the table " + table + " lacks upgrades");
    for (int type = 0; type < BikeUpgradeTypeCount; ++type) {
        std::string section = Trim(sections[static_cast<std::size_t>(type) + 1]);
        auto upgrade = std::make_unique<BikeUpgrade>(static_cast<BikeUpgradeType>(type), section);
        // The leading number proves that the section stands in its place, which matters because an
        // upgrade's index is also its type.
        if (!section.starts_with(ToText(type)) || upgrade->GetValue() <= 0) {
            Utils::LogError("the table " + table + " has a damaged upgrade");
            return _upgrades.clear();
        }
        upgrade->Delegate = {this, &BikeUpgrades::Bought};
        _upgrades.push_back(std::move(upgrade));
    }
}

BikeUpgrade* BikeUpgrades::GetUpgrade(int index) const {
    return index >= 0 && index < static_cast<int>(_upgrades.size())
               ? _upgrades[static_cast<std::size_t>(index)].get()
               : nullptr;
}

float BikeUpgrades::GetValue(int index) const {
    const BikeUpgrade* upgrade = GetUpgrade(index);
    return upgrade ? upgrade->GetValue() : 0;
}

int BikeUpgrades::GetCurrentLevel(int index) const {
    const BikeUpgrade* upgrade = GetUpgrade(index);
    return upgrade ? upgrade->CurrentLevel() : 0;
}

float BikeUpgrades::GetMaxStat(int type) const {
    const BikeUpgrade* upgrade = GetUpgrade(type);
    return upgrade ? upgrade->GetMaxStat() : 0;
}

// A bike without upgrades counts as maxed.
bool BikeUpgrades::AllUpgradesMaxed() const {
    return std::ranges::all_of(_upgrades, [](const auto& upgrade) { return upgrade->HasMaxReached(); });
}

void BikeUpgrades::RecalculateStat() {
    _performaceStat = _maxPerformanceStat = 0;
    for (const auto& upgrade : _upgrades) {
        _performaceStat += upgrade->GetCurrentStat();
        _maxPerformanceStat += upgrade->GetMaxStat();
    }
}

int BikeUpgrades::GetPerformance() const { return static_cast<int>(std::lround(_performaceStat)); }

std::string BikeUpgrades::GetPerformaceText() const {
    return Translated("UI:Performance") + ": " + ToText(_performaceStat) + " / " +
           ToText(_maxPerformanceStat);
}

void BikeUpgrades::SetUpgradeLevel(int type, int level) {
    if (BikeUpgrade* upgrade = GetUpgrade(type)) upgrade->SetCurrent(level);
    RecalculateStat();
}

void BikeUpgrades::Bought() {
    RecalculateStat();
    Save();
}

std::string BikeUpgrades::CacheFile() const {
    return DataManager::BikeUpgradesCacheFilePath() + ToText(_id) + ".qelo";
}

// Levels of 0 are left out: top speed at 3 and brakes at 1 give the keys 0 and 2 with the values 3
// and 1.
JsonNode BikeUpgrades::GetJSON() const {
    JsonNode levels = JsonNode::Object();
    for (const auto& upgrade : _upgrades)
        if (upgrade->CurrentLevel() > 0)
            levels.Set(ToText(static_cast<int>(upgrade->Type())), upgrade->CurrentLevel());
    return levels;
}

void BikeUpgrades::Save() const {
    // Without a whole table no levels are known, and writing would replace the saved ones with an
    // empty object.
    if (_id != 0 && !_upgrades.empty()) RecordFile::Write(CacheFile(), GetJSON());
}

void BikeUpgrades::Load() {
    if (_id == 0 || _upgrades.empty()) return;
    if (JsonNode levels = RecordFile::Read(CacheFile())) SetLevels(levels);
}

// Bikes in memory keep their levels, and their next Save() writes them again.
void BikeUpgrades::ClearCache() { Files::DeleteFolder(DataManager::BikeUpgradesCacheFilePath()); }

void BikeUpgrades::SetLevels(const JsonNode& levels) {
    for (const auto& upgrade : _upgrades)
        upgrade->SetCurrent(levels[ToText(static_cast<int>(upgrade->Type()))].AsInt());
    RecalculateStat();
}

void BikeUpgrades::UpdateFromRestore(const JsonNode& node) {
    if (node) _backup = node;
}

// The argument only selects this overload; the levels come from _backup, set aside by the JSON
// one. The exchange empties it, so a backup is applied once.
void BikeUpgrades::UpdateFromRestore(const BikeUpgrades&) {
    if (!_backup) return;
    SetLevels(std::exchange(_backup, {}));
    Save();
}
