/*
 * Runs a plank on a spring joint and stretches the spring's picture to fit below it. After a push
 * down, the joint turns stiff at the lowest point to throw the plank up, and soft again once the
 * plank is back at the joint's distance. SpringCollider passes on the touches of bike parts.
 */
#include "objects/Spring.h"

#include <cmath>

#include "engine/physics/Contact.h"
#include "engine/scene/Fields.h"

template struct Registered<SpringBehaviour>;
template struct Registered<SpringCollider>;
template struct Registered<PSSpring>;

void SpringBehaviour::Describe(Fields& fields) {
    fields("_spring", _spring);
    fields("_plankRBody", _plankRBody);
    fields("_springJoint", _springJoint);
}

void SpringBehaviour::SetFrequency(float frequency, bool point) {
    _springJoint->SetSpring(_springJoint->Distance, frequency, _springJoint->Damping);
    _atLowPoint = point;
}

void SpringBehaviour::OnPhysicsStep() {
    if (_plankRBody->Mass != Mass) _plankRBody->SetMass(Mass);
    float height = _plankRBody->Object().Position().y - _spring->Position().y;
    vec3 scale = _spring->LocalScale();
    // The picture has its full length at a height of 1.5; at 0.75 it is half as long.
    _spring->SetLocalScale({scale.x, height / 1.5f, scale.z});
    if (!_allowSpring) return;
    // Not below the lowest height so far means that the fall is over. With a LowestDistance of 0.6
    // and heights of 0.5, 0.4 and 0.45, it turns stiff at 0.45.
    if (height <= LowestDistance && !_atLowPoint && height >= _lowestPoint) {
        SetFrequency(HighFrequency, true);
    } else if (height >= _springJoint->Distance && _atLowPoint) {
        SetFrequency(LowFrequency, false);
        _allowSpring = false;
    }
    // Must follow the test above, which compares with earlier steps only.
    _lowestPoint = std::fmin(_lowestPoint, height);
}

void SpringBehaviour::Reset() {
    _plankRBody->Object().SetLocalPosition({0, _springJoint->Distance, 0});
    _plankRBody->Stop();
    _allowSpring = false;
    // Starts far above the plank's heights, so that the first measured one replaces it.
    _lowestPoint = 200;
    SetFrequency(LowFrequency, false);
}

void SpringCollider::Describe(Fields& fields) { fields("_spring", _spring); }

void SpringCollider::OnContactBegin(const Contact& contact) {
    if (contact.OtherObject && contact.OtherObject->HasTag("bike-part")) _spring->OnCollisionEntered();
}

void PSSpring::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_spring", _spring);
}

void PSSpring::ListKeys(RecordKeys& keys) {
    keys("mass", _spring->Mass);
    keys("lowFreq", _spring->LowFrequency);
    keys("highFreq", _spring->HighFrequency);
    keys("lowDist", _spring->LowestDistance);
}

void PSSpring::Configure() {
    // A missing mass reads as 0, which would leave the plank without weight.
    if (_spring->Mass < 0.001f) _spring->Mass = 1;
}
