#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// Feels the zones that the bike rides through, and tells the race.
class BikeEntityTrigger : public Component {
public:
    std::string collName;
    std::string collTag;

    void Reset();
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnFrame() override;

private:
    void ReachFinish() const;
    void FallToDeath() const;
};

// A ghost only cares for the finish.
class AIBikeEntityTrigger : public Component {
public:
    std::string collName;
    std::string collTag;

    void Reset();
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnFrame() override;
};

// Collects what lies near the bike.
class BikeMagnetTrigger : public Component {
public:
    void Reset();
    void OnStart() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    float defaultRadius = 0;
};

// Stays where the bike is. No template has it yet.
class BikeFreezeTrigger : public Component {
public:
    void OnFrame() override;
};
