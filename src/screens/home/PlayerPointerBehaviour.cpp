/*
 * Turns and moves the arrow and keeps the circle at its tip upright by turning it the opposite
 * way. The helmet is a child of the circle, so it stays upright too. Clicks on the circle go to
 * clickDelegate.
 */
#include "screens/home/PlayerPointerBehaviour.h"

#include "core/StartupState.h"
#include "engine/animation/Tween.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"

template struct Registered<PlayerPointerBehaviour>;

void PlayerPointerBehaviour::OnCreate() {
    Ref<SceneObject> circle = Object().Find("Visual/PlayerPointer/PlayerCircle");
    rectTransform = Get<RectTransform>();
    playerCircleRectTransform = circle->Get<RectTransform>();
    circle->Get<Button>()->Clicked.Add(Action<>(this, &PlayerPointerBehaviour::OnClick));
}

void PlayerPointerBehaviour::OnEnable() {
    // At most one helmet is made. If the game isn't ready yet or the template is missing, the next
    // OnEnable tries again.
    if (!StartupState::Initialized || helmet) return;
    auto made = Resources::Load<Template>("Prefabs/Riders/MainHelmet");
    if (!made) return;
    helmet = &made->Create(&playerCircleRectTransform->Object());
    helmet->SetLocalPose({-2.5f, 2.8f, 0}, quat(1, 0, 0, 0), vec3(1));
}

void PlayerPointerBehaviour::SetAngle(float angle) {
    Object().SetLocalEuler({0, 0, angle});
    // The circle inherits the arrow's turn: 30 degrees there and -30 here add up to 0.
    playerCircleRectTransform->Object().SetLocalEuler({0, 0, -angle});
}

// Covers turns that didn't come through SetAngle, such as those of a parent's animation on this
// object.
void PlayerPointerBehaviour::OnFrame() {
    float angle = Object().LocalEuler().z;
    SceneObject& circle = playerCircleRectTransform->Object();
    if (circle.LocalEuler().z != -angle) circle.SetLocalEuler({0, 0, -angle});
}

void PlayerPointerBehaviour::SetPosition(vec2 pos, bool animate) {
    if (!animate) return OnTweenUpdatePosition(pos);
    // Starts from the present position, so a move that begins halfway through another one doesn't
    // jump. The position travels in x and y of the vec4.
    Tween::Run(Object(), "move_" + Object().Name(),
               {.From = vec4(anchoredPosition(), 0, 0),
                .To = vec4(pos, 0, 0),
                .Seconds = 0.5f,
                .OnStep = [this](vec4 value) {
                    OnTweenUpdatePosition({value.x, value.y});
                }});
}

void PlayerPointerBehaviour::OnClick() { clickDelegate(); }
