/*
 * Draws a burst of flakes without storing any of them. OnEnable fixes the starting time and a
 * seed; in each frame Draw takes the elapsed seconds and has FlakeAt work out every flake's place,
 * axes and colour afresh. No flake builds on its last frame, so the frame rate doesn't change the
 * flight.
 */
#include "ui/Confetti.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<Confetti>;

struct Confetti::Flake {
    vec2 place;
    vec2 across;  // its axes, with half its width and height
    vec2 along;
    Color colour;
};

void Confetti::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("Picture", Picture);
    fields("Colours", Colours);
    fields("Count", Count);
    fields("Delay", Delay);
    fields("Seconds", Seconds);
    fields("Speed", Speed);
    fields("Spread", Spread);
    fields("Fall", Fall);
    fields("Scale", Scale);
}

void Confetti::OnEnable() {
    TakesTouches = false;
    _start = Time::RealNow + Delay;
    _seed = static_cast<std::uint32_t>(Random::Range(1, 1 << 30));
}

// The air stops a flake soon; from then on it sinks, swaying and tumbling.
Confetti::Flake Confetti::FlakeAt(int index, float seconds) const {
    constexpr float drag = 2.6f;
    // Each frame replays the same random numbers for a flake. How many are drawn, and in what
    // order, mustn't depend on the seconds, or the flake would jump.
    Random random(_seed + static_cast<std::uint32_t>(index) * 7919);
    auto between = [&](float low, float high) { return low + (high - low) * random.Next01(); };
    float angle = between(-Spread, Spread) * DegreesToRadians;
    vec2 speed = vec2(std::sin(angle), std::cos(angle)) * (Speed * std::sqrt(between(0.1f, 1)));
    // Drag makes this level off at 1 / 2.6, so a flake that starts at 900 flies about 346 units.
    float stopped = (1 - std::exp(-drag * seconds)) / drag;
    float sinking = Fall * between(0.7f, 1.3f);
    float sway = between(0, 6.28f), turn = between(0, 6.28f) + seconds * between(-4, 4);
    float tumble = std::cos(between(0, 6.28f) + seconds * between(4, 9));

    Flake flake;
    // The fall gets the time that drag takes from the flight: sinking starts from rest and nears
    // its full speed.
    flake.place = speed * stopped - vec2(0, sinking * (seconds - stopped));
    flake.place.x += std::sin(sway + seconds * 2) * 14 * std::min(seconds, 1.0f);
    vec2 half = Picture->Size * (Scale * between(0.7f, 1.1f) / 2);
    vec2 axis(std::cos(turn), std::sin(turn));
    flake.across = axis * half.x;
    flake.along = vec2(-axis.y, axis.x) * half.y * tumble;
    flake.colour = Colours.empty() ? Tint : Colours[static_cast<std::size_t>(index) % Colours.size()] * Tint;
    // Fades in the last half second: 0.25 seconds before the end, half the alpha is left.
    flake.colour.a *= std::min((Seconds - seconds) * 2, 1.0f);
    return flake;
}

void Confetti::Draw(DrawList& list, const Rect& rect, const mat4& space) {
    auto seconds = static_cast<float>(Time::RealNow - _start);
    if (!Picture || seconds <= 0 || seconds >= Seconds) return;
    for (int i = 0; i < Count; ++i) {
        Flake flake = FlakeAt(i, seconds);
        vec2 middle = rect.Middle() + flake.place;
        vec3 corners[4];
        const vec2 sides[] = {-flake.across - flake.along, flake.across - flake.along,
                              flake.across + flake.along, flake.along - flake.across};
        for (int corner = 0; corner < 4; ++corner)
            corners[corner] = vec3(space * vec4(middle + sides[corner], 0, 1));
        list.Quad(*Picture->Texture, corners, Picture->Area, flake.colour, Look);
    }
}
