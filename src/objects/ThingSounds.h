#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// What one hears of things near the rider. Speeds in units a second.

// Knocks when something hits it.
class KnockSound : public Component {
public:
    void Describe(Fields& fields) override;
    void OnContactBegin(const Contact& contact) override;

private:
    std::string Sound;
    float Speed = 2;  // of the softest blow that is heard
};

// Sounds as it sets out.
class MotionSound : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override { _isFast = true; }
    void OnPhysicsStep() override;

private:
    std::string Sound;
    float Speed = 3;
    vec2 Point;  // whose way counts, on the object

    vec2 _place;
    bool _isFast = true;
};

// Sounds as it appears.
class ShowSound : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    std::string Sound;
};
