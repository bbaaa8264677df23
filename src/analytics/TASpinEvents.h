/*
 * Gathers in memory what happens at the wheel: clicks are counted, and choices and video outcomes
 * go into two lists in the order they come. Nothing is sent, and the lists grow until ResetAllInfo
 * empties them.
 */
#pragma once

#include <vector>

#include "engine/base/Log.h"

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

    void IncreaseSpinClickedAmount() { ++_spinClickAmount; }
    void AddUserOutcome(UserOutcome outcome) {
        // The zero value is logged and kept out of the list.
        if (outcome == NoOutcome) return Log::Error("a spin was reported without what the player did");
        _choiceOutcome.push_back(outcome);
    }
    void AddAdOutcome(AdOutcome outcome) {
        if (outcome == NoAdOutcome) return Log::Error("a spin was reported without what came of its video");
        _adOutcome.push_back(outcome);
    }
    void TrackSpinEvents() {}
    void ResetAllInfo() { *this = {}; }

private:
    int _spinClickAmount = 0;
    std::vector<int> _choiceOutcome;
    std::vector<int> _adOutcome;
};
