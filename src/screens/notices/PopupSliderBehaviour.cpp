/*
 * Moves a band between _hidePos and _showPos, driven by tweens, a timer and the finger. Init comes
 * first, since it finds the labels that SetData fills and works out both positions. Show starts
 * the timer and the slide, OnFrame counts down and calls Hide, and Hide destroys the object once
 * it has slid out. _isOpened is false as soon as the band is leaving, and _isPressed stops the
 * countdown during a drag.
 */
#include "screens/notices/PopupSliderBehaviour.h"

#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

template struct Registered<PopupSliderBehaviour>;

static constexpr const char* Slide = "slide";

void PopupSliderBehaviour::CheckIfReady() {
    // The children are looked up once, so Init can be called again on a slider that is reused.
    if (std::exchange(_initialised, true)) return;
    _title = Object().Find("MessagePanel/TitleText")->Get<Label>();
    _message = Object().Find("MessagePanel/MessageText")->Get<Label>();
    _closeText = Object().Find("ClosePanel/Text")->Get<Label>();
    _rt = Get<RectTransform>();
}

void PopupSliderBehaviour::Init() {
    constexpr float BelowEdge = 3;
    CheckIfReady();
    Object().SetName("Notification");
    _rt->Rect();  // its template's place counts no more
    _rt->AnchorMin = {0, 1};
    _rt->AnchorMax = {1, 1};
    _rt->SetOffsets({0, 0}, {0, _height});
    _hidePos = _rt->Position;
    // At the height of 80, _showPos lies 83 below _hidePos, and the band starts out 3 below it.
    _showPos = _hidePos - vec2(0, BelowEdge + _height);
    _rt->Position = _hidePos - vec2(0, BelowEdge);
}

void PopupSliderBehaviour::SetData(const std::vector<std::string>& data, NotificationPopupType) {
    if (data.size() < 2) return;
    _title->SetText(data[0]);
    _message->SetText(data[1]);
    // A text that isn't a number gives 0 seconds, so the band leaves as soon as a frame is
    // counted. Without a third entry the time stays as it was, 15 at first.
    if (data.size() > 2) _setUpTime = ParseFloat(data[2]).value_or(0);
    if (data.size() > 3) _closeText->SetText(data[3]);
}

void PopupSliderBehaviour::SlideTo(vec2 place, float seconds, std::function<void()> then) {
    Tween::Run(Object(), Slide,
               {.From = vec4(_rt->Position, 0, 0),
                .To = vec4(place, 0, 0),
                .Seconds = seconds,
                .OnStep = [this](vec4 value) { _rt->Position = vec2(value); },
                .OnEnd = std::move(then)});
}

void PopupSliderBehaviour::Show(bool force) {
    // With `force` an open band starts its slide and its time anew, which OnDragEnd uses to bring
    // it back into place.
    if (_isOpened && !force) return;
    _isOpened = true;
    ResetTimer();
    SlideTo(_showPos, 0.3f, [this] {
        constexpr float JumpHeight = 15;
        Tween::Run(Object(), Slide,
                   {.To = vec4(1), .Seconds = 0.4f, .Ease = Ease::Linear, .OnStep = [this](vec4 value) {
                        // A parabola for one hop after the arrival: 0 at both ends, 11.25 at a
                        // quarter of the time and the full 15 at half.
                        float height = 4 * JumpHeight * value.x * (1 - value.x);
                        _rt->Position = {_showPos.x, std::round(_showPos.y + height)};
                    }});
    });
}

void PopupSliderBehaviour::Hide(bool force) {
    if (!_isOpened && !force) return;
    _isOpened = false;
    SlideTo(_hidePos, 0.5f, [this] { Object().Destroy(); });
}

// Unscaled time, so the band also leaves while the game's own time stands still.
bool PopupSliderBehaviour::UpdateTimer() { return (_timeLeft -= Time::UnscaledDelta) < 0; }

void PopupSliderBehaviour::OnFrame() {
    if (_isOpened && !_isPressed && UpdateTimer()) Hide(false);
}

// --- Fingers ---

void PopupSliderBehaviour::OnDragBegin(PointerEvent&) {
    if (!_isOpened) {  // it was leaving
        Object().Destroy();
        return;
    }
    _isPressed = true;
    // Stopped before the position is set, or the next step of the slide would overwrite it.
    Tween::Stop(Object(), Slide);
    _rt->Position = _showPos;
    ResetTimer();
}

void PopupSliderBehaviour::OnDrag(PointerEvent& event) {
    if (!_isPressed) return;
    const SceneObject& space = *Object().Parent();
    // The difference of two converted points: the origin of the parent's space cancels out and its
    // scale remains.
    float moved = space.ToLocal({event.Position, 0}).y - space.ToLocal({event.Position - event.Delta, 0}).y;
    float height = _rt->Position.y + moved;
    // A step beyond either end is dropped, not cut to fit, so the band stays at its last height
    // within the range.
    if (height < _showPos.y || height > _hidePos.y) return;
    _rt->Position.y = height;
    if (height == _hidePos.y) _isPressed = _isOpened = false;
}

void PopupSliderBehaviour::OnDragEnd(PointerEvent&) {
    if (!std::exchange(_isPressed, false)) return;
    // A quarter of 80 is 20: pushed up by 25 the band leaves, by 15 it returns and its time starts
    // again.
    if (_rt->Position.y > _showPos.y + _height / 4) {
        Hide(true);
    } else {
        Show(true);
    }
}

void PopupSliderBehaviour::OnPointerClick(PointerEvent&) {
    if (_isPressed) return;
    // Hide merely begins the slide, so the object is still there when the delegate is called.
    Hide(true);
    ClickedDel();
}
