#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/JsonNode.h"

enum class GiftBoxUsage { Pending, Used };

// Whether a gift box has been opened. Each has a small file of its own.
class GiftBoxUsageRecord {
public:
    using Records = std::map<std::string, std::shared_ptr<GiftBoxUsageRecord>>;

    explicit GiftBoxUsageRecord(std::string id) : Id(std::move(id)) {}

    static std::shared_ptr<GiftBoxUsageRecord> Load(const std::string& id);
    static const Records& LoadAll();
    static void ClearCache();  // all can be opened again
    static void RestoreFromBackup(const Records& records);
    static std::shared_ptr<GiftBoxUsageRecord> FromJsonNode(const std::string& id, const JsonNode& node);
    JsonNode ToJsonClass() const;

    void MarkUsed();
    void Save() const;
    void Load();

    std::string Id;
    GiftBoxUsage Usage = GiftBoxUsage::Pending;

private:
    static constexpr const char* KeyUsage = "Usage";
    static bool CheckDirectoryExists();  // false if it had to be made
    std::string CacheFile() const;

    static inline Records LoadedRecords;  // each known by its id
};
