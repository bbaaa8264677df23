#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/BikePartRandomizer.h"
#include "data/BikeUpgradeType.h"
#include "engine/base/Color.h"
#include "engine/base/JsonNode.h"
#include "engine/render/Sprite.h"

// A part that upgrades are paid with.
struct BikePart {
    BikeUpgradeType UpgradeType = BikeUpgradeType::TOP_SPEED;
    int BikeId = 0;  // 0: it fits every bike
    Color PartColor{0, 0, 0, 0};
};

class BikePartRecord {
public:
    BikePartRecord* Deserialize(const JsonNode& node);

    int Count = 0;  // how many the player owns
    BikePart Part;
};

// The player's parts.
class BikePartData {
public:
    using Records = std::vector<std::shared_ptr<BikePartRecord>>;
    static constexpr const char* DefinedPath = "bikeparts";

    void Init();  // the bikes must be there already
    bool AddPart(int type, int bikeId, int count);
    bool RemovePart(int type, int bikeId, int count);

    std::shared_ptr<BikePartRecord> GetPartRecord(int type, int bike) const;  // or none
    const Records* GetAllPartRecordsOfUpgradeType(int type) const;
    Records GetAllPartRecords(int bikeId) const;
    int GetDefinedPartCount() const { return static_cast<int>(_definedBikeParts.size()); }
    Ref<Sprite> GetPartSprite(int type) const;
    static std::string GetPartTypeDisplayName(int type);
    static std::string GetPartBikeDisplayName(int bikeId);

    void Save();
    void Load();
    void ClearCache();

private:
    void GetFreshBikePartsFromCsv();
    void InitUpgradeParts();
    static std::string CacheFile();

    std::vector<BikePart> _definedBikeParts;
    std::map<int, Records> _upgradeParts;  // by type, each in the order of the table
    std::vector<Ref<Sprite>> _upgradeSprites;
};

class BikePartManager {
public:
    static BikePartData& data();
};
