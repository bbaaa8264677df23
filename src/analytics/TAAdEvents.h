/*
 * Knows an advertisement in two forms, of which one is reported: TrackAd sends an AdEventsStruct,
 * while TrackEvent takes the older record and drops it.
 */
#pragma once

#include <string>

#include "analytics/AdEventsStruct.h"
#include "analytics/ReportsTracker.h"

// An advertisement as the older reports knew it.
struct TAAdEventsData {
    enum AdType { Rewarded = 1, Interstitial = 2 };
    enum TAAddRewardSceneType {
        NoRewardScene,
        BikeSelectFreeCoins,
        BikeSelectUnlockBike,
        BikeSelectFreeBike,
        LevelResultDoubleCoins,
        SpinDoubleCoin,
        FreeConis
    };
    enum TAAdInterScene {
        NoInterScene,
        FailedAndBackToHome,
        SuccessAndBackToHome,
        SuccessAndTapCollectNextLevel,
        Failed,
        OtherScene
    };
    enum TAAddResultReason {
        NoReason,
        NoAddByPlatform,
        NoNetwork,
        Timeout,
        CloseAdIn5Sec,
        CloseAdBeforeFinishedInterstitial,
        CloseAdBeforeFinishedRewarded,
        OtherReason
    };

    // Clears the whole record before the type is set, so nothing of the last advertisement stays,
    // such as the text in Other. The other way round, Type would fall back to Rewarded.
    void Reset(AdType type) {
        *this = {};
        Type = type;
    }
    // Yes is 1 and no is 2, so a 0 comes from neither of these two.
    int AdResultInt() const { return AdResult ? 1 : 2; }
    int WatchedAdInt() const { return WatchedAd ? 1 : 2; }

    AdType Type = Rewarded;
    TAAddRewardSceneType RewardScene = NoRewardScene;
    TAAdInterScene InterScene = NoInterScene;
    bool WatchedAd = false;
    bool AdResult = false;
    TAAddResultReason AddResultReason = NoReason;
    std::string Other;
};

// Advertisements that were watched.
class TAAdEvents : public ReportsTracker {
public:
    void TrackAd(const AdEventsStruct& data);
    void TrackEvent(const TAAdEventsData&) {}  // sends nothing
};
