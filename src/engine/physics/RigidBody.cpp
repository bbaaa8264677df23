/*
 * Offers a body of the physics world as a component of the scene. Setters store their value in a
 * field and pass it on to the b2Body, so the field still holds when the body is made later or
 * anew. What acts on the body goes through BodyFor, which refuses values that are no numbers and
 * makes the body if it can; what depends on its place goes through BodyNow, which first takes over
 * a pose that code has just set.
 */
#include "engine/physics/RigidBody.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Smoothing.h"

template struct Registered<RigidBody>;

RigidBody::RigidBody() : _state(std::make_unique<State>()) {}

RigidBody::~RigidBody() { PhysicsWorld::Remove(*this); }

void RigidBody::Describe(Fields& fields) {
    fields("Kind", Kind);
    fields("Mass", Mass);
    fields("Inertia", Inertia);
    fields("CentreOfMass", CentreOfMass);
    fields("GravityScale", GravityScale);
    fields("Drag", Drag);
    fields("TurningDrag", TurningDrag);
    fields("FreezeX", FreezeX);
    fields("FreezeY", FreezeY);
    fields("FreezeRotation", FreezeRotation);
}

// Marking the colliders stale makes the next FollowScene look for their body again, and they find
// this one if it is the nearest.
void RigidBody::OnEnable() {
    PhysicsWorld::BodyOf(*this);
    Smoothing::Add(Object());
    // Colliders that were there first have stood on their own.
    for (const Ref<Collider>& collider : Object().GetAllInChildren<Collider>())
        PhysicsWorld::StateOf(*collider).isStale = true;
}

void RigidBody::OnDisable() {
    PhysicsWorld::Remove(*this);
    Smoothing::Remove(Object());
}

void RigidBody::SetKind(BodyKind kind) {
    if (Kind == kind) return;
    Kind = kind;
    PhysicsWorld::ApplyConstraints(*this);
    // Nothing slows a kinematic body down, so speed from before would carry it on for good.
    if (kind == BodyKind::Kinematic) Stop();
}

void RigidBody::SetMass(float mass) {
    if (Mass == mass || !IsNumber(mass)) return;
    // Keeps the mass distribution: from Mass 2 to 6 an Inertia of 0.5 becomes 1.5, and 0 stays 0,
    // still to be taken from the shapes.
    if (Mass > 0 && mass > 0) Inertia *= mass / Mass;
    Mass = mass;
    PhysicsWorld::ApplyMass(*this);
}

void RigidBody::SetCentreOfMass(vec2 centre) {
    // NaN is refused here, so the middle of the shapes can be chosen through the field but not
    // through this call.
    if (CentreOfMass == centre || !IsNumber(centre)) return;
    CentreOfMass = centre;
    PhysicsWorld::ApplyMass(*this);
}

void RigidBody::SetGravityScale(float scale) {
    if (GravityScale == scale || !IsNumber(scale)) return;
    GravityScale = scale;
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) {
        body->SetGravityScale(scale);
        // A sleeping body wouldn't feel the new gravity.
        body->SetAwake(true);
    }
}

void RigidBody::SetDrag(float drag, float turningDrag) {
    Drag = drag;
    TurningDrag = turningDrag;
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) {
        body->SetLinearDamping(drag);
        body->SetAngularDamping(turningDrag);
    }
}

void RigidBody::SetConstraints(bool freezeX, bool freezeY, bool freezeRotation) {
    if (FreezeX == freezeX && FreezeY == freezeY && FreezeRotation == freezeRotation) return;
    FreezeX = freezeX;
    FreezeY = freezeY;
    FreezeRotation = freezeRotation;
    PhysicsWorld::ApplyConstraints(*this);
}

// --- Moving ---

vec2 RigidBody::Velocity() const {
    return _state->body ? FromBox(_state->body->GetLinearVelocity()) : vec2(0);
}

void RigidBody::SetVelocity(vec2 velocity) {
    if (b2Body* body = BodyFor(velocity)) body->SetLinearVelocity(ToBox(velocity));
}

float RigidBody::Spin() const {
    return _state->body ? _state->body->GetAngularVelocity() * RadiansToDegrees : 0;
}

void RigidBody::SetSpin(float degreesPerSecond) {
    if (b2Body* body = BodyFor(degreesPerSecond))
        body->SetAngularVelocity(degreesPerSecond * DegreesToRadians);
}

void RigidBody::Stop() {
    SetVelocity(vec2(0));
    SetSpin(0);
    PhysicsWorld::ForgetPushes(*this);
}

float RigidBody::Angle() const {
    const b2Body* body = BodyNow();
    return body ? body->GetAngle() * RadiansToDegrees : Object().Euler().z;
}

vec2 RigidBody::WorldCentreOfMass() const {
    const b2Body* body = BodyNow();
    return body ? FromBox(body->GetWorldCenter()) : vec2(Object().Position());
}

void RigidBody::AddForce(vec2 force) {
    if (b2Body* body = BodyFor(force)) body->ApplyForceToCenter(ToBox(force), true);
}

void RigidBody::AddForceAt(vec2 force, vec2 point) {
    // Checking the sum covers both, since NaN in either one makes it NaN. BodyNow then moves the
    // body to where its object is, because the lever arm is measured from the present centre of
    // mass.
    b2Body* body = BodyFor(force + point);
    if (body && BodyNow()) body->ApplyForce(ToBox(force), ToBox(point), true);
}

void RigidBody::AddTorque(float torque) {
    if (b2Body* body = BodyFor(torque)) body->ApplyTorque(torque, true);
}

// Just notes the target, and a later call replaces it; Simulate turns it into a speed and forgets
// it after the step.
void RigidBody::MoveTo(vec2 position) {
    if (BodyFor(position)) _state->target = position;
}

void RigidBody::TurnTo(float angle) {
    if (BodyFor(angle)) _state->targetAngle = angle * DegreesToRadians;
}

bool RigidBody::IsAwake() const { return _state->body && _state->body->IsAwake(); }

void RigidBody::WakeUp() {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetAwake(true);
}

void RigidBody::Sleep() {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetAwake(false);
}

// --- Inside ---

bool RigidBody::IsNumber(vec2 value) const {
    constexpr float Most = 1e9f;  // and what follows from it must stay one
    // Comparisons with NaN are false, so NaN fails here together with infinity and anything from
    // 1e9 up. The complaint shares its flag with PhysicsWorld, so a body logs one problem in all.
    if (std::abs(value.x) < Most && std::abs(value.y) < Most) return true;
    if (!std::exchange(_state->hasComplained, true))
        Log::Error(Object().Path() + " (RigidBody): was given a value that is no number");
    return false;
}

b2Body* RigidBody::BodyFor(vec2 value) { return IsNumber(value) ? PhysicsWorld::BodyOf(*this) : nullptr; }

const b2Body* RigidBody::BodyNow() const {
    // Const for the caller, though the b2Body may be moved: it just catches up with its object.
    if (_state->body) PhysicsWorld::Follow(const_cast<RigidBody&>(*this));
    return _state->body;
}
