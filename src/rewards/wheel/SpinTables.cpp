/*
 * Turns rows of a document into the records of the prize wheel and, for two of them, writes the
 * records back. All reading of numbers goes through one helper, so a value that can't be had as an
 * integer becomes 0. Writing and reading must agree on the keys, or a field comes back as 0.
 */
#include "rewards/wheel/SpinTables.h"

#include <nlohmann/json.hpp>

#include "core/extensions/DateTimeExtensions.h"
#include "core/serialization/JsonDataExtensions.h"

using namespace qvt::core::serialization::universal;
using qvt::core::extensions::DateTimeExtensions::FromUnixTimestamp;
using qvt::core::extensions::DateTimeExtensions::ToUnixTimestamp;

// The reward and index fields also start at 0, so a row without a usable number leaves them as
// they are in a new record. A caller can't tell such a gap from a stored 0.
static int Number(const DocumentValue& row, const char* key) {
    return JsonDataExtensions::TryInt(JsonDataExtensions::GetByKey(row, key), 0);
}

DailySpinSequence DailySpinSequence::Serializer::Deserialize(const DocumentValue& row) const {
    DailySpinSequence record;
    record.ID = Number(row, KeyId);
    record.RegularRewardId = Number(row, KeyRegularSequence);
    record.PremiumRewardId = Number(row, KeyPremiumSequence);
    return record;
}

void DailySpinNoSeenRewards::Serializer::Serialize(const DailySpinNoSeenRewards& value,
                                                   DocumentValue& row) const {
    row[KeyId] = value.ID;
    row[KeyTimeNotSeenHours] = value.TimeNotSeenHours;
    row[KeyRewardIndex] = value.RewardIndex;
}

DailySpinNoSeenRewards DailySpinNoSeenRewards::Serializer::Deserialize(const DocumentValue& row) const {
    DailySpinNoSeenRewards record;
    record.ID = Number(row, KeyId);
    record.TimeNotSeenHours = Number(row, KeyTimeNotSeenHours);
    record.RewardIndex = Number(row, KeyRewardIndex);
    return record;
}

void WheelOfFortuneResult::Serializer::Serialize(const WheelOfFortuneResult& value,
                                                 DocumentValue& row) const {
    row["ID"] = value.ID;
    row["CheapIndex"] = value.CheapIndex;
    row["BuyerIndex"] = value.BuyerIndex;
}

WheelOfFortuneResult WheelOfFortuneResult::Serializer::Deserialize(const DocumentValue& row) const {
    WheelOfFortuneResult record;
    record.ID = Number(row, "ID");
    record.CheapIndex = Number(row, "CheapIndex");
    record.BuyerIndex = Number(row, "BuyerIndex");
    return record;
}

DateTime WheelOfFortuneSpinInfo::SpinTime() const { return FromUnixTimestamp(SpinTimestamp); }

// Only SpinTimestamp is kept, in whole seconds; SpinTime works the DateTime out again on each
// call, so the two can't drift apart.
void WheelOfFortuneSpinInfo::SetSpinTime(const DateTime& time) { SpinTimestamp = ToUnixTimestamp(time); }
