/*
 * Works out the number that a turning wheel shows at a given moment, in three phases that each
 * follow a curve found by name. SetUpDict has to run before curves are asked for: the constructors
 * leave the dictionary empty, and every name would then give a straight line. The tween keeps the
 * curve of its current phase and asks the dealer again when the phase changes.
 */
#include "ui/animations/ReelValueTween.h"

#include "core/persistance/Settings.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

void ReelAnimationData::Describe(Fields& fields) {
    fields("Name", Name);
    fields("Curve", Curve);
}

void ReelAnimationContainer::Describe(Fields& fields) { fields("ReelData", ReelData); }

void ReelCurveDealer::SetUpDict() {
    if (_animations.ReelData.empty())
        qvt::core::persistance::LoadSettings("ReelAnimationContainer", _animations);
    _animDict.clear();
    // emplace leaves an existing entry alone, so of two curves with one name the first stays.
    for (const ReelAnimationData& animation : _animations.ReelData)
        if (!_animDict.emplace(animation.Name, animation.Curve).second)
            Log::Error("there are two reel animations named " + animation.Name);
}

Curve ReelCurveDealer::GetAnim(const std::string& name) const {
    auto found = _animDict.find(name);
    if (found != _animDict.end()) return found->second;
    Log::Info("there is no reel animation named " + name);
    return {{{0, 0}, {1, 1, Ease::Linear}}};
}

void ReelValueTween::SetStartValue(float value) { _startValue = static_cast<float>(RoundEven(value, 4)); }

void ReelValueTween::SetEndValue(float value) { _endValue = static_cast<float>(RoundEven(value, 4)); }

float ReelValueTween::GetValue(float normalizedTime, bool reverse) {
    std::size_t number = 0;
    float begin = 0;  // of the phase, as a share of the whole
    while (number < 2 && normalizedTime > begin + _phases[number].share) begin += _phases[number++].share;
    const Phase& phase = _phases[number];
    if (_currAnimName != phase.curve) {
        _currAnimName = phase.curve;
        _currAnim = _dealer.GetAnim(_currAnimName);
    }
    float way = _endValue - _startValue;
    float base = number == 0 && reverse ? -_startValue : _startValue + way * begin;
    // With start 0, end 100 and a linear middle curve, time 0.11 gives 10 + 100 * 0.02 * 0.5 = 11.
    return base + way * phase.share * _currAnim.At((normalizedTime - begin) / phase.share);
}
