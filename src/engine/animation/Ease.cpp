/*
 * Turns a share of time into a share of the way, and reads values off timed keys with it. Apply
 * clamps its input, works out the single shapes itself and maps the others onto the first of their
 * family; Curve::At finds the two keys around a time and blends their values by the later one's
 * ease.
 */
#include "engine/animation/Ease.h"

#include <cmath>

#include "engine/scene/Fields.h"

namespace {

// Four parabolas that meet at height 1: 7.5625 is 2.75 squared, so the first gets there at t = 1 /
// 2.75, and the later ones dip to 0.75, 0.9375 and 0.984375.
float BounceOut(float t) {
    constexpr float strength = 7.5625f, part = 2.75f;
    auto hop = [&](float middle, float floor) { return strength * (t - middle) * (t - middle) + floor; };
    if (t < 1 / part) return hop(0, 0);
    if (t < 2 / part) return hop(1.5f / part, 0.75f);
    if (t < 2.5f / part) return hop(2.25f / part, 0.9375f);
    return hop(2.625f / part, 0.984375f);
}

// The first of each family; the others mirror it.
float In(Ease first, float t) {
    switch (first) {
        case Ease::QuadIn: return t * t;
        case Ease::CubicIn: return t * t * t;
        case Ease::QuartIn: return t * t * t * t;
        case Ease::QuintIn: return t * t * t * t * t;
        case Ease::SineIn: return 1 - std::cos(t * Pi / 2);
        case Ease::ExpoIn: return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
        case Ease::CircIn: return 1 - std::sqrt(std::fmax(0.0f, 1 - t * t));
        case Ease::BackIn: return t * t * (2.70158f * t - 1.70158f);
        case Ease::BounceIn: return 1 - BounceOut(1 - t);
        default:  // ElasticIn
            return t <= 0 || t >= 1 ? t
                                    : -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
    }
}

}  // namespace

float Apply(Ease ease, float t) {
    t = Clamp01(t);
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Spring)
        return (std::sin(t * Pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) *
               (1 + 1.2f * (1 - t));
    if (ease == Ease::Punch)
        return t <= 0 || t >= 1 ? 0 : std::pow(2.0f, -10 * t) * std::sin(t * 2 * Pi / 0.3f);
    // CubicInOut is 6: place is (6 - 1) % 3 = 2 and first is 4, CubicIn. This needs the enum's
    // order.
    int number = static_cast<int>(ease), place = (number - static_cast<int>(Ease::QuadIn)) % 3;
    auto first = static_cast<Ease>(number - place);
    switch (place) {
        case 0: return In(first, t);
        case 1: return 1 - In(first, 1 - t);
        // QuadInOut at 0.75 gives 1 - 0.5 * 0.5 / 2 = 0.875.
        default: return t < 0.5f ? In(first, t * 2) / 2 : 1 - In(first, 2 - t * 2) / 2;
    }
}

void Curve::Key::Describe(Fields& fields) {
    fields("Time", Time);
    fields("Value", Value);
    fields("Ease", Ease);
}

void Curve::Describe(Fields& fields) { fields("Keys", Keys); }

float Curve::At(float time) const {
    if (Keys.empty()) return 0;
    if (time <= Keys.front().Time) return Keys.front().Value;
    for (std::size_t i = 1; i < Keys.size(); ++i) {
        // Keys must ascend in time. Two at the same time make a jump: exactly there the earlier
        // one counts, afterwards the later.
        if (time > Keys[i].Time) continue;
        float span = Keys[i].Time - Keys[i - 1].Time;
        float share = span > 0 ? (time - Keys[i - 1].Time) / span : 1;
        return Keys[i - 1].Value + (Keys[i].Value - Keys[i - 1].Value) * Apply(Keys[i].Ease, share);
    }
    return Keys.back().Value;
}
