#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/BikeUpgradeType.h"
#include "engine/base/Action.h"
#include "engine/base/JsonNode.h"

// One level of an upgrade: what it costs and what it adds.
class BikeUpgradeRecord {
public:
    enum Hdr { TYPE, LEVEL, PRICE, PART_PRICE, VALUE };

    BikeUpgradeRecord() = default;
    explicit BikeUpgradeRecord(const std::vector<std::string>& fields);

    int Level() const { return _level; }
    int Price() const { return _price; }
    int PartPrice() const { return _partPrice; }
    float Value() const { return _value; }

private:
    int _level = 0;
    int _price = 0;
    int _partPrice = 0;
    float _value = 0;
};

// One of a bike's four upgrades, such as its top speed, with its levels from 0 to 10.
class BikeUpgrade {
public:
    using UpgradeDelegate = Action<>;

    BikeUpgrade(BikeUpgradeType type, const std::string& data);

    BikeUpgradeType Type() const { return _type; }
    int CurrentLevel() const { return _currentLevel; }
    std::string GetCurrentLevel() const;
    float GetValue() const { return GetValueAt(_currentLevel); }  // what the bike rides with
    float GetValueAt(int level) const;
    float GetPowerAt(int level) const;  // what one feels of it: how fast, how short, how long
    bool HasMaxReached() const { return _currentLevel == _maxLevel - 1; }

    int GetNextLevelIndex() const { return HasMaxReached() ? _currentLevel : _currentLevel + 1; }
    const BikeUpgradeRecord& GetNextLevelRecord() const { return _levels.at(GetNextLevelIndex()); }
    const BikeUpgradeRecord& GetCurrentLevelRecord() const { return _levels.at(_currentLevel); }
    int GetNextLevelPriceInt() const { return GetNextLevelRecord().Price(); }
    std::string GetNextLevelPrice() const;
    int GetPrice() const { return GetCurrentLevelRecord().Price(); }
    bool DoesLevelHavePartRequirement() const { return GetCurrentLevelRecord().PartPrice() > 0; }
    int GetPartPrice() const { return _levels.at(_currentLevel + 1).PartPrice(); }  // of the next level

    void BuyUpgrade();
    void UpCurrentLevel();
    void SetCurrent(int index);  // from 1 to 10; anything else is ignored

    // An older measure of its power. The garage's bars show `GetPowerAt`.
    float RecalcBaseStat(float value) const;
    float RecalcUpgradeStat(float value) const;
    float GetCurrentStat() const { return _performaceStat; }
    float GetBase() const { return _basePerformance; }
    float GetMaxStat() const { return _maxPerformanceStat; }

    UpgradeDelegate Delegate;  // told of each purchase

private:
    float StatUpTo(int level) const;

    BikeUpgradeType _type;
    int _currentLevel = 0;
    int _maxLevel = 11;
    std::vector<BikeUpgradeRecord> _levels;
    float _basePerformance = 0;
    float _performaceStat = 0;
    float _maxPerformanceStat = 0;
};

// All upgrades of one bike. Their levels are kept in a file for each bike.
class BikeUpgrades : public Linkable {
public:
    explicit BikeUpgrades(int ID);

    int Id() const { return _id; }
    int TotalUpgrades() const { return GetUpgradeCount(); }
    float GetTopSpeed() const { return GetValue(0); }
    float GetAcceleration() const { return GetValue(1); }
    float GetBrakes() const { return GetValue(2); }
    float GetJumps() const { return GetValue(3); }

    BikeUpgrade* GetUpgrade(int index) const;
    int GetUpgradeCount() const { return BikeUpgradeTypeCount; }
    int GetCurrentLevel(int index) const;
    float GetMaxStat(int type) const;
    int GetJumpsLevel() const { return GetCurrentLevel(3); }
    int GetPerformance() const;
    std::string GetPerformaceText() const;
    float GetCurrentStats() const { return _performaceStat; }
    float GetMaxStats() const { return _maxPerformanceStat; }
    bool AllUpgradesMaxed() const;
    void RecalculateStat();
    void SetUpgradeLevel(int type, int level);  // from 1 to 10; anything else is ignored

    void Bought();
    void Save() const;
    void Load();
    static void ClearCache();  // of all bikes
    JsonNode GetJSON() const;
    void UpdateFromRestore(const JsonNode& node);
    void UpdateFromRestore(const BikeUpgrades& other);

private:
    void ReadUpgrades();
    float GetValue(int index) const;
    void SetLevels(const JsonNode& levels);
    std::string CacheFile() const;

    int _id;
    std::vector<std::unique_ptr<BikeUpgrade>> _upgrades;
    JsonNode _backup;
    float _performaceStat = 0;
    float _maxPerformanceStat = 0;
};
