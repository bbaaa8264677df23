/*
 * Turns the numbers of a level record into a plank that swings on two springs, and draws its
 * ropes. PSAirBridge binds the record's keys straight to the fields of the behaviour and the
 * joints, and Configure then makes them usable. The behaviour hands its numbers to the physics at
 * every step, while the connector follows the plank's anchor once a frame.
 */
#include "objects/AirBridge.h"

#include <cmath>

#include "engine/scene/Fields.h"

template struct Registered<AirBridgeBehaviour>;
template struct Registered<AirBridgeConnector>;
template struct Registered<PSAirBridge>;

void AirBridgeBehaviour::Describe(Fields& fields) {
    fields("_plankRBody", _plankRBody);
    fields("_springJointL", _springJointL);
    fields("_springJointR", _springJointR);
}

// A change to the public numbers takes hold at the next step. The mass is compared first, so
// SetMass runs just when it differs.
void AirBridgeBehaviour::OnPhysicsStep() {
    if (_plankRBody->Mass != Mass) _plankRBody->SetMass(Mass);
    _springJointL->SetSpring(DistanceL, FrequencyL, _springJointL->Damping);
    _springJointR->SetSpring(DistanceR, FrequencyR, _springJointR->Damping);
}

void AirBridgeBehaviour::Reset() {
    _plankRBody->Object().SetLocalPosition(vec3(0));
    _plankRBody->Object().SetLocalEuler({0, 0, DefaultRotation});
    _plankRBody->Stop();
}

void AirBridgeConnector::Describe(Fields& fields) {
    fields("_target", _target);
    fields("_plank", _plank);
    fields("_rope", _rope);
}

void AirBridgeConnector::OnFrame() {
    // The joint's anchor is given in the plank's own space, so the rope's end moves and turns with
    // the plank.
    vec2 end(_plank->ToWorld({_target->ConnectedAnchor, 0}));
    vec2 way = end - vec2(_rope->Position());
    _rope->SetPosition(Object().Position());
    // The picture hangs downwards when unturned: for a plank straight below, atan2 gives -90
    // degrees, and adding 90 leaves 0.
    _rope->SetLocalEuler({0, 0, std::atan2(way.y, way.x) * RadiansToDegrees + 90});
    // The picture is one unit long, so a distance of 3 needs a y scale of 3.
    _rope->SetLocalScale({1, glm::length(way), 1});
}

void PSAirBridge::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_airBridge", _airBridge);
    fields("_ropeL", _ropeL);
    fields("_ropeR", _ropeR);
}

void PSAirBridge::ListKeys(RecordKeys& keys) {
    keys("mass", _airBridge->Mass);
    keys("freqL", _airBridge->FrequencyL);
    keys("freqR", _airBridge->FrequencyR);
    keys("distL", _airBridge->DistanceL);
    keys("distR", _airBridge->DistanceR);
    keys("rotation", _airBridge->DefaultRotation);
    keys("ropeLAnchor", _ropeL->ConnectedAnchor, {-0.4314258f, 0.01420453f});
    keys("ropeRAnchor", _ropeR->ConnectedAnchor, {0.4526988f, 0.8016575f});
}

void PSAirBridge::Configure() {
    // A mass of zero, next to zero or below zero becomes 1.
    if (_airBridge->Mass < 0.001f) _airBridge->Mass = 1;
    // ListKeys writes the anchors as plain fields, so the joints are rebuilt to take them up.
    _ropeL->Rebuild();
    _ropeR->Rebuild();
}
