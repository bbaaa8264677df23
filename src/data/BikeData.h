#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/BikeRecord.h"

// Every bike with its rider, which of them is the player's own choice, and which is lent to him.
class BikeData {
public:
    using Records = std::vector<std::shared_ptr<BikeRecord>>;
    static constexpr const char* DefaultBikePrefabName = "Regular_quarn";

    void LoadBikes();  // throws at a mistake in the table
    int Length() const { return static_cast<int>(_bikes.size()); }

    // --- Finding bikes; where there is none they give one with ID -1 ---
    std::shared_ptr<BikeRecord> GetBike(int index) const;
    const Records& GetBikeArray() const { return _bikes; }
    std::shared_ptr<BikeRecord> GetBikeByID(int ID) const;
    bool GetBikeByID(int ID, std::shared_ptr<BikeRecord>& bike) const;
    int GetBikePosByID(int ID) const;
    int GetBikeIndex(const std::shared_ptr<BikeRecord>& bike) const;
    bool IndexWithinRange(int index) const { return index >= 0 && index < Length(); }

    // --- The choice; looking at a bike in the garage changes nothing here ---
    std::shared_ptr<BikeRecord> GetSelected() const;  // the player's own, also while another is lent to him
    int GetSelectedIndex() const { return GetBikeIndex(_selectedBike); }
    void SetSelected(int index);
    void SetSelectedByBike(std::shared_ptr<BikeRecord> bike) { _selectedBike = std::move(bike); }
    void SetSelectedByID(int ID);
    void Lend(std::shared_ptr<BikeRecord> bike);                 // a locked one, for the next race
    void TakeBack();                                             // when that is over, or didn't begin
    std::shared_ptr<BikeRecord> GetForRace() const;              // the lent one, else the player's own
    std::shared_ptr<BikeRecord> GetPreferedBikeByLevel() const;  // none if the level likes the player's

    // --- Locks ---
    std::shared_ptr<BikeRecord> GetJustUnlockedBike() const;
    void CheckIfBikeJustUnlocked() const;
    bool CheckIfAllUnlocked() const;
    bool IsBikeLocked(int index) const { return GetBike(index)->IsLocked(); }
    void ChangeBikeLock(bool value, int index) const;
    void ChangeBikeLockDev(bool value, int index) const;
    void ChangeBikeLockToUsed(int index) const;
    void UnlockAll() const;  // for developers

    // --- Looks ---
    std::shared_ptr<BikeGarageRecord> GetGarageRecord(int index) const;
    std::shared_ptr<BikeLocationRecord> GetLocationRecord(int index) const;
    Ref<Sprite> GetBikeImageByID(int ID) const;

    // --- What the player has made of them ---
    void Save();  // the bike that was last changed
    void Load();
    void ClearCache();
    void RestoreFromBackup(const Records& bikes);

private:
    std::shared_ptr<BikeRecord> ReadBike(const std::vector<std::string>& cells) const;

    Records _bikes;
    std::shared_ptr<BikeRecord> _selectedBike;
    std::shared_ptr<BikeRecord> _lentBike;
    std::map<std::string, std::size_t> _csvHeader;
};

class BikeLineupManager {
public:
    static BikeData& data();
    static bool IsLocked(int id) { return data().GetBikeByID(id)->IsLocked(); }
    static Ref<Sprite> GetIcon(int id);
    static int LengthOfBikes() { return data().Length(); }
    static bool IsEqualToSelected(int index) { return data().GetBike(index) == data().GetSelected(); }
};

struct BikeLocationDataContainer {
    std::vector<BikeLocationRecord> Records;

    void Describe(Fields& fields);
};

class BikeLocationData {
public:
    explicit BikeLocationData(const BikeLocationDataContainer& container) : _records(container.Records) {}
    std::shared_ptr<BikeLocationRecord> GetRecord(int bikeId) const;

private:
    std::vector<BikeLocationRecord> _records;
};

class BikeLocationService {
public:
    static const BikeLocationData& Instance();
};
