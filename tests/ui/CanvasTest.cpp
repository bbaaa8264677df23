/*
 * Checks against fixed display sizes and safe areas that the canvas gets the right scale and that
 * the safe area's object lies exactly within its bounds.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/render/Display.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "ui/QVTCanvasScaler.h"

TEST(QVTCanvasScaler, FitsTheScreensToTheDisplay) {
    struct Case {
        vec2 size;
        float bottom, scale;
    };
    // The numbers follow the smaller of width / 1024 and height / 576 of the safe area: 2400 by
    // 1080 stays at 1.875 by its height, 1280 by 1080 gets 1.25 by its width.
    for (const Case& test : {Case{{1920, 1080}, 0, 1.875f},
                             {{2400, 1080}, 0, 1.875f},
                             {{1280, 1080}, 0, 1.25f},
                             {{1920, 1080}, 60, 1020.0f / 576}}) {
        Display::SetSize(static_cast<int>(test.size.x), static_cast<int>(test.size.y));
        Display::SetSafeArea({{0, test.bottom}, test.size - vec2(0, test.bottom)});
        SceneObject& object = SceneObject::Create("canvas");
        Canvas& canvas = object.Add<Canvas>();
        object.Add<QVTCanvasScaler>();
        EXPECT_FLOAT_EQ(canvas.Scale, test.scale);
    }
}

TEST(CanvasHelper, KeepsScreensClearOfNotches) {
    Display::SetSize(2048, 1152);
    Display::SetSafeArea({{100, 40}, {1900, 1000}});
    Resources::Load<Template>("Prefabs/UI/Canvas")->Create();
    for (int i = 0; i < 3; ++i) Engine::Frame(0.02, false);
    vec3 corners[4];
    Scene::Find("SafeArea")->Get<RectTransform>()->WorldCorners(corners);
    // The area is given as corner and size, so its far corner is at 100 + 1900 and 40 + 1000.
    EXPECT_NEAR(corners[0].x, 100, 0.01f);
    EXPECT_NEAR(corners[0].y, 40, 0.01f);
    EXPECT_NEAR(corners[2].x, 2000, 0.01f);
    EXPECT_NEAR(corners[2].y, 1040, 0.01f);
}
