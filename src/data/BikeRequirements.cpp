/*
 * Loads the goals that unlock bikes and tracks whether they are met. SetUp makes a goal listen to
 * the achievement counters, and a change of its type starts a check. The check stores its result
 * in _isDone and ends the listening once the goal is met. The table exists once, so those who ask
 * for a listed bike's goals share the same objects.
 */
#include "data/BikeRequirements.h"

#include <algorithm>

#include "core/StartupState.h"
#include "core/extensions/TextExtensions.h"
#include "core/persistance/Settings.h"
#include "data/Localization.h"
#include "data/OnlineProfile.h"
#include "engine/base/Text.h"

// --- The table ---

namespace {

struct RequirementRow {
    int BikeId = 0;
    std::vector<BikeRequirementInfo> Requirements;

    void Describe(Fields& fields) {
        fields("BikeId", BikeId);
        fields("Requirements", Requirements);
    }
};

struct BikeRequirementsDataContainer {
    std::vector<RequirementRow> Records;

    void Describe(Fields& fields) { fields("Records", Records); }
};

}  // namespace

BikeRequirementData::BikeRequirementData() {
    BikeRequirementsDataContainer container;
    qvt::core::persistance::LoadSettings("Data/BikeRequirementData", container);
    // Goals are copied into objects of their own, since SetUp registers their address and they
    // must not move afterwards.
    for (const RequirementRow& row : container.Records) {
        auto record = std::make_shared<BikeRequirementRecord>();
        record->BikeId = row.BikeId;
        for (const BikeRequirementInfo& info : row.Requirements)
            record->Requirements.push_back(std::make_shared<BikeRequirementInfo>(info));
        _records.push_back(std::move(record));
    }
}

// Without any table this gives a record with no goals, but for a bike missing from a loaded table
// it gives null. Callers must cope with both.
std::shared_ptr<BikeRequirementRecord> BikeRequirementData::GetRecord(int bikeId) const {
    if (_records.empty()) return std::make_shared<BikeRequirementRecord>();
    auto found = std::ranges::find(_records, bikeId, [](const auto& record) { return record->BikeId; });
    return found == _records.end() ? nullptr : *found;
}

const BikeRequirementData& BikeRequirementService::Instance() {
    // Created at the first call and not deleted, so goals that are registered as listeners aren't
    // destroyed with it at exit.
    static const BikeRequirementData* const instance = new BikeRequirementData;
    return *instance;
}

void BikeRequirementRecord::SetUp() {
    for (const auto& requirement : Requirements) requirement->SetUp();
}

bool BikeRequirementRecord::IsAllDone() {
    return std::ranges::all_of(Requirements, [](const auto& requirement) { return requirement->IsDone(); });
}

// --- One goal ---

void BikeRequirementInfo::Describe(Fields& fields) {
    fields("Type", Type);
    fields("Amount", Amount);
}

void BikeRequirementInfo::SetUp() {
    // Listening starts before the check, because the check ends it for a goal already met. The
    // other way round, a finished goal would stay registered.
    AchievementData::Instance().AddListener(this);
    RunAsyncCheck();
}

void BikeRequirementInfo::Incremented(AchievementType type) {
    if (type == Type && !_isDone) RunAsyncCheck();
}

static Routine CheckSoon(Ref<BikeRequirementInfo> requirement) {
    if (requirement) requirement->CheckIfCompleted();
    co_await NextFrame();
}

void BikeRequirementInfo::RunAsyncCheck() {
    // With a runner for routines the result may come after this returns; without one it is there
    // at once.
    if (StartupState::MB) {
        StartupState::MB->StartRoutine(CheckSoon(this));
    } else {
        CheckIfCompleted();
    }
}

bool BikeRequirementInfo::CheckIfCompleted() {
    // Cups come from the online profile, other amounts from the counters. Reaching the amount
    // exactly is enough.
    _isDone = Type == AchievementType::TrophiesEarned
                  ? OnlineProfile::Cups() >= Amount
                  : AchievementData::Instance().CurrentAmount(Type) >= static_cast<double>(Amount);
    if (_isDone) AchievementData::Instance().RemoveListener(this);
    return _isDone;
}

std::string BikeRequirementInfo::GetStatusInfo() {
    if (!_isDone) RunAsyncCheck();
    std::string text = "<size=160%>" + Translated("UI:Collect") + " " +
                       qvt::core::extensions::NumberExtensions::PrettyString(Amount, 1000);
    if (Type == AchievementType::StarsCollected) text += "<size=200%><sprite name=\"STAR\">";
    if (Type == AchievementType::TrophiesEarned) text += "<size=200%><sprite name=\"CUPS\">";
    return text;
}

std::string BikeRequirementInfo::GetShortInfo() {
    if (!_isDone) RunAsyncCheck();
    return ToText(RoundEven(AchievementData::Instance().CurrentAmount(Type), 2)) + "/" + ToText(Amount);
}
