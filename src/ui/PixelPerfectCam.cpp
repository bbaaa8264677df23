#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Fields.h"

// One unit of the world is one pixel. No template has it yet.
class PixelPerfectCam : public Component {
public:
    void OnCreate() override { Get<Camera>()->HalfHeight = Display::Size().y / 2; }
};

template struct Registered<PixelPerfectCam>;
