#pragma once

#include "objects/ParameterSet.h"

// A platform on ropes or rods. It hangs below the hinges of its template, whose name says how.
class SwingBehaviour : public Component {
public:
    void Reset();
    void OnCreate() override { swingPosition = Object().LocalPosition(); }

private:
    vec3 swingPosition{0};
};

class PSSwing : public Component, public ISaveable {
public:
    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void Describe(Fields& fields) override;

private:
    int layer = 0;  // 0: as the template has it
    Ref<Collider> platformCollider;
    Ref<SwingBehaviour> swingBehaviour;
};
