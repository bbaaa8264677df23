#pragma once

#include <limits>
#include <memory>

#include "engine/base/Math.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/SceneObject.h"

class b2Body;

enum class BodyKind { Static, Kinematic, Dynamic };
template <>
inline constexpr std::string_view EnumNames<BodyKind>[] = {"static", "kinematic", "dynamic"};

// Makes its object move by the laws of physics. Angles in degrees, counter-clockwise; speeds in units a
// second.
class RigidBody : public Component {
public:
    RigidBody();
    ~RigidBody() override;

    BodyKind Kind = BodyKind::Dynamic;
    float Mass = 1;
    float Inertia = 0;  // about the centre of mass; 0: as its shapes have it
    vec2 CentreOfMass{std::numeric_limits<float>::quiet_NaN()};  // no number: the middle of its shapes
    float GravityScale = 1;
    float Drag = 0;
    float TurningDrag = 0.05f;
    bool FreezeX = false;
    bool FreezeY = false;
    bool FreezeRotation = false;

    void SetKind(BodyKind kind);  // one that becomes kinematic stops first
    void SetMass(float mass);     // its inertia changes in proportion
    void SetCentreOfMass(vec2 centre);
    void SetGravityScale(float scale);
    void SetDrag(float drag, float turningDrag);
    void SetConstraints(bool freezeX, bool freezeY, bool freezeRotation);

    vec2 Velocity() const;  // of the centre of mass
    void SetVelocity(vec2 velocity);
    float Spin() const;
    void SetSpin(float degreesPerSecond);
    void Stop();          // what pushed it is forgotten, too
    float Angle() const;  // goes on counting beyond a full turn
    vec2 WorldCentreOfMass() const;

    // Each acts for one physics step.
    void AddForce(vec2 force);
    void AddForceAt(vec2 force, vec2 point);
    void AddTorque(float torque);

    // Kinematic bodies: there within the next step, taking along what stands on them.
    void MoveTo(vec2 position);
    void TurnTo(float angle);

    bool IsAwake() const;
    void WakeUp();
    void Sleep();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Joint;
    friend class PhysicsWorld;
    struct State;

    bool IsNumber(vec2 value) const;  // says so if it isn't one
    bool IsNumber(float value) const { return IsNumber(vec2(value)); }
    b2Body* BodyFor(vec2 value);
    b2Body* BodyFor(float value) { return BodyFor(vec2(value)); }
    const b2Body* BodyNow() const;  // where code may just have put its object

    std::unique_ptr<State> _state;
};
