/*
 * Switches between the race display and what stands in its place before the start. The choice is
 * made only on enabling, from the race state at that moment.
 */
#include "screens/online/StandingsBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"

template struct Registered<StandingsBehaviour>;

void StandingsBehaviour::Describe(Fields& fields) {
    fields("_race", _race);
    fields("_before", _before);
    fields("_below", _below);
    fields("_lowered", _lowered);
}

void StandingsBehaviour::OnCreate() {
    if (_below) _usualPlace = _below->Position;
}

void StandingsBehaviour::OnEnable() {
    bool isOn = RaceState::initialized && RaceState::RaceStarted;
    EngineUiExtensions::TrySetActive(_race, isOn);
    EngineUiExtensions::TrySetActive(_before, !isOn);
    // Reckoned from the place saved in OnCreate, so repeated enabling doesn't add up: with y 100
    // and _lowered 40 it's 60 before the start, 100 after.
    if (_below) _below->Position = _usualPlace - vec2(0, isOn ? 0 : _lowered);
}
