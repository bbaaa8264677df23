/*
 * Keeps a run of daily prizes as a day number and two times. CanCollectNext must be asked before
 * CollectNext, which checks only that the day follows the last one and then sets the next
 * midnight. The caller also has to end a run with ResetDays when it is full or has expired.
 */
#include "rewards/DailyCheckInManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "rewards/DailyClock.h"
#include "rewards/Prizes.h"

static constexpr double HoursOfDay = 24;

// The midnight after that day.
static DateTime NextDay(const DateTime& time) { return (time + TimeSpan::Hours(HoursOfDay)).Date(); }

bool DailyCheckInManager::CanCollectNext() const {
    bool can = ServerTime::IsDue(_nextCollectTime, _lastCollectedTime, DailyNow());
    // Takes back the mark of the previous prize, and with it the offer of a second one. The test
    // saves a write on each call.
    if (can && Preferences::GetInt(hasGetCurrentDayReward) != 0)
        Preferences::SetInt(hasGetCurrentDayReward, 0);
    return can;
}

TimeSpan DailyCheckInManager::TimeTillNextCollect() const { return NextDay(_lastCollectedTime) - DailyNow(); }

bool DailyCheckInManager::MaxRewardsRecieved() const {
    return _rewardDay >= GameSettings::Instance().DailyCheckInRewards.MaxDays;
}

bool DailyCheckInManager::RewardTimeExpired() const {
    // After a prize on Monday the next time is Tuesday 0:00, and the run expires after Wednesday
    // 0:00. Day 0 has no run to lose.
    return _rewardDay != 0 && DailyNow() > NextDay(_nextCollectTime);
}

void DailyCheckInManager::CollectNext(vec3 position, int day) {
    if (day != _rewardDay + 1) return;
    auto reward = std::ranges::find(_rewards, day, &DailyCheckInReward::Day);
    if (reward == _rewards.end()) return Log::Error("there is no prize for day " + ToText(day));
    // A prize of unknown kind pays nothing, yet the day still counts.
    if (auto kind = Prizes::KindOf(reward->RewardType)) {
        Prizes::Give(*kind, reward->RewardAmount, true);
        Prizes::Report(*kind, reward->RewardAmount, {TACoinEvents::Other, TAItemEvents::Other});
        UIAnimationCallback::OnAnimation(vec2(position), *kind, reward->RewardAmount);
    }
    Preferences::SetInt(hasGetCurrentDayReward, 1);
    Preferences::SetInt(hasLookCurrentDayAd, 0);
    ++_rewardDay;
    _lastCollectedTime = DailyNow();
    _nextCollectTime = NextDay(_lastCollectedTime);
}

void DailyCheckInManager::ListKeys(RecordKeys& keys) {
    keys(KeyRewardDay, _rewardDay);
    _rewardDay = std::max(_rewardDay, 0);
    keys.Date(KeyLastCollect, _lastCollectedTime, {}, DailyNow());
    keys.Date(KeyNextCollect, _nextCollectTime, {}, DailyNow());
}
