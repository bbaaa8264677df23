/*
 * Decides when the daily and weekly prizes are due, grants them and lists what is saved about
 * them. Due dates are midnights on the clock of DailyNow, worked out from the last collection and,
 * for the weekly prize, from the purchase too. ReceiveReward checks the date, has ApplyReward give
 * each line of the list, and then stamps the collection time that the next check reads. Random
 * parts depend on a stored seed, so a preview and the grant agree as long as the seed stays the
 * same.
 */
#include "rewards/SubscriptionService.h"

#include <cmath>

#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "rewards/DailyClock.h"
#include "rewards/Prizes.h"

static constexpr int DaysOfWeek = 7;

// Cuts off the time of day after adding: 3 May 18:40 and one day give 4 May 00:00, not 18:40.
static DateTime DaysAfter(const DateTime& time, double days) { return (time + TimeSpan::Days(days)).Date(); }

// --- When they are due ---

DateTime SubscriptionService::CycleBase() const {
    // PurchaseDate is kept in server time, so the offset comes first, or the date could be cut at
    // the wrong midnight. Going back one day makes the purchase day number 1: bought on the 10th,
    // the base is the 9th and the first weekly day is the 16th.
    return (PurchaseDate + LocalOffset(PurchaseDate)).Date() - TimeSpan::Days(1);
}

static bool AreOver(double days, const DateTime& last) {
    return ServerTime::IsDue(DaysAfter(last, days), last, DailyNow());
}

bool SubscriptionService::CanReceiveDailyReward() const { return AreOver(1, _lastDailyCollect); }

bool SubscriptionService::CanReceiveWeeklyReward() const {
    // The day of the cycle alone would hold for the whole day, even after collecting; the second
    // test goes by the last collection.
    return (DailyNow().Date() - CycleBase()).Days() % DaysOfWeek == 0 &&
           AreOver(DaysOfWeek, _lastWeeklyCollect);
}

TimeSpan SubscriptionService::TimeTillNextDailyReward() const {
    // Goes below zero once that midnight has passed: collected on the 3rd, it gives minus ten
    // hours on the 4th at 10:00.
    return DaysAfter(_lastDailyCollect, 1) - DailyNow();
}

TimeSpan SubscriptionService::TimeTillNextWeeklyReward() const {
    DateTime now = DailyNow(), base = CycleBase();
    float weeks = static_cast<float>((now - base).TotalDays()) / DaysOfWeek;
    // Rounds the begun week up. With the base on the 9th, noon on the 12th is 3.5 days or 0.5
    // weeks, which becomes 1 and so the 16th at 00:00. During a weekly day it already counts to
    // the one after.
    return DaysAfter(base, DaysOfWeek * std::ceil(weeks)) - now;
}

// --- What they give ---

std::vector<SubscriptionService::PartPrize> SubscriptionService::DrawParts(
    const std::vector<SubscriptionReward>& rewards, bool daily) {
    // Has one entry for each line, at the same index, so that ApplyReward can look parts up by
    // line number.
    std::vector<PartPrize> parts(rewards.size());
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        if (rewards[i].RewardType != static_cast<int>(SubscriptionRewardType::Parts)) continue;
        parts[i].Type = rewards[i].Type;
        if (!rewards[i].Random) continue;
        int seed = static_cast<int>(i) + DataManager::SubscriptionSeed;
        auto drawn = BikePartRandomizer::GetRandomPartWithSpecificSeed(seed, daily);
        if (drawn) parts[i] = {static_cast<int>(drawn->Part.UpgradeType), drawn->Part.BikeId};
    }
    return parts;
}

void SubscriptionService::ApplyReward(const std::vector<SubscriptionReward>& rewards, bool daily,
                                      vec3 position) const {
    // Draw before the seed changes, or the parts given would differ from those DrawParts has
    // shown.
    std::vector<PartPrize> parts = DrawParts(rewards, daily);
    DataManager::SubscriptionSeed = BikePartRandomizer::GenerateNewSeed(DataManager::SubscriptionSeed);
    std::vector<Prize> prizes;
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        std::optional<UIAnimationType> kind = Prizes::KindOf(rewards[i].RewardType);
        if (!kind) continue;
        int amount = rewards[i].RewardAmount;
        if (kind == UIAnimationType::Parts) {
            Prizes::GivePart(parts[i].Type, parts[i].BikeId, amount, TAItemEvents::Subscribe);
        } else {
            Prizes::Give(*kind, amount, true);
            Prizes::Report(*kind, amount, {TACoinEvents::Subscription, TAItemEvents::Subscribe});
        }
        // Joins neighbours of one kind for the display only, as each line is already paid above.
        // Coins 100, Coins 50, Nitro 1, Coins 20 are shown as Coins 150, Nitro 1, Coins 20.
        if (!prizes.empty() && prizes.back().Kind == kind) {
            prizes.back().Amount += amount;
        } else {
            prizes.push_back({*kind, amount});
        }
    }
    Prizes::Show(vec2(position), std::move(prizes));
}

bool SubscriptionService::ReceiveReward(bool daily, vec3 position) {
    if (daily ? !CanReceiveDailyReward() : !CanReceiveWeeklyReward()) return false;
    const SubscriptionData& data = GameSettings::Instance().SubscriptionData;
    ApplyReward(daily ? data.DailyRewards : data.WeeklyRewards, daily, position);
    (daily ? _lastDailyCollect : _lastWeeklyCollect) = DailyNow();
    return true;
}

// --- What is kept ---

void SubscriptionService::SetDefaults() {
    // Collected yesterday puts the next daily date at today's midnight, so a new player needn't
    // wait a day.
    _lastDailyCollect = _lastWeeklyCollect = DailyNow() - TimeSpan::Days(1);
    ExpireDate = PurchaseDate = ServerTime::Now();
}

void SubscriptionService::ListKeys(RecordKeys& keys) {
    DateTime now = ServerTime::Now(), localNow = DailyNow();
    // The same starting values as in SetDefaults; change them together. The collection dates go by
    // the player's clock, purchase and expiry by the server's.
    DateTime yesterday = localNow - TimeSpan::Days(1);
    keys.Date(KeyLastDailyTime, _lastDailyCollect, yesterday);
    keys.Date(KeyLastWeeklyTime, _lastWeeklyCollect, yesterday);
    keys.Date(KeyExpireDate, ExpireDate, now);
    keys.Date(KeyPurchaseDate, PurchaseDate, now);
    keys.Date(KeyLastSeenTime, _lastSeenTime, {}, localNow);
}
