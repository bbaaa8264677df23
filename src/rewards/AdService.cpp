/*
 * Checks the conditions and daily limits for videos, hands the requests to SDKManager and does the
 * follow-up work in callbacks. Free coins and bike tests are counted only when the callback
 * reports success, so a broken-off video costs no try. The counts and the date of their last reset
 * are saved through ListKeys, which drops them when they are read on a later day. Free coins and
 * the extra prize share _position, which their callbacks read when they run.
 */
#include "rewards/AdService.h"

#include <algorithm>

#include "ads/SDKManager.h"
#include "core/ServerTime.h"
#include "data/BikeRecord.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/Prizes.h"
#include "ui/TutorialService.h"

static bool IsIntroActive() { return TutorialService::Tutorial().IsTaskActive("Intro"); }

AdService::AdService() { Reset(); }

// --- Between two screens ---

void AdService::LevelFinishedAd(Action<> completion, InterAdSource type) {
    // With a limit of 2, counts of 0 and 1 complete at once, and from 2 on an advertisement is
    // asked for.
    if (SDKManager::Instance().InterAdCount < AfterFinishedLevelsCount) return completion();
    AdInTheGame(std::move(completion), type);
}

void AdService::AdInTheGame(Action<> completion, InterAdSource type) {
    // The result is ignored, so completion runs the same way whether it is true or false.
    SDKManager::Instance().ShowInterstitialAd(Action<bool>::Free([completion](bool) { completion(); }), type);
}

// --- Free coins ---

bool AdService::IsFreeCoinsAvailable() const {
    return !IsIntroActive() && SDKManager::Instance().IsRewardedVideoReady() && _coinsCount < DailyCoinsMax;
}

void AdService::WatchFreeCoinsAd(vec3 position) {
    // Ten counted videos a day thus stand for 100 coins.
    constexpr int coins = 10;
    _position = position;
    SDKManager::Instance().ShowRewardedVideoAd(
        RewardAdSource::Coin, coins, {this, &AdService::FreeCoinsRewardDone}, {}, TACoinEvents::Free_coin_ad);
}

void AdService::FreeCoinsRewardDone(bool res) {
    if (!res) return;
    // Only shows the flight and counts the video; the balance isn't changed here.
    UIAnimationCallback::OnAnimation(vec2(_position), UIAnimationType::Coins, 0);
    ++_coinsCount;
}

// --- Bikes ---

bool AdService::CanTestBike() const {
    return !IsIntroActive() && GetTestBikeAmountLeft() > 0 &&
           !LevelLineupManager::data().IsSelectedAgainstOthers();
}

void AdService::WatchAdForBikeTest(int bikeId, Action<bool> completion) {
    // The caller hears false before this method returns, so completion must be ready to run at
    // once.
    if (!CanTestBike()) return completion(false);
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::BikeAdTest, 1,
                                               {this, [this, bikeId, completion](bool res) {
                                                    // Each entry uses up one of the 3 tests, whichever
                                                    // bike it names: two entries leave 1.
                                                    if (res) _testedBikes.push_back(bikeId);
                                                    completion(res);
                                                }});
}

void AdService::WatchBikeAd(const std::shared_ptr<BikeRecord>& bikeRecord, Action<> callback) {
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::BikeAd, 1,
                                               {this, [bikeRecord, callback](bool res) {
                                                    DataManager::AdBikeWatched = bikeRecord;
                                                    if (!res) return;
                                                    bikeRecord->AdWatched();
                                                    callback();
                                                }});
}

// --- The day's prize once more ---

bool AdService::IsExtraRewardAdAvailable() const {
    // DailyCheckInManager::CanCollectNext clears this flag once the next prize is due, which ends
    // the offer for the old one.
    return Preferences::GetInt(DailyCheckInManager::hasGetCurrentDayReward) == 1 &&
           SDKManager::Instance().IsRewardedVideoReady();
}

void AdService::WatchExtraRewardAd(vec3 position) {
    // By the kind of prize.
    static constexpr RewardAdSource sources[] = {RewardAdSource::Coin,   RewardAdSource::Revive,
                                                 RewardAdSource::Shield, RewardAdSource::Nitro,
                                                 RewardAdSource::Parts,  RewardAdSource::Tickets};
    _position = position;
    int day = DailyCheckInManager::Instance().GetRewardDay();
    const auto& rewards = DailyCheckInManager::Instance().GetRewards();
    // Searched by day, not by index, so the order of the list doesn't matter.
    auto reward = std::ranges::find(rewards, day, &DailyCheckInReward::Day);
    auto kind = reward == rewards.end() ? std::nullopt : Prizes::KindOf(reward->RewardType);
    if (!kind) return Log::Error("there is no prize for day " + ToText(day));
    int amount = reward->RewardAmount;
    // Takes kind and amount by value, since it may run after this method has returned.
    auto show = [this, kind, amount](bool isEarned) {
        if (isEarned) UIAnimationCallback::OnAnimation(vec2(_position), *kind, amount);
    };
    // The prize type is the index, so sources must keep the order of DailyCheckInRewardType:
    // Shield is 2 and finds the third entry. Double_DailyReward is what makes
    // ADManager::GrantReward mark the video as watched.
    SDKManager::Instance().ShowRewardedVideoAd(sources[reward->RewardType], amount, {this, show}, {},
                                               TACoinEvents::Double_DailyReward);
}

// --- What is kept ---

void AdService::Reset() {
    _coinsCount = 0;
    _testedBikes.clear();
    _dateTime = ServerTime::Now();
}

void AdService::ListKeys(RecordKeys& keys) {
    DateTime now = ServerTime::Now();
    keys("Coins", _coinsCount);
    keys.Numbers("Bikes", _testedBikes);
    keys.UnixDate("Date", _dateTime, now);
    if (!keys.IsReading()) return;
    // A saved date 30 hours ahead resets the counts; one 20 hours ahead passes this test.
    bool wasAhead = _dateTime - now > TimeSpan::Days(1);  // the clock, when it was written
    if (ServerTime::IsNewDaySince(_dateTime) || wasAhead) Reset();
}
