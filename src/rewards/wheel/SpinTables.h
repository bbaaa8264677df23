/*
 * Holds plain records for the prize wheel, three of them with a nested serializer that carries
 * them between document rows and fields. The settings and the spin info have no serializer here;
 * they keep their numbers and derive small answers from them, such as the angle of a sector.
 */
#pragma once

#include <vector>

#include "core/IHaveID.h"
#include "core/serialization/ISerializer.h"
#include "engine/base/DateTime.h"

// The tables of the prize wheel, and the records of its older form. No rule asks for them today.

struct DailySpinSequence : qvt::core::IHaveID {
    // Rows are looked up by these texts. If one is changed, rows that were stored under the old
    // text no longer fill the field, and it reads as 0.
    static constexpr const char* KeyId = "ID";
    static constexpr const char* KeyRegularSequence = "RegularRewardId";
    static constexpr const char* KeyPremiumSequence = "PremiumRewardId";

    int RegularRewardId = 0;
    int PremiumRewardId = 0;

    struct Serializer : qvt::core::serialization::universal::ISerializer<DailySpinSequence> {
        // Writes nothing, so the row that is passed in stays as it was. Records of this type go
        // one way, from the row into the game.
        void Serialize(const DailySpinSequence&,
                       qvt::core::serialization::universal::DocumentValue&) const override {}
        DailySpinSequence Deserialize(
            const qvt::core::serialization::universal::DocumentValue& row) const override;
    };
};

// What somebody finds who hasn't looked at the wheel for so long.
struct DailySpinNoSeenRewards : qvt::core::IHaveID {
    static constexpr const char* KeyId = "ID";
    static constexpr const char* KeyTimeNotSeenHours = "TimeNotSeenHours";
    static constexpr const char* KeyRewardIndex = "RewardIndex";

    int TimeNotSeenHours = 0;
    int RewardIndex = 0;

    struct Serializer : qvt::core::serialization::universal::ISerializer<DailySpinNoSeenRewards> {
        void Serialize(const DailySpinNoSeenRewards& value,
                       qvt::core::serialization::universal::DocumentValue& row) const override;
        DailySpinNoSeenRewards Deserialize(
            const qvt::core::serialization::universal::DocumentValue& row) const override;
    };
};

struct WheelOfFortuneResult : qvt::core::IHaveID {
    int CheapIndex = 0;
    int BuyerIndex = 0;

    struct Serializer : qvt::core::serialization::universal::ISerializer<WheelOfFortuneResult> {
        void Serialize(const WheelOfFortuneResult& value,
                       qvt::core::serialization::universal::DocumentValue& row) const override;
        WheelOfFortuneResult Deserialize(
            const qvt::core::serialization::universal::DocumentValue& row) const override;
    };
};

struct WheelOfFortuneSettings {
    int RequiredCompletedLevelIndex = 0;
    float PeriodLengthHours = 0;
    float PauseBetweenPeriodsHours = 0;
    int AllowedPurchasesPerPeriod = 0;
    std::vector<int> Multipliers;

    // The full circle shared out evenly, negative because it turns the other way: 8 multipliers
    // give -45, 10 give -36. Multipliers has to be filled first, since an empty list makes this a
    // float division by zero and the result is infinite.
    float DegreesPerSector() const { return -360.0f / static_cast<float>(Multipliers.size()); }
};

struct WheelOfFortuneSpinInfo {
    bool RequiredLevelUnlocked = false;
    long long SpinTimestamp = 0;  // seconds since 1970
    int RewardIndex = 0;
    int Multiplier = 0;
    int PurchasesMade = 0;

    // Converted from SpinTimestamp at each call and not stored, so setting the timestamp directly
    // is enough to change it.
    DateTime SpinTime() const;
    void SetSpinTime(const DateTime& time);
    bool IsBuyer() const { return PurchasesMade > 0; }
};
