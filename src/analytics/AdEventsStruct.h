#pragma once

// What is reported of one advertisement.
struct AdEventsStruct {
    int adType = 0;  // 1: a rewarded video; 2: one between two screens
    int adNet = 0;
    bool adClick = false;
    bool AdResult = false;
    bool RewardAdFirst = false;  // the first one on this device
    bool interAdFirst = false;
    int rewardAdScene = 0;        // a `RewardAdSource`
    int InterstitialAdScene = 0;  // an `InterAdSource`

    void Reset() { *this = {}; }
};
