#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/SingletonInstance.h"
#include "core/repositories/CrudCompositeRepository.h"
#include "core/serialization/ISerializer.h"

class BikeUpgrades;

// The figures of performance that the garage shows for a bike. They have nothing to do with how it rides.
struct ConstBikeVisualUpgradeData {
    int ID = 0;
    int StartingValue = 0;
    std::vector<int> Upgrades;  // what each level adds

    class Serializer : public qvt::core::serialization::universal::ISerializer<ConstBikeVisualUpgradeData> {
    public:
        static constexpr const char* KeyId = "Id";
        static constexpr const char* KeyStarting = "StartingValue";
        static constexpr const char* KeyUpgrade = "U";
        static constexpr int TotalUpgrades = 10;

        void Serialize(const ConstBikeVisualUpgradeData&,
                       qvt::core::serialization::universal::DocumentValue&) const override {}
        ConstBikeVisualUpgradeData Deserialize(
            const qvt::core::serialization::universal::DocumentValue& row) const override;
    };
};

class BikeVisualUpgradeData : public SingletonInstance<BikeVisualUpgradeData> {
public:
    BikeVisualUpgradeData();

    // "Performance: 140/560"; with `justMin`, as if nothing were upgraded.
    std::string Performance(const BikeUpgrades& bike, bool justMin) const;

private:
    qvt::core::repositories::CrudCompositeRepository<ConstBikeVisualUpgradeData> _records;
};
