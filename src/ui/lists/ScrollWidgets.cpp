/*
 * Four components that work independently of each other. One scrolls a vertical list until an item
 * is in the middle, one lays a list at its top and takes off a scrollbar that isn't needed, one
 * follows the content of a list, and one switches a group of button containers.
 */
#include "ui/lists/ScrollWidgets.h"

#include "data/LevelData.h"
#include "engine/scene/Fields.h"
#include "ui/lists/ScrollGeometry.h"

template struct Registered<ScrollViewControlBehaviour>;
template struct Registered<ScrollViewMoveToTopBehaviour>;
template struct Registered<StickToScrollViewBehaviour>;
template struct Registered<ButtonScrollViewBehaviour>;

void ScrollViewControlBehaviour::CenterOnItem(const RectTransform& target) {
    Ref<ScrollView> view = Get<ScrollView>();
    Ref<RectTransform> own = Get<RectTransform>();
    Ref<RectTransform> mask = view->Viewport ? view->Viewport : own;
    // Both heights are taken in the space of this widget, so that they can be subtracted.
    auto height = [&](const RectTransform& widget) {
        return ScrollGeometry::GetWorldPointInWidget(*own, ScrollGeometry::GetWidgetWorldPoint(widget)).y;
    };
    float room = view->Content->Size().y - own->Size().y;
    vec2 position = view->NormalisedPosition();
    // Content of 1000 in a view of 400 can travel 600; a target 150 below the middle lowers the
    // position by 150 / 600 = 0.25. Content that fits leaves it as it is.
    if (room > 0) position.y -= (height(*mask) - height(target)) / room;
    if (view->Movement != ScrollMovement::Unrestricted) position.y = Clamp01(position.y);
    view->SetNormalisedPosition(position);
    scrollRectVerticalNormalizedPosition = position.y;
}

void ScrollViewMoveToTopBehaviour::Describe(Fields& fields) { fields("auto", playsWhenEnabled); }

// Only asks for the work, which the next OnFrame does once.
void ScrollViewMoveToTopBehaviour::OnEnable() { forceRecalculate = forceRecalculate || playsWhenEnabled; }

void ScrollViewMoveToTopBehaviour::OnFrame() {
    if (!forceRecalculate) return;
    forceRecalculate = false;
    Ref<ScrollView> view = Get<ScrollView>();
    float height = view->Content->Size().y;
    bool fits = height < Get<RectTransform>()->Size().y;
    // With the pivot in its middle, this puts the top edge on the anchor: a height of 600 gives
    // -300.
    view->Content->Position.y = -0.5f * height;
    view->SetEnabled(view->VerticalScrollbar || !fits);
    if (view->VerticalScrollbar && fits) {
        scrollbar = std::exchange(view->VerticalScrollbar, nullptr);
        scrollbar->Show(1, 1);
    } else if (!view->VerticalScrollbar && scrollbar) {
        view->VerticalScrollbar = scrollbar;
    }
}

void StickToScrollViewBehaviour::Describe(Fields& fields) {
    fields("ScrollView", List);
    fields("DisableAtScrollOffset", DisableAtScrollOffset);
    fields("_offset", _offset);
}

void StickToScrollViewBehaviour::OnFrame() {
    vec2 place = List->Content->Position;
    // The badge switches itself off, and nothing in this class brings it back.
    if (std::abs(place.y) > DisableAtScrollOffset) return Object().SetActive(false);
    Get<RectTransform>()->Position = place + _offset;
}

void ButtonScrollViewBehaviour::OnCreate() {
    ShowExtraButtons(LevelLineupManager::data().ShowLevelsHeader());
}

void ButtonScrollViewBehaviour::ShowExtraButtons(bool show) {
    // The paths are such as Content/WheelButtonContainer; a container that isn't found is passed
    // over.
    for (const char* name : {"Wheel", "Share", "Video", "Invite"})
        if (Ref<SceneObject> container = Object().Find(std::string("Content/") + name + "ButtonContainer"))
            container->SetActive(show);
}
