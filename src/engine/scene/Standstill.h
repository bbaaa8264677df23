#pragma once

#include "engine/base/Ref.h"

class Component;
class SceneObject;

// While something covers the game, all that belongs to it stands still: its frames, physics, routines,
// delayed calls, tweens and touches. What has been spared goes on.
class Standstill {
public:
    static void Begin() { _isOn = true; }
    static void End() { _isOn = false; }
    static bool IsOn() { return _isOn; }

    static void Spare(const Component& component);
    static void Spare(const SceneObject& object);  // with everything below it

    // Does this component or object have to wait?
    static bool Holds(const Linkable& thing) { return _isOn && !IsSpared(thing); }

private:
    static bool IsSpared(const Linkable& thing);
    static inline bool _isOn = false;
};
