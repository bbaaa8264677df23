/*
 * Before each draw, sizes and places a sprite from the camera's view angle, so that Middle and
 * Height hold on the screen.
 */
#include "level/ScreenPicture.h"

#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"

template struct Registered<ScreenPicture>;

void ScreenPicture::Describe(Fields& fields) {
    fields("Distance", Distance);
    fields("Middle", Middle);
    fields("Height", Height);
    fields("Fills", Fills);
}

void ScreenPicture::Place(vec2 middle, float height) {
    Middle = middle;
    Height = height;
}

void ScreenPicture::OnBeforeDraw() {
    Ref<Camera> camera = Object().Parent()->Get<Camera>();
    Ref<SpriteRenderer> picture = Get<SpriteRenderer>();
    if (!camera || !picture || !picture->Sprite) return;
    // Half the view's height at this distance: View 90 and Distance 2 give 2, and Height 1 then
    // makes the picture 2 units high.
    float half = std::tan(camera->View * 0.5f * DegreesToRadians) * Distance;
    Rect bounds = picture->Sprite->Bounds();
    vec2 scale(Height * half / bounds.size.y);
    if (Fills) scale.x = 2 * half * Display::Aspect() / bounds.size.x;
    vec2 middle = bounds.min + bounds.size * 0.5f;
    // Taking away the scaled centre puts the sprite's middle on the spot even if its pivot lies
    // elsewhere.
    Object().SetLocalPosition({Middle * half - middle * scale, Distance});
    Object().SetLocalScale({scale, 1});
}
