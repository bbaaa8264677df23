/*
 * Steps the scale once per frame: up past full size, then slowly down, then exactly to 1. Its pace
 * follows the frame rate.
 */
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

// Pops up, a little larger at first. It counts frames. No template has it yet.
class PopInBehaviour : public Component {
public:
    void Describe(Fields& fields) override { fields("ScalingAmount", ScalingAmount); }
    void OnCreate() override { Object().SetLocalScale(vec3(0)); }
    void OnEnable() override {
        done = false;
        segment = 1;
        Object().SetLocalScale(vec3(0, 0, 1));
    }
    void OnFrame() override {
        if (done) return;
        vec3 scale = Object().LocalScale();
        float change = 0;
        // With ScalingAmount 0.1 it grows by 0.25 a frame to 1.25, then loses 0.05 a frame until
        // it is no longer above 1. segment stops it from growing again below 1.2. A step that
        // lands at 1.3 or more ends it without shrinking.
        if (scale.x < 1.2f && segment == 1) {
            change = 2.5f * ScalingAmount;
        } else if (scale.x > 1 && scale.x < 1.3f) {
            segment = 2;
            change = -0.5f * ScalingAmount;
        } else {
            done = true;
        }
        Object().SetLocalScale(done ? vec3(1) : scale + vec3(change, change, 0));
    }

private:
    float ScalingAmount = 0;
    int segment = 1;
    bool done = false;
};

template struct Registered<PopInBehaviour>;
