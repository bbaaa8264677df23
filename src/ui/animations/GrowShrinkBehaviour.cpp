/*
 * Swings _state between 0 and 1 and sizes the rectangle by it, from its first size to _scaleTo
 * times that.
 */
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"

// Breathes, in its size. No template has it yet.
class GrowShrinkBehaviour : public Component {
public:
    void Describe(Fields& fields) override {
        fields("_scaleTime", _scaleTime);
        fields("_scaleTo", _scaleTo);
    }
    void OnCreate() override { _ogSize = Get<RectTransform>()->SizeDelta; }
    void OnFrame() override {
        // _scaleTime is the seconds for one way, so it mustn't be 0.
        _state += Time::Delta / _scaleTime * static_cast<float>(_growDirection);
        // A frame may carry _state slightly past an end. The direction is set rather than flipped,
        // so it can't get stuck out there.
        if (_state > 1) _growDirection = -1;
        if (_state < 0) _growDirection = 1;
        Get<RectTransform>()->SizeDelta = _ogSize * Lerp(1, _scaleTo, _state);
    }

private:
    float _scaleTime = 1;
    float _scaleTo = 0.9f;
    int _growDirection = 1;
    float _state = 0;
    vec2 _ogSize{0};
};

template struct Registered<GrowShrinkBehaviour>;
