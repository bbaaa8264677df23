/*
 * Keeps how many upgrade parts the player owns, in one record for each pair of upgrade type and
 * bike. Init() reads the table and deals its rows out into lists by type; the number of loaded
 * bikes decides how many rows are used. Lookups hand out the stored records themselves, so
 * AddPart() and RemovePart() change what a later Save() writes, but don't save. The file holds
 * bare counts in list order, which ties it to the order of the table.
 */
#include "data/BikePartData.h"

#include <algorithm>
#include <stdexcept>

#include "core/Utils.h"
#include "core/resources/AtlasHelper.h"
#include "core/serialization/RecordKeys.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "data/RecordFile.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

BikePartData& BikePartManager::data() {
    static BikePartData data;
    return data;
}

// Fills this record and returns it, so there is no new object to own. Without a node it returns
// null and Count stays.
BikePartRecord* BikePartRecord::Deserialize(const JsonNode& node) {
    if (!node) return nullptr;
    Count = node["Count"].AsInt();
    return this;
}

// --- The table ---

void BikePartData::Init() {
    GetFreshBikePartsFromCsv();
    InitUpgradeParts();
}

void BikePartData::GetFreshBikePartsFromCsv() {
    _definedBikeParts.clear();
    // A Windows line end becomes two breaks; the empty line between them goes with the other blank
    // ones, so rows can be counted from 2.
    std::vector<std::string> lines = Split(ReplaceAll(Resources::Text(DefinedPath), "\r", "\n"), "\n");
    std::erase(lines, "");
    if (lines.empty()) throw std::runtime_error("the table of the parts is missing");
    auto columns = std::ranges::count_if(Split(lines[0], "|"),
                                         [](const std::string& name) { return !Trim(name).empty(); });
    for (std::size_t i = 2; i < lines.size(); ++i) {
        std::vector<std::string> fields = Split(lines[i], "|");
        if (static_cast<std::ptrdiff_t>(fields.size()) < columns || fields.size() < 3) continue;
        BikePart part;
        part.UpgradeType = static_cast<BikeUpgradeType>(Utils::ParseInt(fields[0], 0));
        part.BikeId = Utils::ParseInt(fields[1], 0);
        // Any other text leaves the transparent default.
        if (Color::IsHex(fields[2])) part.PartColor = Color::Hex(fields[2]);
        _definedBikeParts.push_back(part);
    }
}

void BikePartData::InitUpgradeParts() {
    // The 1 is for the parts that fit any bike: 4 types and 10 bikes would need 4 * 11 = 44 rows.
    // Further rows aren't used.
    auto count = static_cast<std::size_t>(BikeUpgradeTypeCount * (1 + BikeLineupManager::LengthOfBikes()));
    if (_definedBikeParts.size() < count)
        throw std::runtime_error("the table of the parts lacks some of the bikes' parts");
    _upgradeParts.clear();
    _upgradeSprites.clear();
    for (int type = 0; type < BikeUpgradeTypeCount; ++type) {
        _upgradeParts[type];
        _upgradeSprites.push_back(AtlasHelper::GetSprite("visuals/Sprites/GUI_sprites/UpgradeIcons",
                                                         EnumNames<BikeUpgradeType>[type]));
    }
    for (std::size_t i = 0; i < count; ++i) {
        auto record = std::make_shared<BikePartRecord>();
        record->Part = _definedBikeParts[i];
        // The row's place picks the list, not its UpgradeType, so the table must go through the
        // types in turn: with 4 types, row 6 goes to list 2.
        _upgradeParts[static_cast<int>(i) % BikeUpgradeTypeCount].push_back(std::move(record));
    }
}

// --- Adding and spending ---

static std::string Describe(int type, int bikeId) {
    // Failed lookups bring types that may have no name, so the range is checked first.
    bool isKnown = type >= 0 && type < BikeUpgradeTypeCount;
    return ToText(bikeId) + " / " + (isKnown ? std::string(EnumNames<BikeUpgradeType>[type]) : ToText(type));
}

bool BikePartData::AddPart(int type, int bikeId, int count) {
    auto record = GetPartRecord(type, bikeId);
    if (!record) {
        Log::Error("Can't add part - incorrect bikeId : " + Describe(type, bikeId));
        return false;
    }
    record->Count += count;
    return true;
}

bool BikePartData::RemovePart(int type, int bikeId, int count) {
    auto record = GetPartRecord(type, bikeId);
    if (!record) {
        Log::Error("Can't remove part - incorrect bikeId : " + Describe(type, bikeId));
        return false;
    }
    // All or nothing: with 2 owned and 3 asked for, 2 remain.
    if (record->Count < count) {
        Log::Error("Can't remove part - trying to remove more parts than owned : " + ToText(record->Count) +
                   " / " + ToText(count) + " / " + std::string(EnumNames<BikeUpgradeType>[type]) + " / " +
                   ToText(bikeId));
        return false;
    }
    record->Count -= count;
    return true;
}

// --- Looking them up ---

const BikePartData::Records* BikePartData::GetAllPartRecordsOfUpgradeType(int type) const {
    // The result points into the map and holds only until InitUpgradeParts() clears it.
    auto found = _upgradeParts.find(type);
    return found == _upgradeParts.end() ? nullptr : &found->second;
}

// Needs the exact bike: a search for bike 3 doesn't fall back on bike 0.
std::shared_ptr<BikePartRecord> BikePartData::GetPartRecord(int type, int bike) const {
    if (const Records* records = GetAllPartRecordsOfUpgradeType(type))
        for (const auto& record : *records)
            if (record->Part.BikeId == bike) return record;
    return nullptr;
}

BikePartData::Records BikePartData::GetAllPartRecords(int bikeId) const {
    Records records;
    for (const auto& [type, all] : _upgradeParts)
        if (auto record = GetPartRecord(type, bikeId)) records.push_back(std::move(record));
    return records;
}

Ref<Sprite> BikePartData::GetPartSprite(int type) const {
    if (type >= 0 && type < static_cast<int>(_upgradeSprites.size()))
        return _upgradeSprites[static_cast<std::size_t>(type)];
    Log::Error("there is no picture for parts of type " + ToText(type));
    return {};
}

// The type must be in range, as it isn't checked here.
std::string BikePartData::GetPartTypeDisplayName(int type) {
    return Translated(std::string(EnumNames<BikeUpgradeType>[type]));
}

std::string BikePartData::GetPartBikeDisplayName(int bikeId) {
    if (bikeId == 0) return Translated("Universal");
    auto bike = BikeLineupManager::data().GetBikeByID(bikeId);
    return bike->BikeGarageRecord ? bike->BikeGarageRecord->DisplayName : "";
}

// --- The file ---

std::string BikePartData::CacheFile() { return DataManager::BikePartFilePath() + "BikeParts.qelo"; }

void BikePartData::Save() {
    JsonNode node = JsonNode::Object();
    // A type's counts become one text such as "3,0,1", in the order of its records.
    for (const auto& [type, records] : _upgradeParts) {
        std::vector<std::string> counts;
        for (const auto& record : records) counts.push_back(ToText(record->Count));
        node.Set(ToText(type), Join(counts, ","));
    }
    RecordFile::Write(CacheFile(), node);
}

void BikePartData::Load() {
    JsonNode node = RecordFile::Read(CacheFile());
    if (!node) return Save();
    int member = 0;
    for (auto& [type, records] : _upgradeParts) {
        // Lists are read by position and not by key, in the ascending order of types that Save()
        // uses.
        std::vector<std::string> counts = Split(node[member++].AsText(), ",");
        // Records beyond the kept counts stay as they are, and counts beyond the records are
        // ignored. A kept -3 becomes 0.
        for (std::size_t i = 0; i < std::min(counts.size(), records.size()); ++i)
            records[i]->Count = std::clamp(Utils::ParseInt(counts[i], 0), 0, RecordKeys::MostOwned);
    }
}

void BikePartData::ClearCache() {
    // Fresh records set the counts to 0 without reading the table again.
    InitUpgradeParts();
    // Must be asked before the deletion, which would make the answer no.
    bool isThere = Files::Exists(DataManager::BikePartFilePath());
    Files::DeleteFolder(DataManager::BikePartFilePath());
    if (Files::Exists(DataManager::BikePartFilePath()))
        throw std::runtime_error("Couldn't clear Bike Parts cache");
    Log::Info(isThere ? "the kept parts are deleted" : "there were no kept parts");
}
