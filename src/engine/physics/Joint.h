#pragma once

#include "engine/physics/RigidBody.h"

class b2Joint;

// Ties the body of its object to another one, or to the world. Switched off, it lets go.
class Joint : public Component {
public:
    Ref<RigidBody> Connected;  // none: the world
    vec2 Anchor;               // on its own object
    vec2 ConnectedAnchor;      // on the other one's
    bool AutoConnect = true;   // the other anchor is where the own one is when the joint is first made
    bool BodiesCollide = false;

    // Joints are made when the next physics step begins, so that everything can first be put in its place.
    void Connect(Ref<RigidBody> body);  // the connected anchor follows from how they stand then
    void SetAnchor(vec2 anchor);        // the other one stays
    void Rebuild();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    struct Ends;  // the two bodies and anchors as the physics library wants them
    virtual b2Joint* Make(const Ends& ends) = 0;
    virtual void MassChanged() {}  // of either body
    b2Joint* Made() const { return _joint; }

private:
    friend class PhysicsWorld;
    void Build();
    void Break();

    b2Joint* _joint = nullptr;
    bool _isAnchored = false;
    bool _hasPartner = false;   // once it is gone, the joint isn't tied to the world instead
    float _referenceAngle = 0;  // of the own body against the other when they were connected
};

// A wheel on its spring and damper. The frequency doesn't depend on the masses.
class WheelJoint : public Joint {
public:
    float Damping = 0.7f;
    float Frequency = 4;
    float Angle = 90;  // of the spring's axis; 90 is up
    float Travel = 0.25f;

    void SetSuspension(float damping, float frequency, float angle);
    void Describe(Fields& fields) override;

protected:
    b2Joint* Make(const Ends& ends) override;
    void MassChanged() override;
};

// A pivot, with motor and limits. Its angle is that of its own body against the other one, 0 as they were
// connected.
class HingeJoint : public Joint {
public:
    bool UseMotor = false;
    float MotorSpeed = 0;  // degrees a second
    float MotorTorque = 10000;
    bool UseLimits = false;
    float LowerLimit = 0;
    float UpperLimit = 0;

    void SetMotor(bool runs, float speed, float torque);
    void SetLimits(bool holds, float lower, float upper);
    float JointAngle() const;
    void Describe(Fields& fields) override;

protected:
    b2Joint* Make(const Ends& ends) override;
};

// An elastic rope between two points.
class SpringJoint : public Joint {
public:
    float Distance = 1;
    float Frequency = 1;
    float Damping = 0;

    void SetSpring(float distance, float frequency, float damping);
    void Describe(Fields& fields) override;

protected:
    b2Joint* Make(const Ends& ends) override;
    void MassChanged() override;
};
