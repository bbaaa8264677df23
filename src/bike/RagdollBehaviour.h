#pragma once

#include <string>
#include <vector>

#include "engine/physics/RigidBody.h"

class BikeControl;

// The rider as he flies off the bike.
class RagdollBehaviour : public Component {
public:
    Ref<RigidBody> RBody;

    void Spawn();  // once, until he is put back
    void Reset();
    void Describe(Fields& fields) override;

private:
    void RiseFromRoad();

    Ref<BikeControl> _bike;
    float _xVelocityMultiplier = 1;
    float _lowLimit = 0;
    float _highLimit = 0;
    bool _spawnOnce = false;
    struct Seat {
        Ref<SceneObject> Part;
        vec3 Place;
        vec3 Turn;
    };
    std::vector<Seat> _seats;  // how his parts sit on the bike
};

// Restarts at once when the rider falls into a pit.
class RagdollEntityTrigger : public Component {
public:
    std::string collName;
    std::string collTag;

    void Reset();
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider&) override { Reset(); }
};
