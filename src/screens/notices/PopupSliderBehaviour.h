#pragma once

#include <array>

#include "engine/ui/Graphic.h"
#include "engine/ui/UiEvents.h"

enum class NotificationPopupType { DEFAULT, RECBIKE, PERFORMANCE };

// A band that slides down from the upper edge and leaves by itself. It can be pushed back, or tapped.
class PopupSliderBehaviour : public Component {
public:
    using ClickedDelegate = Action<>;

    void Init();  // above the upper edge
    // Title, message, how many seconds it stays, and the text beside its arrow; the last two can be left out.
    void SetData(const std::vector<std::string>& data, NotificationPopupType type);
    void SetDelegate(ClickedDelegate del) { clickedDelegate = std::move(del); }
    void Show(bool force);
    void Hide(bool force);  // and destroys it
    void ResetTimer() { _timeLeft = _setUpTime; }
    bool UpdateTimer();  // true once the time is over
    void CheckIfReady();
    void ClickedDel() { clickedDelegate(); }

    void OnFrame() override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void SlideTo(vec2 place, float seconds, std::function<void()> then);

    vec2 _hidePos{0};
    vec2 _showPos{0};
    bool _isOpened = false;
    Ref<Label> _title;
    Ref<Label> _message;
    Ref<Label> _closeText;
    bool _initialised = false;
    float _setUpTime = 15;
    float _timeLeft = 0;
    bool _isPressed = false;
    float _height = 80;
    ClickedDelegate clickedDelegate;
    Ref<RectTransform> _rt;
};
