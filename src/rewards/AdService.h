#pragma once

#include <memory>
#include <vector>

#include "ads/AdSource.h"
#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

class BikeRecord;

// Decides when an advertisement is shown, and what a player can get for watching one.
class AdService : public SingletonInstance<AdService> {
public:
    AdService();

    // For those who leave a race: every second chance is used. `completion` runs once, at once or after it.
    void LevelFinishedAd(Action<> completion, InterAdSource type);
    void AdInTheGame(Action<> completion, InterAdSource type);  // whenever there is one

    bool IsFreeCoinsAvailable() const;
    void WatchFreeCoinsAd(vec3 position);  // the coins come from there

    bool CanTestBike() const;
    int GetTestBikeAmountLeft() const { return DailyBikeTest - static_cast<int>(_testedBikes.size()); }
    void WatchAdForBikeTest(int bikeId, Action<bool> completion);
    void WatchBikeAd(const std::shared_ptr<BikeRecord>& bikeRecord, Action<> callback);

    // The day's prize once more.
    bool IsExtraRewardAdAvailable() const;
    void WatchExtraRewardAd(vec3 position);

    void ListKeys(RecordKeys& keys);
    void Reset();

private:
    static constexpr int DailyCoinsMax = 10;  // videos
    static constexpr int DailyBikeTest = 3;
    static constexpr int AfterFinishedLevelsCount = 2;

    void FreeCoinsRewardDone(bool res);

    int _coinsCount = 0;            // videos of that day
    std::vector<int> _testedBikes;  // on that day; one that was tried twice stands there twice
    DateTime _dateTime;
    vec3 _position{0};
};
