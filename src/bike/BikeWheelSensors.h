#pragma once

#include <string>

#include "data/TrackZoneType.h"
#include "engine/physics/Contact.h"

// Passes on what a wheel touches.
class BikeWheelCollider : public Component {
public:
    Signal<const Contact&> collisionEntered;
    Signal<const Contact&> collisionExited;
    Signal<const Contact&> collisionStayed;

    void OnContactBegin(const Contact& contact) override { collisionEntered(contact); }
    void OnContactEnd(const Contact& contact) override { collisionExited(contact); }
    void OnContactStay(const Contact& contact) override { collisionStayed(contact); }
};

// Feels in what a wheel rolls: water, mud or rocks.
class BikeWheelEntityTrigger : public Component {
public:
    Signal<TrackZoneType> OffroadZoneEntered;
    Signal<> OffroadZoneExited;
    std::string collName;  // of the last collider that entered
    std::string collTag;

    void Reset();
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnFrame() override;
};

// Turns the wheel that is seen with the one that rolls. No template has it yet.
class BikeWheelRotation : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<SceneObject> VisualWheel;
    quat _previousRotation{1, 0, 0, 0};
};
