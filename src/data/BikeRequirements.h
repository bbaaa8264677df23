/*
 * Describes the goals that unlock bikes: the service holds one table, the table finds a bike's
 * record, and the record asks its goals whether they are done.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/AchievementData.h"
#include "engine/base/Ref.h"

class Fields;

// A goal that unlocks a bike, such as 50 stars.
class BikeRequirementInfo : public IAchievementDataCallback, public Linkable {
public:
    void Describe(Fields& fields);

    void SetUp();
    void Incremented(AchievementType type) override;
    bool CheckIfCompleted();
    // A stored true is returned without measuring again, while an unmet goal is measured anew at
    // each call.
    bool IsDone() { return _isDone || CheckIfCompleted(); }
    std::string GetStatusInfo();  // with signs of the text's sprites
    std::string GetShortInfo();   // 12/50

    AchievementType Type = AchievementType::UpgradesMade;
    long long Amount = 0;

private:
    void RunAsyncCheck();

    bool _isDone = false;
};

struct BikeRequirementRecord {
    int BikeId = 0;
    std::vector<std::shared_ptr<BikeRequirementInfo>> Requirements;

    void SetUp();
    bool HasRequirements() const { return !Requirements.empty(); }
    // True for an empty list as well, hence HasRequirements().
    bool IsAllDone();
};

class BikeRequirementData {
public:
    BikeRequirementData();
    std::shared_ptr<BikeRequirementRecord> GetRecord(int bikeId) const;

private:
    std::vector<std::shared_ptr<BikeRequirementRecord>> _records;
};

class BikeRequirementService {
public:
    static const BikeRequirementData& Instance();
};
