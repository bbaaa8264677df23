#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/EnumNames.h"

class Fields;

// How a change runs from 0 to 1. Some go beyond on the way.
enum class Ease {
    Linear,
    QuadIn,  // from here on families of three, each in this order
    QuadOut,
    QuadInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    QuartIn,
    QuartOut,
    QuartInOut,
    QuintIn,
    QuintOut,
    QuintInOut,
    SineIn,
    SineOut,
    SineInOut,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    CircIn,
    CircOut,
    CircInOut,
    BackIn,
    BackOut,
    BackInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    Spring,  // and single ones
    Punch,   // swings around 0 and ends there
};
template <>
inline constexpr std::string_view EnumNames<Ease>[] = {
    "linear",         "quad in",   "quad out",   "quad in out",   "cubic in",   "cubic out",
    "cubic in out",   "quart in",  "quart out",  "quart in out",  "quint in",   "quint out",
    "quint in out",   "sine in",   "sine out",   "sine in out",   "expo in",    "expo out",
    "expo in out",    "circ in",   "circ out",   "circ in out",   "back in",    "back out",
    "back in out",    "bounce in", "bounce out", "bounce in out", "elastic in", "elastic out",
    "elastic in out", "spring",    "punch"};

float Apply(Ease ease, float t);

// Values over time, joined smoothly. Beyond its ends it holds the last one.
struct Curve {
    struct Key {
        float Time = 0;
        float Value = 0;
        ::Ease Ease = ::Ease::SineInOut;  // on the way here from the key before
        void Describe(Fields& fields);
    };
    std::vector<Key> Keys;

    float At(float time) const;
    float Length() const { return Keys.empty() ? 0 : Keys.back().Time; }
    void Describe(Fields& fields);
};
