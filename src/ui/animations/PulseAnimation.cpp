/*
 * Runs a sequence of wait, growth and return while enabled, repeated without end if Loop is set.
 * SmallScale() is both where a pulse returns to and where disabling leaves the object.
 */
#include <cmath>
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/scene/Fields.h"

// Grows and shrinks, once or for as long as it is shown.
class PulseAnimation : public Component {
public:
    void Describe(Fields& fields) override {
        fields("speed", speed);
        fields("scaleFactorX", scaleFactorX);
        fields("scaleFactorY", scaleFactorY);
        fields("scaleFactorSmallX", scaleFactorSmallX);
        fields("scaleFactorSmallY", scaleFactorSmallY);
        fields("scaleFactorRegular", scaleFactorRegular);
        fields("delay", delay);
        fields("Loop", Loop);
    }
    // Sets no scale itself, so the first growth begins from the object's present one.
    void OnEnable() override {
        sequence.emplace(Object());
        sequence->Wait(delay)
            .Scale(Object(), vec3(scaleFactorX, scaleFactorY, scaleFactorRegular), speed)
            .Scale(Object(), SmallScale(), speed)
            .Loops(Loop ? -1 : 1)
            .Start();
    }
    void OnDisable() override {
        sequence->Kill();
        // A pulse may be cut off while large; this keeps the next from starting there.
        Object().SetLocalScale(SmallScale());
    }

private:
    // Mirrored ones stay mirrored.
    vec3 SmallScale() const {
        // The sign comes from the large factor and the size from the small one: -1.05 and 1 give
        // -1, so the object never flips through zero on its way back. The small factors are
        // therefore given as positive.
        return {std::copysign(1.0f, scaleFactorX) * scaleFactorSmallX,
                std::copysign(1.0f, scaleFactorY) * scaleFactorSmallY, scaleFactorRegular};
    }

    float speed = 0.5f;  // seconds for each half
    float scaleFactorX = 1.05f;
    float scaleFactorY = 1.05f;
    float scaleFactorSmallX = 1;
    float scaleFactorSmallY = 1;
    float scaleFactorRegular = 1;
    float delay = 0;
    bool Loop = false;
    std::optional<Sequence> sequence;
};

template struct Registered<PulseAnimation>;
