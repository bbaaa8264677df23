/*
 * Builds a row of wheels from templates, keeps one of them chosen and moves the row until that one
 * stands in the middle. SetUp has to run before a wheel can be chosen, because it makes the
 * toggles that an index refers to. Choosing a wheel switches the toggles and then slides the
 * content, either at once or with a tween that scrolling by hand stops. Meanwhile the wheels scale
 * themselves every frame by their distance from the middle, and a press on one is passed on
 * through a delegate.
 */
#include "rewards/wheel/WheelScrollView.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/ui/LayoutGroup.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/lists/ScrollGeometry.h"

template struct Registered<SpinWheel2D>;
template struct Registered<SpinWheelBehaviour>;
template struct Registered<WheelScrollViewController>;
template struct Registered<WheelScrollViewBehaviour>;

// --- One wheel ---

void SpinWheel2D::UpdateImage(float value) { Object().SetLocalScale(vec3(std::max(1 - value, 0.0f))); }

void SpinWheelBehaviour::Describe(Fields& fields) { fields("spinWheel2D", spinWheel2D); }

void SpinWheelBehaviour::OnFrame() {
    constexpr float Farthest = 1100;  // units from the middle
    constexpr float OutOfView = 890;  // the next wheel rests there, and would be seen while the window grows
    // SetUp hands this over after the wheel is made; until then there is nothing to measure
    // against.
    if (!scrollRectTransform) return;
    vec3 middle = ScrollGeometry::GetWidgetWorldPoint(*Get<RectTransform>());
    float distance = std::abs(ScrollGeometry::GetWorldPointInWidget(*scrollRectTransform, middle).x);
    // At 550 units the value is 0.5 and the wheel has half its size; at 880 it is 0.8, which
    // leaves a fifth. From 890 on it is 1, so the scale drops to 0.
    spinWheel2D->UpdateImage(distance < OutOfView ? distance / Farthest : 1);
}

// --- The row ---

void WheelScrollViewBehaviour::Describe(Fields& fields) {
    fields("_container", _container);
    fields("_contentRectTransform", _contentRectTransform);
    fields("_scrollRectTransform", _scrollRectTransform);
    fields("_scrollRect", _scrollRect);
    fields("_scrollViewController", _scrollViewController);
    fields("_wheels", _wheels);
    fields("TweeningDuration", TweeningDuration);
}

void WheelScrollViewBehaviour::SetUp() {
    while (_container->ChildCount() > 0) _container->Child(0).DestroyNow();
    // These toggles belonged to the children just destroyed. If they stayed, indexes would lead to
    // wheels that are gone.
    _wheelToogles.clear();
    _activeStyleToggle = nullptr;
    for (const Ref<Template>& original : _wheels) {
        // Made inactive, so that the scroll rect and the toggle group are set before the wheel
        // runs its first frame.
        SceneObject& made = original->CreateInactive(_container.Get());
        Ref<SpinWheelBehaviour> wheel = made.Get<SpinWheelBehaviour>();
        wheel->scrollRectTransform = _scrollRectTransform;
        _wheelToogles.push_back(made.Get<Toggle>());
        _wheelToogles.back()->Group = _container->Get<ToggleGroup>();
        made.SetActive(true);
        // The wheel fills clickIndexDelegate in its OnCreate, so this line must not come before
        // that has run.
        wheel->clickIndexDelegate->indexDelegate = Action<int>(this, &WheelScrollViewBehaviour::PressedItem);
    }
    // They have their places before they are first drawn.
    for (const auto& layout : _container->GetAll<LayoutController>()) layout->Arrange();
    _scrollViewController->ScrollDelegate = Action<bool>(this, &WheelScrollViewBehaviour::SetIsScrolling);
}

void WheelScrollViewBehaviour::Load() {
    // A duration of 0 puts the wheel in its place without a slide.
    CenterOnSelectedItemSmooth(SpinManager::Instance().CanSpinRegular() ? 0 : 1, 0);
}

bool WheelScrollViewBehaviour::SetToggleByIndex(int index) {
    // A hidden row or an index out of range changes nothing, and the caller learns of it from the
    // result.
    if (!Object().IsShown() || index < 0 || index >= static_cast<int>(_wheelToogles.size())) return false;
    // Off comes before on: if the same wheel is chosen again, it still ends up on.
    if (_activeStyleToggle) _activeStyleToggle->SetIsOn(false);
    _activeStyleToggle = _wheelToogles[static_cast<std::size_t>(index)];
    _activeStyleToggle->SetIsOn(true);
    return true;
}

void WheelScrollViewBehaviour::CenterOnSelectedItemSmooth(int index, int duration) {
    // A refused index must not get as far as Wheel(), whose at() throws when it is out of range.
    if (!SetToggleByIndex(index)) return;
    SnapTo(*Wheel(index).Get<RectTransform>(),
           duration == -1 ? TweeningDuration : static_cast<float>(duration));
}

void WheelScrollViewBehaviour::SnapTo(const RectTransform& target, float duration) {
    float start = _contentRectTransform->Position.x;
    float end = start - _scrollViewController->CenterOnItem(target);
    // The scroll's own motion and an earlier snap move the same content, so both end before a new
    // position is set.
    _scrollRect->StopMovement();
    Tween::Stop(Object(), "snap");
    if (std::abs(duration) < 0.01f) {
        _contentRectTransform->Position = {end, 0};
    } else {
        Ref<RectTransform> moved = _contentRectTransform;
        Tween::Run(Object(), "snap",
                   {.From = vec4(start),
                    .To = vec4(end),
                    .Seconds = duration,
                    .Ease = Ease::SineOut,
                    .OnStep = [moved](vec4 value) {
                        moved->Position = {value.x, 0};
                    }});
    }
}

void WheelScrollViewBehaviour::SetIsScrolling(bool isScrolling) {
    // Otherwise the tween would go on writing the position against the finger. The end of
    // scrolling needs nothing here.
    if (isScrolling) Tween::Stop(Object(), "snap");
}

void WheelScrollViewBehaviour::PressedItem(int index) {
    if (!panelDelegate) return Log::Warning("nobody hears which prize was pressed");
    panelDelegate(index);
}
