#pragma once

#include <map>
#include <string>

#include "engine/animation/Ease.h"
#include "engine/scene/Fields.h"

// The curves of a reel, in a settings file.
struct ReelAnimationData {
    std::string Name;
    ::Curve Curve;
    void Describe(Fields& fields);
};
struct ReelAnimationContainer {
    std::vector<ReelAnimationData> ReelData;
    void Describe(Fields& fields);
};

class ReelCurveDealer {
public:
    ReelCurveDealer() = default;
    explicit ReelCurveDealer(ReelAnimationContainer animations) : _animations(std::move(animations)) {}

    void SetUpDict();  // loads them from their file if it has none
    void Refresh() { SetUpDict(); }
    Curve GetAnim(const std::string& name) const;  // a straight line if there is none of that name

private:
    ReelAnimationContainer _animations;
    std::map<std::string, Curve> _animDict;
};

// A value that runs as a prize wheel turns: it starts up, runs for a moment, and slows down for long.
class ReelValueTween {
public:
    float Duration = -1;  // seconds; whoever asks for the values keeps the time

    ReelValueTween() = default;
    explicit ReelValueTween(ReelCurveDealer dealer) : _dealer(std::move(dealer)) {}

    void RefreshDealerData() { _dealer.Refresh(); }
    // Kept to four decimals. The start is set first.
    float StartValue() const { return _startValue; }
    void SetStartValue(float value);
    float EndValue() const { return _endValue; }
    void SetEndValue(float value);

    // The time runs from 0 to 1; `reverse` mirrors the start.
    float GetValue(float normalizedTime, bool reverse = false);

private:
    struct Phase {
        const char* curve;
        float share;  // of the time, and of the way
    };
    static constexpr Phase _phases[] = {{"start", 0.1f}, {"middle", 0.02f}, {"end", 0.88f}};

    float _startValue = -1;
    float _endValue = -1;
    std::string _currAnimName;
    Curve _currAnim;
    ReelCurveDealer _dealer;
};
