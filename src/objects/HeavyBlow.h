#pragma once

#include "engine/scene/SceneObject.h"

// Raises dust and shakes the view when it strikes something near the rider.
class HeavyBlow : public Component {
public:
    void Strike(vec2 place);

    void Describe(Fields& fields) override;
    void OnContactBegin(const Contact& contact) override;

private:
    Ref<SceneObject> _dust;
    float Speed = 10;  // of the softest blow that is felt
};
