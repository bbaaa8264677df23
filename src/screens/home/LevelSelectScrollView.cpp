/*
 * Moves the row of chapter pages, by the finger or by a tween, and reports both to the window as
 * events. A drag stops the tween, passes a short dead zone and then drives the scroll rect; its
 * end sends speed and offset, from which the listener can choose a page. Render then starts the
 * tween toward the page in the state. _lastVelocityX carries the speed from the scrolling to the
 * end of the drag.
 */
#include "screens/home/LevelSelectScrollView.h"

#include <algorithm>
#include <cmath>

#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"

template struct Registered<LevelSelectAnimation>;
template struct Registered<LevelSelectScrollView>;

// With false the glide was broken off, so OnTweenDone isn't called and nobody hears that a page
// was reached.
void LevelSelectAnimation::Stop(bool targetReached) {
    Tweens.Active = false;
    IsPlaying = false;
    if (Target) Target->StopMovement();
    if (targetReached) OnTweenDone();
}

void LevelSelectAnimation::OnFrame() {
    if (Step() && Listener) Listener->OnRectChang();
}

void LevelSelectScrollView::Describe(Fields& fields) {
    fields("_rect", _rect);
    fields("_tween", _tween);
    fields("_preferedWidth", _preferedWidth);
}

// Before the first race the pages can't be dragged; OnDragEnd asks Horizontal again so that a
// flick doesn't turn them either.
void LevelSelectScrollView::AllowScrolling() { _rect->Horizontal = PlayerState::RaceCount > 0; }

void LevelSelectScrollView::OnEnable() {
    _window = FindWindow();
    AllowScrolling();
    _rect->SetEnabled(true);  // a drag may have been broken off
    _rectT = _rect->Content;
    _tween->Target = _rect;
    _tween->OnTweenDone = Action<>(this, &LevelSelectScrollView::OnScrollDone);
    _tween->Listener = this;
    if (PlayerState::RaceCount > 0)
        _rect->Changed.AddOnce(Action<vec2>(this, &LevelSelectScrollView::OnScrollChanged));
    // Last, because Render needs _rectT and the tween's links that are set above.
    UIView::OnEnable();
}

void LevelSelectScrollView::OnDisable() {
    _rect->Changed.Remove(Action<vec2>(this, &LevelSelectScrollView::OnScrollChanged));
    _tween->OnTweenDone = nullptr;
}

void LevelSelectScrollView::Tell(const char* event, std::any data) const {
    if (_window) _window->EventDispatcher().Dispatch({std::move(data), {}, event});
}

// --- Gliding ---

// Where the content lies when the page is in view.
float LevelSelectScrollView::ItemToAnchored() const {
    auto place =
        static_cast<float>(RoundEven(_preferedWidth * static_cast<float>(State().CurrentPosition), 4));
    float end = _preferedWidth * static_cast<float>(State().SectionCount);
    return -std::clamp(place, 0.0f, std::max(end, 0.0f));
}

void LevelSelectScrollView::Render() {
    if (State().PointerDown || !_rectT) return;
    _tween->Tweens.SetStartValue(_rectT->Position.x);
    _tween->Tweens.SetEndValue(ItemToAnchored());
    // Content without a width can't be scrolled yet, so the failure is reported instead of playing
    // the tween.
    if (std::abs(_rectT->SizeDelta.x) < 0.001f) return Tell(EventSectionScrollFailed);
    _tween->Play();
}

void LevelSelectScrollView::OnRectChang() {
    // This movement comes from the tween, not from the finger; its speed must not count as a flick
    // later.
    _lastVelocityX = 0;
    Tell(Drag, PointerUpEventData{0, _rect->NormalisedPosition().x});
}

void LevelSelectScrollView::OnScrollDone() { Tell(EventScrollDone); }

// --- The finger ---

void LevelSelectScrollView::OnPointerDown(PointerEvent&) {
    _rect->StopMovement();
    _lastVelocityX = 0;
}

void LevelSelectScrollView::OnPointerUp(PointerEvent&) { _rect->StopMovement(); }

void LevelSelectScrollView::OnDragBegin(PointerEvent& event) {
    _tween->Stop(false);
    // Switched off until the finger has left the dead zone. OnDrag switches it on, and so does
    // OnDragEnd if the drag ends before that.
    _rect->SetEnabled(false);
    _startPoint = event.Position;
    _lastVelocityX = _direction = 0;
    _allowScroll = false;
    _activateOnce = true;
    Tell(PointerDown);
}

// The pages begin to follow from where the finger has left its first 15 pixels, without a jump.
void LevelSelectScrollView::OnDrag(PointerEvent& event) {
    float moved = event.Position.x - _startPoint.x;
    // From a start at 100, a finger at 110 moves nothing and sets _direction to 15. At 120 the
    // drag is let through as 105. Once let through, it stays so, even if the finger comes back
    // near the start.
    if (!_allowScroll && std::abs(moved) < _minDistance) {
        _direction = moved == 0 ? 0 : std::copysign(_minDistance, moved);
        return;
    }
    _allowScroll = true;
    _rect->SetEnabled(true);
    PointerEvent followed = event;
    followed.Position.x -= _direction;
    _rect->OnDrag(followed);
}

void LevelSelectScrollView::OnScrollChanged(vec2 position) {
    _lastVelocityX = _rect->Velocity().x;
    // Once for each drag, at the first scrolling after its start.
    if (std::exchange(_activateOnce, false)) Tell(PointerDown);
    Tell(Drag, PointerUpEventData{_lastVelocityX, position.x});
}

void LevelSelectScrollView::OnDragEnd(PointerEvent& event) {
    _rect->SetEnabled(true);
    // Stops the pages before their offset is read below, so that they don't drift on by
    // themselves. _lastVelocityX still holds the speed from before.
    _rect->StopMovement();
    // A flick between two frames has moved nothing yet.
    float way = event.Position.x - event.PressPosition.x;
    // Pressed at 300 and let go at 200, the way of -100 stands in for the missing speed. It is a
    // distance, not a speed, but its sign gives the direction.
    if (_lastVelocityX == 0 && _rect->Horizontal && std::abs(way) > _minDistance + UiEvents::DragThreshold)
        _lastVelocityX = way;
    // A way of 40 with a speed of -200 gives a negative product, so the speed becomes 0.
    if (way * _lastVelocityX < 0) _lastVelocityX = 0;  // he turned back: the nearest page counts
    Tell(PointerUp, PointerUpEventData{_lastVelocityX, _rect->NormalisedPosition().x});
    SetDirty();  // also back to the same page: it never stops between two
}
