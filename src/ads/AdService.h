#pragma once

#include <memory>
#include <set>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

class BikeRecord;

enum class InterAdSource {
    None,
    FailedAndBackToHome,
    SuccessAndBackToHome,
    SuccessAndTapCollectNextLevel,
    FailedAndTapCollectNextLevel,
    SuccessAndBackToLevel,
    RestartLevel,
    Multiplayer,
    UpgradeBike,
};

// What a video is watched for.
enum class RewardAdSource {
    None,
    Coin,
    BikeAd,
    BikeAdTest,
    LevelResultDoubleCoins,
    DoubleSpinReward,
    Replay,
    Spin,
    Nitro = 11,
    Parts,
    Revive,
    Shield,
    Tickets,
};

// Decides when an advertisement is shown. There are none yet, so that whoever waits for one goes on at once.
class AdService : public SingletonInstance<AdService> {
public:
    void LevelFinishedAd(Action<> completion, InterAdSource) { completion(); }
    void AdInTheGame(Action<> completion, InterAdSource) { completion(); }

    bool IsFreeCoinsAvailable() const { return false; }
    void WatchFreeCoinsAd(vec3 /*position*/) {}
    bool CanTestBike(int /*bikeId*/) const { return false; }
    int GetTestBikeAmountLeft() const { return 0; }
    void WatchAdForBikeTest(int /*bikeId*/, Action<bool> completion) { completion(false); }
    void WatchBikeAd(const std::shared_ptr<BikeRecord>&, Action<>) {}
    bool IsExtraRewardAdAvailable() const { return false; }
    void WatchExtraRewardAd(vec3 /*position*/, int /*day*/) {}

    void ListKeys(RecordKeys& keys);

    int Coins = 0;        // rewards taken on that day
    std::set<int> Bikes;  // tried on that day
    DateTime Date;
};
