#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"

// A cloud that drifts through the sky, also while the game is paused.
class UICloudMove : public Component {
public:
    void Describe(Fields& fields) override { fields("speed", speed); }
    void OnStart() override { x = Get<RectTransform>()->Position.x; }
    void OnFrame() override {
        constexpr float ScreenWidth = 1024;
        x += speed * Time::UnscaledDelta;
        Get<RectTransform>()->Position.x = x;
        if (x > ScreenWidth) x -= ScreenWidth;
    }

private:
    float speed = 0;  // units per second
    float x = 0;
};

template struct Registered<UICloudMove>;
