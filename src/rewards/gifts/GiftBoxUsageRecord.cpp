/*
 * Keeps whether each gift box was used, in one JSON file per id, with the records in memory shared
 * through LoadedRecords. Load by id hands out the same record for the same id and rereads its file
 * on each call. MarkUsed and ClearCache change the record first and then write it.
 */
#include "rewards/gifts/GiftBoxUsageRecord.h"

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/storage/Files.h"

std::string GiftBoxUsageRecord::CacheFile() const {
    return DataManager::GiftBoxCacheFilePath() + Id + ".qelo";
}

bool GiftBoxUsageRecord::CheckDirectoryExists() {
    std::string folder = DataManager::GiftBoxCacheFilePath();
    if (Files::Exists(folder)) return true;
    Files::MakeFolder(folder);
    return false;
}

std::shared_ptr<GiftBoxUsageRecord> GiftBoxUsageRecord::Load(const std::string& id) {
    // A new id gets an empty pointer here, which the next line fills.
    auto& record = LoadedRecords[id];
    if (!record) record = std::make_shared<GiftBoxUsageRecord>(id);
    record->Load();
    return record;
}

const GiftBoxUsageRecord::Records& GiftBoxUsageRecord::LoadAll() {
    // A folder made just now has no files to read, so the records in memory are returned as they
    // are.
    if (!CheckDirectoryExists()) return LoadedRecords;
    // The id is the name up to the first dot: "box7.qelo" gives "box7". An id with a dot in it
    // would not survive this.
    for (const std::string& file : Files::List(DataManager::GiftBoxCacheFilePath()))
        if (std::string id = file.substr(0, file.find('.')); !id.empty()) Load(id);
    return LoadedRecords;
}

void GiftBoxUsageRecord::ClearCache() {
    if (!Files::Exists(DataManager::GiftBoxCacheFilePath())) return;
    // LoadAll comes first, so boxes known only by their files are reset too. Save doesn't touch
    // the map, which keeps this loop valid.
    for (const auto& [id, record] : LoadAll()) {
        record->Usage = GiftBoxUsage::Pending;
        record->Save();
    }
}

void GiftBoxUsageRecord::RestoreFromBackup(const Records& records) {
    for (const auto& [id, record] : records) {
        // The file is the go-between: Save writes the backup's state, then Load reads it into the
        // shared record, so those who hold that record see it.
        record->Save();
        Load(id);
    }
}

std::shared_ptr<GiftBoxUsageRecord> GiftBoxUsageRecord::FromJsonNode(const std::string& id,
                                                                     const JsonNode& node) {
    auto record = std::make_shared<GiftBoxUsageRecord>(id);
    record->Usage = static_cast<GiftBoxUsage>(node[KeyUsage].AsInt());
    return record;
}

JsonNode GiftBoxUsageRecord::ToJsonClass() const {
    JsonNode node = JsonNode::Object();
    node.Set(KeyUsage, static_cast<int>(Usage));
    return node;
}

void GiftBoxUsageRecord::MarkUsed() {
    Usage = GiftBoxUsage::Used;
    Save();
}

void GiftBoxUsageRecord::Save() const {
    if (!Id.empty()) RecordFile::Write(CacheFile(), ToJsonClass());
}

// A new or empty file keeps what the record says.
void GiftBoxUsageRecord::Load() {
    // A record without an id lives in memory only; Save skips it as well.
    if (Id.empty()) return;
    try {
        if (JsonNode node = RecordFile::Read(CacheFile())) {
            // Only the value is taken from the temporary record, so pointers to this one stay
            // valid.
            Usage = FromJsonNode(Id, node)->Usage;
        } else {
            Save();
        }
    } catch (const std::exception& error) {
        // After an error Usage stays as it was.
        Utils::LogError("A gift box can't be read: " + std::string(error.what()));
    }
}
