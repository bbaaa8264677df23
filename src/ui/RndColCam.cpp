#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"

// A camera whose background begins with some colour or other. No template has it yet.
class RndColCam : public Component {
public:
    void OnCreate() override {
        Get<Camera>()->Background = {Random::Value(), Random::Value(), Random::Value(), 1};
    }
};

template struct Registered<RndColCam>;
