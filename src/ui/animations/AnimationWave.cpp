#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

// Rocks to and fro. No template has it yet.
class AnimationWave : public Component {
public:
    void Describe(Fields& fields) override {
        fields("intensity", intensity);
        fields("rate", rate);
    }
    void OnFrame() override {
        auto angle = static_cast<float>(std::sin(Time::Now * rate)) * intensity;
        Object().SetLocalEuler({0, 0, angle});
    }

private:
    float intensity = 0;  // degrees
    float rate = 0;       // radians per second
};

template struct Registered<AnimationWave>;
