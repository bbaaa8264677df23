/*
 * Holds the booster objects and the list of active children, which CheckIfActive fills and
 * OnLateFrame keeps above the target.
 */
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Shows over a ghost which boosters it uses.
class RiderBoosterBehaviour : public Component {
public:
    void CheckIfActive(bool rev, bool invin, bool nit, bool player);

    void Describe(Fields& fields) override;
    // Begins with all three boosters switched off.
    void OnCreate() override { CheckIfActive(false, false, false, false); }
    void OnLateFrame() override;

private:
    Ref<SceneObject> _revive;
    Ref<SceneObject> _invincibility;
    Ref<SceneObject> _nitro;
    Ref<SceneObject> _target;
    vec3 _offset;
    std::vector<Ref<SceneObject>> _activeObjects;
};
