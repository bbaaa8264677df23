#pragma once

// A visit to the prize wheel.
class TASpinEvents {
public:
    enum UserOutcome {
        NoOutcome = 0,
        Left = 1,
        DoubleRewardSuccess = 2,
        DoubleRewardFail = 3,
        RegularCollect = 4
    };
    enum AdOutcome { NoAdOutcome = 0, NoVideo = 1, IgnoredVideo = 2, AdSuccess = 3, AdFail = 4 };

    void IncreaseSpinClickedAmount() {}
    void AddUserOutcome(UserOutcome /*outcome*/) {}
    void AddAdOutcome(AdOutcome /*outcome*/) {}
    void TrackSpinEvents() {}
    void ResetAllInfo() {}
};
