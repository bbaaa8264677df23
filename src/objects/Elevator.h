#pragma once

#include "engine/physics/RigidBody.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// A platform on a piston that carries the bike up once it has rolled on. A reversed one starts at the top.
class ElevatorBehaviour : public Component, public IResettable {
public:
    bool Reverse = false;
    float MaxDistance = 0;
    float ActivationTime = 0;   // seconds from the bike's arrival to the trip
    float ElevatorTime = 1;     // seconds for a trip
    float GravityIncrease = 1;  // holds the wheels on the platform as it moves
    float ReverseTime = 0;      // seconds until it returns; 0: it doesn't

    void OnBikeEnter();
    void OnBikeExit();
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnFrame() override;

private:
    bool GoesUp() const { return Reverse == _goBack; }
    void SetWheelGravity(float scale) const;
    Routine Go(bool back);
    void EndTrip();

    Ref<RigidBody> _rBody;
    Ref<SceneObject> _hydrolics;  // the piston, 1.5 units tall
    bool _goOnce = true;          // may still be launched
    bool _startedAction = false;  // on a trip, or waiting for one
    bool _onPlank = false;        // the bike is
    bool _inAction = false;       // it moves
    bool _goBack = false;         // the last trip was the return
    float _yPosition = 0;
    vec3 _elevatorPos{0};  // the lower end of its way, in the world
};

// Notices the bike for the elevator.
class ElevatorCollider : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Ref<ElevatorBehaviour> _elevator;
};

class PSElevator : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<ElevatorBehaviour> _elevator;
};
