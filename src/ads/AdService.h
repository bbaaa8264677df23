#pragma once

#include <set>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"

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

    void ListKeys(RecordKeys& keys);

    int Coins = 0;        // rewards taken on that day
    std::set<int> Bikes;  // tried on that day
    DateTime Date;
};
