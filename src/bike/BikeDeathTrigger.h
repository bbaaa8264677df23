#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// The rider's head: what it hits ends the ride, unless a shield holds.
class BikeDeathTrigger : public Component {
public:
    std::string collName;
    std::string collTag;
    bool CrashOnce = false;  // he has crashed since the last restart

    void SetDeath();  // of the player, whichever sensor is asked

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
};
