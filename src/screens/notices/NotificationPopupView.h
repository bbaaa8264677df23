#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"
#include "ui/UIButtonSimpleDelegate.h"

enum class PopupNotificationType { None, Achievement };

class INotificationPopupView {
public:
    virtual ~INotificationPopupView() = default;
    virtual void EventPressed(PopupNotificationType type) = 0;
    virtual void EventHide(PopupNotificationType type) = 0;  // it has been seen long enough
    virtual void EventHideDone(PopupNotificationType type) = 0;
};

// Tells when the animator beside it has hidden the notice.
class NotificationPopupAnimationState : public Component {
public:
    Action<> OnAnimationDone;

    void OnCreate() override;

private:
    void Entered(const std::string& state);
};

// A notice that comes in, and asks to be hidden after a while.
class NotificationPopupView : public Component {
public:
    struct INotificationPopupViewData {
        bool ShowNotification = false;
        std::string Title;
        std::string SubTitle;
        PopupNotificationType Type = PopupNotificationType::None;
        bool Disabled = false;
    };

    Ref<INotificationPopupView> Callback;

    void Render(const INotificationPopupViewData& state);
    void CancelCallback() { _hiding.Stop(); }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override { _lastAnim = false; }

private:
    static constexpr const char* Show = "Show";
    static constexpr const char* ReadyTrigger = "ReadyTrigger";

    void Pressed();
    void Hide();
    void HideDone();

    Ref<UIButtonSimpleDelegate> _button;
    Ref<Label> _title;
    Ref<Label> _subTitle;
    Ref<Animator> _animator;
    float _hideAfter = 5;
    RoutineHandle _hiding;
    bool _lastAnim = false;
    PopupNotificationType _type = PopupNotificationType::None;
};

struct AchievementNotificationData : NotificationPopupView::INotificationPopupViewData {
    int Stage = 0;       // which was reached, counted from 1
    int AchieIndex = 0;  // the achievement's row
};

// Tells that a goal of an achievement is reached.
class AchievementNotificationView : public NotificationPopupView {
public:
    using ViewData = AchievementNotificationData;

    void Render(const ViewData& state);
    void Describe(Fields& fields) override;

private:
    std::vector<Ref<SceneObject>> _stages;       // stars
    std::vector<Ref<SceneObject>> _extraStages;  // only for high ones
};
