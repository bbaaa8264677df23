#pragma once

#include "engine/ui/RectTransform.h"

// A race against another player goes on while its rider lies on the ground or looks at a menu: clock and race
// meter stay in view there. Before the start there is nothing to see of it yet.
class StandingsBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<SceneObject> _race;
    Ref<SceneObject> _before;   // has that place until the start
    Ref<RectTransform> _below;  // hangs so much lower until then
    float _lowered = 0;
    vec2 _usualPlace{0};
};
