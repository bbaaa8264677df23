/*
 * Ties a body to another one, or to the world's ground, by a Box2D joint that can be dropped and
 * made again from the fields. Build finds both bodies, settles anchors and reference angle at the
 * first connection and passes them to the Make of each kind; Rebuild only breaks the joint and
 * leaves Build to PhysicsWorld. Setters store their values first and then adjust the joint if it
 * exists, so what is set earlier is picked up by Make. Wheel and spring derive their stiffness
 * from the masses, which is why MassChanged works it out again.
 */
#include "engine/physics/Joint.h"

#include <cmath>

#include "engine/physics/Outline.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Fields.h"

template struct Registered<WheelJoint>;
template struct Registered<HingeJoint>;
template struct Registered<SpringJoint>;

void Joint::Describe(Fields& fields) {
    fields("Connected", Connected);
    fields("Anchor", Anchor);
    fields("ConnectedAnchor", ConnectedAnchor);
    fields("AutoConnect", AutoConnect);
    fields("BodiesCollide", BodiesCollide);
}

void Joint::OnEnable() { PhysicsWorld::Add(*this); }

void Joint::OnDisable() { PhysicsWorld::Remove(*this); }

void Joint::Connect(Ref<RigidBody> body) {
    Connected = body;
    AutoConnect = true;
    // The next Build measures the anchor and angle afresh. Clearing the partner flag as well lets
    // an empty reference mean the world here, not a partner that was lost.
    _isAnchored = false;
    _hasPartner = false;
    Rebuild();
}

// The joint stays marked as anchored, so the reference angle and the other anchor outlast the
// rebuild.
void Joint::SetAnchor(vec2 anchor) {
    Anchor = anchor;
    Rebuild();
}

void Joint::Break() {
    // The pointer is cleared along with the destruction, so Made() returns null afterwards and a
    // second Break does nothing.
    if (b2Joint* joint = std::exchange(_joint, nullptr)) PhysicsWorld::World().DestroyJoint(joint);
}

void Joint::Rebuild() { Break(); }

void Joint::Build() {
    _hasPartner |= bool(Connected);
    if (_hasPartner && !Connected) return;
    Ref<RigidBody> own = GetInParents<RigidBody>();
    b2Body* ownBody = own ? PhysicsWorld::BodyOf(*own) : nullptr;
    b2Body* otherBody = Connected ? PhysicsWorld::BodyOf(*Connected) : &PhysicsWorld::Ground();
    // A joint needs two different bodies. Leaving here changes neither anchor nor angle, so a
    // later Build can still measure them.
    if (!ownBody || !otherBody || ownBody == otherBody) return;
    PhysicsWorld::Follow(*own);
    if (Connected) PhysicsWorld::Follow(*Connected);

    vec2 anchor(Object().ToWorld({Anchor, 0}));
    // Runs once for each connection. A joint that is broken and built again keeps its first angle
    // and anchor, instead of taking the pose of that moment for its rest.
    if (!_isAnchored) {
        _isAnchored = true;
        _referenceAngle = ownBody->GetAngle() - otherBody->GetAngle();
        if (AutoConnect)
            ConnectedAnchor = vec2(Connected ? Connected->Object().ToLocal({anchor, 0}) : vec3(anchor, 0));
    }
    vec2 otherAnchor = Connected ? vec2(Connected->Object().ToWorld({ConnectedAnchor, 0})) : ConnectedAnchor;
    if (!IsInWorld(anchor) || !IsInWorld(otherAnchor)) return;
    // Whole turns that one of them made while they were apart don't count.
    float turns = std::round((ownBody->GetAngle() - otherBody->GetAngle() - _referenceAngle) / (2 * Pi));
    // Say the reference is 0 and the own body stands 725 degrees ahead: that rounds to 2 turns,
    // the reference passed on is 720 degrees, and a hinge starts at 5 rather than far outside its
    // limits.
    _joint = Make({otherBody, ownBody, otherBody->GetLocalPoint(ToBox(otherAnchor)),
                   ownBody->GetLocalPoint(ToBox(anchor)), _referenceAngle + turns * 2 * Pi, BodiesCollide});
    _joint->GetUserData().pointer = reinterpret_cast<std::uintptr_t>(this);
}

// A spring's stiffness follows from its frequency and the masses at its ends.
template <class Sprung>
static void Stiffen(Sprung* joint, float frequency, float damping) {
    if (!joint) return;
    float stiffness, damper;
    // The library combines both masses: two bodies of mass 2 count as 1, and at a frequency of 1
    // the stiffness is (2 * Pi)², about 39.5. Heavier bodies get a stiffer spring, so the
    // frequency stays.
    b2LinearStiffness(stiffness, damper, frequency, damping, joint->GetBodyA(), joint->GetBodyB());
    joint->SetStiffness(stiffness);
    joint->SetDamping(damper);
}

// --- Wheel ---

void WheelJoint::Describe(Fields& fields) {
    Joint::Describe(fields);
    fields("Damping", Damping);
    fields("Frequency", Frequency);
    fields("Angle", Angle);
    fields("Travel", Travel);
}

void WheelJoint::SetSuspension(float damping, float frequency, float angle) {
    if (damping == Damping && frequency == Frequency && angle == Angle) return;
    Damping = damping;
    Frequency = frequency;
    // The axis is fixed when the library's joint is made, so a new angle needs a new joint.
    // MassChanged then finds none and does nothing; with the old angle it updates the living one.
    if (std::exchange(Angle, angle) != angle) Rebuild();
    MassChanged();
}

void WheelJoint::MassChanged() { Stiffen(static_cast<b2WheelJoint*>(Made()), Frequency, Damping); }

b2Joint* WheelJoint::Make(const Ends& ends) {
    // The library springs the second body against the first: that is the wheel against the frame.
    b2WheelJointDef definition;
    definition.bodyA = ends.own;
    definition.bodyB = ends.other;
    definition.localAnchorA = ends.ownAnchor;
    definition.localAnchorB = ends.otherAnchor;
    // The axis is given in the frame of bodyA, here the own body, and so tilts with it. 90 degrees
    // gives about (0, 1).
    definition.localAxisA.Set(std::cos(Angle * DegreesToRadians), std::sin(Angle * DegreesToRadians));
    definition.collideConnected = ends.bodiesCollide;
    // A travel of 0.25 allows 0.25 either way along the axis; 0 or less switches the limit off.
    definition.enableLimit = Travel > 0;
    definition.lowerTranslation = -Travel;
    definition.upperTranslation = Travel;
    b2LinearStiffness(definition.stiffness, definition.damping, Frequency, Damping, ends.own, ends.other);
    return PhysicsWorld::World().CreateJoint(&definition);
}

// --- Hinge ---

void HingeJoint::Describe(Fields& fields) {
    Joint::Describe(fields);
    fields("UseMotor", UseMotor);
    fields("MotorSpeed", MotorSpeed);
    fields("MotorTorque", MotorTorque);
    fields("UseLimits", UseLimits);
    fields("LowerLimit", LowerLimit);
    fields("UpperLimit", UpperLimit);
}

void HingeJoint::SetMotor(bool runs, float speed, float torque) {
    UseMotor = runs;
    MotorSpeed = speed;
    MotorTorque = torque;
    auto* joint = static_cast<b2RevoluteJoint*>(Made());
    if (!joint) return;
    joint->EnableMotor(runs);
    // The fields keep degrees, the library takes radians: 180 becomes Pi.
    joint->SetMotorSpeed(speed * DegreesToRadians);
    joint->SetMaxMotorTorque(torque);
}

void HingeJoint::SetLimits(bool holds, float lower, float upper) {
    UseLimits = holds;
    // The library requires lower <= upper, so 30 and -10 are stored as -10 and 30.
    LowerLimit = std::fmin(lower, upper);
    UpperLimit = std::fmax(lower, upper);
    auto* joint = static_cast<b2RevoluteJoint*>(Made());
    if (!joint) return;
    joint->SetLimits(LowerLimit * DegreesToRadians, UpperLimit * DegreesToRadians);
    joint->EnableLimit(holds);
}

float HingeJoint::JointAngle() const {
    auto* joint = static_cast<b2RevoluteJoint*>(Made());
    return joint ? joint->GetJointAngle() * RadiansToDegrees : 0;
}

b2Joint* HingeJoint::Make(const Ends& ends) {
    b2RevoluteJointDef definition;
    definition.bodyA = ends.other;
    // With the own body second, the joint's angle is the own angle minus the other one's, less the
    // reference, just as Build measured it.
    definition.bodyB = ends.own;
    definition.localAnchorA = ends.otherAnchor;
    definition.localAnchorB = ends.ownAnchor;
    definition.referenceAngle = ends.referenceAngle;
    definition.collideConnected = ends.bodiesCollide;
    definition.enableMotor = UseMotor;
    definition.motorSpeed = MotorSpeed * DegreesToRadians;
    definition.maxMotorTorque = MotorTorque;
    definition.enableLimit = UseLimits;
    // Sorted once more, since the fields can also be written without SetLimits.
    definition.lowerAngle = std::fmin(LowerLimit, UpperLimit) * DegreesToRadians;
    definition.upperAngle = std::fmax(LowerLimit, UpperLimit) * DegreesToRadians;
    return PhysicsWorld::World().CreateJoint(&definition);
}

// --- Spring ---

constexpr float LeastLength = 0.005f;  // of a spring at rest

void SpringJoint::Describe(Fields& fields) {
    Joint::Describe(fields);
    fields("Distance", Distance);
    fields("Frequency", Frequency);
    fields("Damping", Damping);
}

void SpringJoint::SetSpring(float distance, float frequency, float damping) {
    // Equal values return before the bodies are woken below, so repeated calls let them sleep.
    if (Distance == distance && Frequency == frequency && Damping == damping) return;
    Distance = distance;
    Frequency = frequency;
    Damping = damping;
    auto* joint = static_cast<b2DistanceJoint*>(Made());
    if (!joint) return;
    joint->SetLength(std::fmax(Distance, LeastLength));
    MassChanged();
    // Sleeping bodies aren't simulated; they would stay at the old length until something else
    // woke them.
    joint->GetBodyA()->SetAwake(true);
    joint->GetBodyB()->SetAwake(true);
}

void SpringJoint::MassChanged() { Stiffen(static_cast<b2DistanceJoint*>(Made()), Frequency, Damping); }

b2Joint* SpringJoint::Make(const Ends& ends) {
    b2DistanceJointDef definition;
    definition.bodyA = ends.other;
    definition.bodyB = ends.own;
    definition.localAnchorA = ends.otherAnchor;
    definition.localAnchorB = ends.ownAnchor;
    definition.collideConnected = ends.bodiesCollide;
    definition.length = std::fmax(Distance, LeastLength);
    // The spring works between these two lengths. If they were equal, the library would hold the
    // distance rigidly instead.
    definition.minLength = 0;
    definition.maxLength = 1000;
    b2LinearStiffness(definition.stiffness, definition.damping, Frequency, Damping, ends.other, ends.own);
    return PhysicsWorld::World().CreateJoint(&definition);
}
