#pragma once

#include "ui/UIView.h"
#include "ui/animations/TweenScrollRectAnimation.h"

// Hears each step of a glide.
class IRectChange {
public:
    virtual ~IRectChange() = default;
    virtual void OnRectChang() = 0;
};

// Glides to a page.
class LevelSelectAnimation : public qvt::core::ui::animations::TweenScrollRectAnimation {
public:
    Ref<IRectChange> Listener;

    void Stop(bool targetReached);
    void OnFrame() override;
};

struct LevelSelectScrollData {
    int CurrentPosition = 0;  // the page to show
    int SectionCount = 0;
    bool PointerDown = false;  // a finger has the pages
    bool ForceScroll = false;  // the last glide couldn't begin
    bool operator==(const LevelSelectScrollData&) const = default;
};

// Turns the pages of levels: it tells the window what the finger does, and glides to the page that the window
// then wants. It stands after the `ScrollView` on the same object.
class LevelSelectScrollView : public qvt::core::ui::UIView<LevelSelectScrollData>, public IRectChange {
public:
    using ViewData = LevelSelectScrollData;
    struct PointerUpEventData {
        float Velocity = 0;                // units per second, below 0 to the left
        float NormalizedScrollOffset = 0;  // 0: the first page, 1: the last one
    };
    static constexpr const char* PointerDown = "POINTER DOWN";
    static constexpr const char* Drag = "ON DRAG";
    static constexpr const char* PointerUp = "POINTER UP";
    static constexpr const char* EventScrollDone = "SCROLL DONE";
    static constexpr const char* EventSectionScrollFailed = "SCROLL FAILED";

    void AllowScrolling();  // only after the first race
    void OnRectChang() override;

    void Render() override;
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;

private:
    float ItemToAnchored() const;
    void OnScrollChanged(vec2 position);
    void OnScrollDone();
    void Tell(const char* event, std::any data = {}) const;

    Ref<ScrollView> _rect;
    Ref<LevelSelectAnimation> _tween;
    Ref<RectTransform> _rectT;  // its content
    float _lastVelocityX = 0;
    float _preferedWidth = 0;  // of a page
    Ref<qvt::core::ui::IUIWindow> _window;
    float _minDistance = 15;  // pixels before the pages follow
    bool _allowScroll = false;
    vec2 _startPoint{0};
    bool _activateOnce = false;
    float _direction = 0;  // how far the finger was when they began to follow
};
