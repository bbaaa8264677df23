#pragma once

#include <memory>
#include <vector>

#include "core/CachedPlayerPref.h"
#include "core/ServerTime.h"
#include "core/SingletonInstance.h"
#include "core/repositories/ICrudRepository.h"
#include "data/BikePartRandomizer.h"
#include "rewards/wheel/SpinTables.h"

struct DailySpinReward;

// The spins that a player has, and what they win. A prize is never stored: whoever asks draws it anew from
// the player's seed, until the claim grants it and takes the next seed.
class SpinManager : public SingletonInstance<SpinManager> {
public:
    static constexpr int StarsToUnlock = 4;

    SpinManager();

    bool CanSpinRegular();  // with the free spin of the day or a free ticket
    bool CanSpinPremium();  // one was bought, and waits
    bool CanSpinAnything() { return CanSpinRegular() || CanSpinPremium(); }
    // The ticket is spent when the prize is claimed. False, and the offer of more, if there is none.
    bool PurchasePremium();

    const DailySpinReward* GetCurrentReward() const;  // of the coming spin
    int GetRewardIndex() const;                       // the sector that shows it
    // All that a prize of several parts gives: the same for whoever asks before it is claimed.
    std::vector<BikePartRandomizer::RandomBikeRecord> GetRewardParts(int multiplier) const;
    const std::shared_ptr<BikePartRecord>& GetRewardPart();  // of a prize of one part
    void DrawPart();                                         // another one, for the spin that begins
    void ClaimReward(int multiplier);

    TimeSpan GetTimeTillSpin();
    void Reset();

    // From the start of a spin until its prize is claimed. The day doesn't change meanwhile.
    bool IsPrizeWaiting() const { return _isPrizeWaiting; }
    void SetPrizeWaiting(bool waits) { _isPrizeWaiting = waits; }

    int FreeTickesDaily = 1;      // 0 once the free spin of the day is used
    bool _firstDailySpin = true;  // its prize is the same for every player
    bool _firstPremiumSpin = true;
    bool RegularToggleIsOn = false;  // the wheel that was started last; its prizes count
    std::shared_ptr<BikePartRecord> PartReward;

    CachedDateTimePref NextSpinTime{"NextSpinTime", ServerTime::Now()};
    CachedBoolPref PremiumConsumed{"PremiumConsumed", false};
    CachedIntPref CurrentRegularIndex{"CurrentRegularSpinIndex", 0};
    CachedIntPref CurrentPremiumIndex{"CurrentPremiumSpinIndex", 0};
    CachedDateTimePref LastSeenTime{"LastSeenTime", ServerTime::Now()};
    CachedBoolPref PurchasedPremium{"PurchasedPremium", false};

private:
    std::shared_ptr<DailySpinNoSeenRewards> GetNoSeenReward();
    void Grant(const DailySpinReward& prize, int multiplier);
    void SpendSpin(const DailySpinReward& prize, int multiplier);

    std::shared_ptr<qvt::core::repositories::ICrudRepository<DailySpinSequence>> _sequenceRepo;
    std::shared_ptr<qvt::core::repositories::ICrudRepository<DailySpinNoSeenRewards>> _noSeenRepo;
    bool _isPrizeWaiting = false;
};
