#include "rewards/wheel/WheelScrollView.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/ui/LayoutGroup.h"
#include "rewards/wheel/SpinManager.h"

static const Registered<SpinWheel2D> look("SpinWheel2D");
static const Registered<SpinWheelBehaviour> wheel("SpinWheelBehaviour");
static const Registered<WheelScrollViewController> controller("WheelScrollViewController");
static const Registered<WheelScrollViewBehaviour> row("WheelScrollViewBehaviour");

// Where the middle of an item lies in another rectangle.
static vec3 MiddleIn(const RectTransform& space, RectTransform& item) {
    return space.Object().ToLocal(item.Object().ToWorld(vec3(item.Rect().Middle(), 0)));
}

// --- One wheel ---

void SpinWheel2D::UpdateImage(float value) {
    lastValue = currentValue;
    currentValue = value;
    Object().SetLocalScale(vec3(std::max(1 - value, 0.0f)));
}

void SpinWheelBehaviour::Describe(Fields& fields) { fields("spinWheel2D", spinWheel2D); }

float SpinWheelBehaviour::CenterOnItem(RectTransform& item) {
    itemCenterPositionInScroll = MiddleIn(*scrollRectTransform, item);
    return itemCenterPositionInScroll.x;
}

void SpinWheelBehaviour::OnFrame() {
    if (!scrollRectTransform) return;
    distanceToCenterX = std::abs(CenterOnItem(*Get<RectTransform>()) / 11);
    spinWheel2D->UpdateImage(distanceToCenterX / 100);
}

// --- The finger ---

void WheelScrollViewController::Describe(Fields& fields) {
    fields("TweenTakeoverVelocity", TweenTakeoverVelocity);
}

void WheelScrollViewController::OnCreate() {
    _scrollRect = Get<ScrollView>();
    _content = _scrollRect->Content;
    _scrollRectTransform = Get<RectTransform>();
}

void WheelScrollViewController::OnDragBegin(PointerEvent&) {
    ScrollDelegate(true);
    _dragging = true;
}

void WheelScrollViewController::OnDragEnd(PointerEvent&) {
    _dragging = false;
    _justEndedDragging = true;
}

float WheelScrollViewController::CenterOnItem(RectTransform& target) {
    return MiddleIn(*_scrollRectTransform, target).x;
}

void WheelScrollViewController::OnFrame() {
    constexpr float Farthest = 3000;
    if (_scrollRect->Velocity() == _scrollRectVelocity && !_justEndedDragging) return;
    _scrollRectVelocity = _scrollRect->Velocity();
    if (_dragging || std::abs(_scrollRectVelocity.x) > TweenTakeoverVelocity) return;
    _justEndedDragging = false;
    Ref<SceneObject> nearest;
    float least = Farthest;
    for (const auto& child : LaidOutChildren(_content->Object())) {
        float distance = std::abs(CenterOnItem(*child));
        if (distance >= least) continue;
        least = distance;
        nearest = child->Object();
    }
    if (!nearest) return;
    ScrollDelegate(false);
    _scrollRect->StopMovement();
    PointerEvent event;
    UiEvents::Send(*nearest, Callback::PointerClick, event);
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

int WheelScrollViewBehaviour::FirstChoice() { return SpinManager::Instance().CanSpinRegular() ? 0 : 1; }

void WheelScrollViewBehaviour::OnEnable() {
    _selectedIndex = FirstChoice();
    _halfScrollRectX = _scrollRectTransform->Size().x / 2;
}

void WheelScrollViewBehaviour::SetUp() {
    while (_container->ChildCount() > 0) _container->Child(0).DestroyNow();
    _spinWheelBehaviours.clear();
    _wheelToogles.clear();
    _activeStyleToggle = nullptr;
    for (const Ref<Template>& original : _wheels) {
        SceneObject& made = original->CreateInactive(_container.Get());
        Ref<SpinWheelBehaviour> wheel = made.Get<SpinWheelBehaviour>();
        wheel->scrollRectTransform = _scrollRectTransform;
        wheel->scrollRect = _scrollRect;
        _spinWheelBehaviours.push_back(wheel);
        _wheelToogles.push_back(made.Get<Toggle>());
        _wheelToogles.back()->Group = _container->Get<ToggleGroup>();
        made.SetActive(true);
        wheel->clickIndexDelegate->indexDelegate = Action<int>(this, &WheelScrollViewBehaviour::PressedItem);
    }
    // They have their places before they are first drawn.
    for (const auto& layout : _container->GetAll<LayoutController>()) layout->Arrange();
    _scrollViewController->ScrollDelegate = Action<bool>(this, &WheelScrollViewBehaviour::SetIsScrolling);
}

void WheelScrollViewBehaviour::Load() {
    _halfScrollRectX = _scrollRectTransform->Size().x / 2;
    CenterOnSelectedItemSmooth(FirstChoice(), 0);
}

bool WheelScrollViewBehaviour::SetToggleByIndex(int index) {
    if (!Object().IsShown() || index < 0 || index >= static_cast<int>(_wheelToogles.size())) return false;
    if (_activeStyleToggle) _activeStyleToggle->SetIsOn(false);
    _activeStyleToggle = _wheelToogles[static_cast<std::size_t>(index)];
    _activeStyleToggle->SetIsOn(true);
    return true;
}

void WheelScrollViewBehaviour::CenterOnSelectedItemSmooth(int index, int duration) {
    _selectedIndex = index;
    if (!SetToggleByIndex(index)) return;
    SnapTo(*Wheel(index).Get<RectTransform>(),
           duration == -1 ? TweeningDuration : static_cast<float>(duration), index);
}

void WheelScrollViewBehaviour::SnapTo(RectTransform& target, float duration, int myindex) {
    float start = _contentRectTransform->Position.x;
    _contentRectTransform->Rect();
    float content = _scrollRect->Object().ToLocal(_contentRectTransform->Object().Position()).x;
    float end = _halfScrollRectX + content - MiddleIn(*_scrollRect->Get<RectTransform>(), target).x;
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
    _lastSelectedIndex = myindex;
}

void WheelScrollViewBehaviour::SetIsScrolling(bool isScrolling) {
    if (isScrolling) Tween::Stop(Object(), "snap");
}

void WheelScrollViewBehaviour::PressedItem(int index) {
    if (!panelDelegate) return Log::Warning("panelDelegate is null");
    panelDelegate(index);
}
