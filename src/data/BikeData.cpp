/*
 * Reads the bikes from a text table into shared records and answers which one is chosen, lent,
 * locked or ridden. Until LoadBikes() has run, the list is empty and lookups by index or ID give
 * blank records. An ID is turned into a position first, and the position is checked against the
 * list. Load() then adds what was kept of each bike. Another LoadBikes() makes new records, so
 * pointers taken earlier no longer belong to the list.
 */
#include "data/BikeData.h"

#include <algorithm>
#include <stdexcept>

#include "core/Utils.h"
#include "core/persistance/Settings.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

BikeData& BikeLineupManager::data() {
    static BikeData data;
    return data;
}

Ref<Sprite> BikeLineupManager::GetIcon(int id) {
    auto bike = data().GetBikeByID(id);
    return bike->BikeGarageRecord ? bike->BikeGarageRecord->GetIconSprite(bike) : Ref<Sprite>();
}

// --- The table ---

void BikeData::LoadBikes() {
    std::vector<std::string> lines = Split(Resources::Text("Bikes/bikes"), "\n");
    if (lines.size() < 3) throw std::runtime_error("the bikes table is missing");
    // Columns are found by name, so they may stand in any order; a nameless one still counts for
    // the places after it. A repeated name throws before the old bikes are dropped.
    _csvHeader.clear();
    std::vector<std::string> names = Split(lines[0], "|");
    for (std::size_t i = 0; i < names.size(); ++i)
        if (!Trim(names[i]).empty() && !_csvHeader.emplace(Trim(names[i]), i).second)
            throw std::runtime_error("the bikes table has two columns \"" + names[i] + "\"");

    _bikes.clear();
    // Of 6 pieces only 2, 3 and 4 are read: the first two and the last are left out. A row with
    // fewer cells than named columns is skipped.
    for (std::size_t i = 2; i + 1 < lines.size(); ++i) {
        std::vector<std::string> cells = Split(lines[i], "|");
        if (cells.size() >= _csvHeader.size()) _bikes.push_back(ReadBike(cells));
    }
    // ReadBike() needs this map, so it works only during the loop above.
    _csvHeader.clear();
    // The choice outlives the records of an earlier reading.
    if (_selectedBike)
        _selectedBike =
            GetBikePosByID(_selectedBike->ID()) < Length() ? GetBikeByID(_selectedBike->ID()) : nullptr;
}

// A column missing from the header throws, even a perk's; only its cell may be empty.
std::shared_ptr<BikeRecord> BikeData::ReadBike(const std::vector<std::string>& cells) const {
    auto text = [&](const char* column) {
        auto found = _csvHeader.find(column);
        if (found == _csvHeader.end())
            throw std::runtime_error("the bikes table has no column \"" + std::string(column) + "\"");
        return Trim(cells[found->second]);
    };
    auto number = [&](const char* column) { return Utils::ParseInt(text(column), 0); };

    auto garage = std::make_shared<BikeGarageRecord>();
    garage->DisplayName = Translated("UI:Riders:" + text("DisplayName"));
    garage->Description = Translated(text("Description"));
    garage->Icon = text("Icon");
    garage->GarageImage = text("GarageImage");
    auto prefab = std::make_shared<BikePrefabRecord>();
    prefab->BikePrefabName = text("BikePrefabName");
    auto bike = std::make_shared<BikeRecord>();
    bike->CreateBikeRecord(number("ID"), garage, prefab, number("Locked") == 1, number("Price"),
                           number("Ads"));

    // An empty cell leaves the perk as it is.
    auto readInt = [&](const char* column, int& perk) {
        if (!text(column).empty()) perk = number(column);
    };
    // A filled cell decides both ways: 1 turns the perk on, another number turns it off.
    auto readFlag = [&](const char* column, bool& perk) {
        if (!text(column).empty()) perk = number(column) == 1;
    };
    // Casts to whatever type the perk has. A filled cell that is no number gives 0, not the
    // default.
    auto readDecimal = [&](const char* column, auto& perk) {
        if (!text(column).empty())
            perk =
                static_cast<std::remove_reference_t<decltype(perk)>>(ParseDouble(text(column)).value_or(0));
    };
    BikeFeatures& features = *bike->Features;
    readDecimal("MPWinBonus", features._mpWinBonus);
    readFlag("Magnet", features._magnetTrigger);
    readInt("CoinsForFlips", features._coinsForFlips);
    readDecimal("CoinsInBonus", features._coinsInBonus);
    readFlag("ExtraSpin", features._unlocksBonusSpin);
    readDecimal("CoinsInMP", features._coinsInMp);
    readDecimal("CoinsInSP", features._coinsInSp);
    readInt("MPRestarts", features._mpRestarts);
    readFlag("Invicibility", features._invicibility);
    readDecimal("Rotation", features._rotationMultiplier);
    return bike;
}

// --- Finding bikes ---

std::shared_ptr<BikeRecord> BikeData::GetBike(int index) const {
    // The blank record is new at each call and kept nowhere, so changes to it are lost.
    return IndexWithinRange(index) ? _bikes[static_cast<std::size_t>(index)] : std::make_shared<BikeRecord>();
}

// An unknown ID gives Length(), one past the last index: 5 with 5 bikes. GetBike() and
// SetSelected() turn that down by their range check.
int BikeData::GetBikePosByID(int ID) const {
    auto found = std::ranges::find(_bikes, ID, [](const auto& bike) { return bike->ID(); });
    return static_cast<int>(found - _bikes.begin());
}

std::shared_ptr<BikeRecord> BikeData::GetBikeByID(int ID) const { return GetBike(GetBikePosByID(ID)); }

bool BikeData::GetBikeByID(int ID, std::shared_ptr<BikeRecord>& bike) const {
    bool isThere = GetBikePosByID(ID) < Length();
    bike = isThere ? GetBikeByID(ID) : nullptr;
    return isThere;
}

// Compares pointers, not IDs. Null or an unknown record gives 0, which agrees with GetSelected()
// falling back on the first bike.
int BikeData::GetBikeIndex(const std::shared_ptr<BikeRecord>& bike) const {
    auto found = std::ranges::find(_bikes, bike);
    return found == _bikes.end() ? 0 : static_cast<int>(found - _bikes.begin());
}

// --- The choice ---

std::shared_ptr<BikeRecord> BikeData::GetSelected() const {
    if (_bikes.empty()) return nullptr;
    return _selectedBike ? _selectedBike : _bikes.front();
}

void BikeData::SetSelected(int index) {
    if (IndexWithinRange(index)) _selectedBike = GetBike(index);
}

void BikeData::SetSelectedByID(int ID) { SetSelected(GetBikePosByID(ID)); }

// The bike must not be null. An earlier loan ends first, or that bike would stay marked for one
// use with nothing pointing to it here.
void BikeData::Lend(std::shared_ptr<BikeRecord> bike) {
    TakeBack();
    _lentBike = std::move(bike);
    _lentBike->UseJustOnce();
}

void BikeData::TakeBack() {
    auto lent = std::exchange(_lentBike, nullptr);
    if (lent && lent->IsJustOnce()) lent->used = BikeUsage::NONE;  // else it was earned meanwhile
}

// A race opens the bike that it is ridden with, and a damaged file may name a locked one as the player's own.
std::shared_ptr<BikeRecord> BikeData::GetForRace() const {
    if (_lentBike) return _lentBike;
    auto selected = GetSelected();
    if (!selected || !selected->IsLocked()) return selected;
    // The first open bike stands in for a locked choice; if all are locked, the choice is given
    // all the same.
    auto found = std::ranges::find_if(_bikes, [](const auto& bike) { return !bike->IsLocked(); });
    return found == _bikes.end() ? selected : *found;
}

// Null means nothing to suggest: no choice made, no level, no preference, or it is the race bike
// already.
std::shared_ptr<BikeRecord> BikeData::GetPreferedBikeByLevel() const {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (!_selectedBike || !level || level->PreferredBikeID < 1 ||
        level->PreferredBikeID == GetForRace()->ID())
        return nullptr;
    // The ID serves as a place counted from 1, so 3 gives index 2. This fits only while the table
    // lists the IDs 1, 2, 3 and so on in order.
    return GetBike(level->PreferredBikeID - 1);
}

// --- Locks ---

std::shared_ptr<BikeRecord> BikeData::GetJustUnlockedBike() const {
    auto found = std::ranges::find_if(_bikes, [](const auto& bike) { return bike->IsJustUnlocked(); });
    return found == _bikes.end() ? nullptr : *found;
}

// The answers are dropped, so the calls matter only for what IsLocked() may change in a bike.
void BikeData::CheckIfBikeJustUnlocked() const {
    for (const auto& bike : _bikes) bike->IsLocked();
}

bool BikeData::CheckIfAllUnlocked() const {
    return std::ranges::none_of(_bikes, [](const auto& bike) { return bike->IsLocked(); });
}

// Const, since the shared record changes and not the list. A bad index changes a blank record that
// is then dropped.
void BikeData::ChangeBikeLock(bool value, int index) const {
    GetBike(index)->setLock(value, BikeUnlockReason::Cash);
}
void BikeData::ChangeBikeLockDev(bool value, int index) const {
    GetBike(index)->setLock(value, BikeUnlockReason::None);
}
void BikeData::UnlockAll() const {
    for (int i = 0; i < Length(); ++i) ChangeBikeLockDev(false, i);
}
void BikeData::ChangeBikeLockToUsed(int index) const { GetBike(index)->JustUsed(BikeUnlockReason::Coins); }

// --- Looks ---

std::shared_ptr<BikeGarageRecord> BikeData::GetGarageRecord(int index) const {
    return IndexWithinRange(index) ? GetBike(index)->BikeGarageRecord : std::make_shared<BikeGarageRecord>();
}

std::shared_ptr<BikeLocationRecord> BikeData::GetLocationRecord(int index) const {
    return IndexWithinRange(index) ? GetBike(index)->BikeLocationRecord
                                   : std::make_shared<BikeLocationRecord>();
}

Ref<Sprite> BikeData::GetBikeImageByID(int ID) const {
    auto bike = GetBikeByID(ID);
    return bike->BikeGarageRecord ? bike->BikeGarageRecord->GetGarageImageSprite() : Ref<Sprite>();
}

void BikeLocationDataContainer::Describe(Fields& fields) { fields("Records", Records); }

// Gives a copy, so the caller's changes don't reach the stored records; an unknown bike gets the
// defaults.
std::shared_ptr<BikeLocationRecord> BikeLocationData::GetRecord(int bikeId) const {
    auto found = std::ranges::find(_records, bikeId, &BikeLocationRecord::BikeId);
    return std::make_shared<BikeLocationRecord>(found == _records.end() ? BikeLocationRecord() : *found);
}

const BikeLocationData& BikeLocationService::Instance() {
    // Read at the first call and not deleted, so it outlives other statics at exit.
    static const BikeLocationData* const instance = [] {
        BikeLocationDataContainer container;
        qvt::core::persistance::LoadSettings("Data/BikeLocationData", container);
        return new BikeLocationData(container);
    }();
    return *instance;
}

// --- What the player has made of them ---

// A damaged file of one bike leaves the others alone.
static void Try(BikeRecord& bike, void (*act)(BikeRecord&)) {
    try {
        act(bike);
    } catch (const std::exception& error) {
        Utils::LogError("what is kept of the bike " + ToText(bike.ID()) + " can't be used: " + error.what());
    }
}

// A bike in AdBikeWatched is saved in place of the chosen one, and the exchange clears it so that
// this happens once.
void BikeData::Save() {
    auto bike =
        PlayerState::AdBikeWatched ? std::exchange(PlayerState::AdBikeWatched, nullptr) : _selectedBike;
    if (bike) Try(*bike, [](BikeRecord& record) { record.Save(); });
}

void BikeData::Load() {
    for (const auto& bike : _bikes) Try(*bike, [](BikeRecord& record) { record.Load(); });
}

// The old records must clear what they kept before LoadBikes() replaces them.
void BikeData::ClearCache() {
    for (const auto& bike : _bikes) Try(*bike, [](BikeRecord& record) { record.ClearCache(); });
    LoadBikes();
}

void BikeData::RestoreFromBackup(const Records& bikes) {
    for (const auto& backup : bikes) {
        // Otherwise an unknown bike would be restored into a blank record, and that one saved.
        if (GetBikePosByID(backup->ID()) == Length()) continue;
        auto bike = GetBikeByID(backup->ID());
        bike->UpdateFromRestore(*backup);
        bike->Save();
    }
}
