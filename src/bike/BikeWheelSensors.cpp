/*
 * Senses what the wheels touch and turns their pictures. A trigger keeps the name and tag of what
 * it entered last, for others such as BikeSounds to read, and reports entering and leaving the
 * zones that ZoneOf knows by tag.
 */
#include "bike/BikeWheelSensors.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Fields.h"

template struct Registered<BikeWheelCollider>;
template struct Registered<BikeWheelEntityTrigger>;
template struct Registered<BikeWheelRotation>;

static TrackZoneType ZoneOf(const std::string& tag) {
    return tag == "RockZone"    ? TrackZoneType::Rocks
           : tag == "MudZone"   ? TrackZoneType::Mud
           : tag == "WaterZone" ? TrackZoneType::Water
                                : TrackZoneType::None;
}

void BikeWheelEntityTrigger::OnTriggerEnter(Collider& other) {
    collName = other.Object().Name();
    collTag = other.Object().Tag();
    TrackZoneType zone = ZoneOf(collTag);
    if (zone != TrackZoneType::None) OffroadZoneEntered(zone);
}

void BikeWheelEntityTrigger::OnTriggerExit(Collider& other) {
    Reset();
    if (ZoneOf(other.Object().Tag()) != TrackZoneType::None) OffroadZoneExited();
}

void BikeWheelEntityTrigger::OnFrame() {
    Ref<Collider> own = Get<Collider>();
    // Once the wheel's own collider is off, the memory is cleared without waiting for an exit.
    if (own && !own->Enabled() && !collName.empty()) Reset();
}

void BikeWheelEntityTrigger::Reset() {
    collName.clear();
    collTag.clear();
}

void BikeWheelRotation::Describe(Fields& fields) { fields("VisualWheel", VisualWheel); }

// Starting from the present rotation keeps the picture from jumping in the first frame.
void BikeWheelRotation::OnCreate() { _previousRotation = Object().LocalRotation(); }

void BikeWheelRotation::OnFrame() {
    quat now = Object().LocalRotation();
    // The exchange stores the new rotation and yields the old one, which leaves the turn since the
    // last frame: from 30 to 50 degrees is 20, so a picture at 100 goes to 120 and keeps its own
    // offset.
    quat turn = glm::inverse(std::exchange(_previousRotation, now)) * now;
    if (VisualWheel) VisualWheel->SetLocalRotation(VisualWheel->LocalRotation() * turn);
}
