#include "engine/physics/RigidBody.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Smoothing.h"

static const Registered<RigidBody> registered("RigidBody");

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

void RigidBody::OnEnable() {
    PhysicsWorld::BodyOf(*this);
    Smoothing::Add(Object());
    // Colliders that were there first have stood on their own.
    for (const Ref<Collider>& collider : Object().GetAllInChildren<Collider>())
        if (collider->Body() == this) PhysicsWorld::StateOf(*collider).isStale = true;
}

void RigidBody::OnDisable() {
    PhysicsWorld::Remove(*this);
    Smoothing::Remove(Object());
}

void RigidBody::SetKind(BodyKind kind) {
    if (Kind == kind) return;
    Kind = kind;
    PhysicsWorld::ApplyConstraints(*this);
}

void RigidBody::SetMass(float mass) {
    if (Mass == mass) return;
    if (Mass > 0 && mass > 0) Inertia *= mass / Mass;
    Mass = mass;
    PhysicsWorld::ApplyMass(*this);
    PhysicsWorld::RebuildJointsOf(*this);  // a suspension's stiffness follows from the masses
}

void RigidBody::SetCentreOfMass(vec2 centre) {
    if (CentreOfMass == centre) return;
    CentreOfMass = centre;
    PhysicsWorld::ApplyMass(*this);
}

void RigidBody::SetGravityScale(float scale) {
    GravityScale = scale;
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetGravityScale(scale);
}

void RigidBody::SetConstraints(bool freezeX, bool freezeY, bool freezeRotation) {
    if (FreezeX == freezeX && FreezeY == freezeY && FreezeRotation == freezeRotation) return;
    FreezeX = freezeX;
    FreezeY = freezeY;
    FreezeRotation = freezeRotation;
    PhysicsWorld::ApplyConstraints(*this);
}

vec2 RigidBody::Velocity() const {
    return _state->body ? FromBox(_state->body->GetLinearVelocity()) : vec2(0);
}

void RigidBody::SetVelocity(vec2 velocity) {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetLinearVelocity(ToBox(velocity));
}

float RigidBody::Spin() const {
    return _state->body ? _state->body->GetAngularVelocity() * RadiansToDegrees : 0;
}

void RigidBody::SetSpin(float degreesPerSecond) {
    if (b2Body* body = PhysicsWorld::BodyOf(*this))
        body->SetAngularVelocity(degreesPerSecond * DegreesToRadians);
}

float RigidBody::Angle() const {
    if (!_state->body) return Object().Euler().z;
    PhysicsWorld::Follow(const_cast<RigidBody&>(*this));
    return _state->body->GetAngle() * RadiansToDegrees;
}

vec2 RigidBody::WorldCentreOfMass() const {
    return _state->body ? FromBox(_state->body->GetWorldCenter()) : vec2(Object().Position());
}

vec2 RigidBody::VelocityAt(vec2 point) const {
    return _state->body ? FromBox(_state->body->GetLinearVelocityFromWorldPoint(ToBox(point))) : vec2(0);
}

void RigidBody::AddForce(vec2 force) {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->ApplyForceToCenter(ToBox(force), true);
}

void RigidBody::AddForceAt(vec2 force, vec2 point) {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->ApplyForce(ToBox(force), ToBox(point), true);
}

void RigidBody::AddTorque(float torque) {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->ApplyTorque(torque, true);
}

void RigidBody::MoveTo(vec2 position) {
    b2Body* body = PhysicsWorld::BodyOf(*this);
    if (!body) return;
    if (!_state->hasTarget) _state->targetAngle = body->GetAngle();
    _state->target = position;
    _state->hasTarget = true;
}

void RigidBody::TurnTo(float angle) {
    b2Body* body = PhysicsWorld::BodyOf(*this);
    if (!body) return;
    if (!_state->hasTarget) _state->target = FromBox(body->GetPosition());
    _state->targetAngle = angle * DegreesToRadians;
    _state->hasTarget = true;
}

bool RigidBody::IsAwake() const { return _state->body && _state->body->IsAwake(); }

void RigidBody::WakeUp() {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetAwake(true);
}

void RigidBody::Sleep() {
    if (b2Body* body = PhysicsWorld::BodyOf(*this)) body->SetAwake(false);
}
