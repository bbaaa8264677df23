/*
 * Bends a tongue aside as the pegs of a turning wheel go by, and lets it spring back. Each frame
 * compares the wheel's angle with the last one seen, which OnEnable has to record first. Contact
 * is worked out from the angle, so a peg that slips off between two frames still shows.
 */
#include "rewards/wheel/WheelTongue.h"

#include <cmath>
#include <utility>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<WheelTongue>;

void WheelTongue::Describe(Fields& fields) {
    fields("Wheel", Wheel);
    fields("Pegs", Pegs);
    fields("Width", Width);
    fields("Bend", Bend);
}

void WheelTongue::OnEnable() {
    if (Wheel) _seen = Wheel->Euler().z;
    _bend = 0;
}

void WheelTongue::OnFrame() {
    if (!Wheel || Pegs <= 0) return;
    auto within = [](float angle, float range) { return angle - range * std::floor(angle / range); };
    auto springBack = [](float bend, float seconds) { return bend * std::exp(-14 * seconds); };
    float gap = 360 / static_cast<float>(Pegs), angle = Wheel->Euler().z, seconds = Time::UnscaledDelta;
    // Wrapped, so that a step from 350 to 5 degrees counts as 15.
    float turned = within(angle - std::exchange(_seen, angle), 360);
    // With 8 pegs and a width of 8, the gap is 45 and a peg touches from 18.5 to 26.5 degrees.
    float passed = within(angle - gap / 2 + Width / 2, gap);  // degrees since a peg touched it
    _bend = springBack(_bend, seconds);
    if (passed < Width) {
        _bend = std::max(_bend, Bend * passed / Width);
    } else if (passed - Width < turned) {  // it slipped off within this frame
        // Only the time since the slip counts. If the wheel turned 10 degrees and the peg left 4
        // degrees ago, the tongue springs back for 4/10 of the frame. A wheel at rest never gets
        // here, so there is no division by zero.
        _bend = springBack(Bend, seconds * (passed - Width) / turned);
    }
    Object().SetLocalEuler({0, 0, -_bend});
}
