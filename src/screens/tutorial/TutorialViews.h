#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "ui/ObjectPosition.h"
#include "ui/TutorialService.h"
#include "ui/UIButtonSimpleDelegate.h"
#include "ui/UIView.h"

// The views of the tutorial's overlay. Each shows its part of the window's state.

struct TutorialPopupData : qvt::core::ui::IViewData {
    std::string Title;
    bool HasPosition = false;
    ObjectPosition Position;
    bool Button = false;
    std::string Callback;
    bool operator==(const TutorialPopupData&) const = default;
};

struct TutorialGrayData : qvt::core::ui::IViewData {
    int Order = 0;
    bool OverrideSorting = false;
    bool operator==(const TutorialGrayData&) const = default;
};

struct TutorialPlaceData : TutorialGrayData {
    ObjectPosition Position;
    bool operator==(const TutorialPlaceData&) const = default;
};

struct TutorialGenericData : qvt::core::ui::IViewData {
    bool Seen = false;
    TutorialType Type = TutorialType::NONE;
    bool operator==(const TutorialGenericData&) const = default;
};

struct TutorialPlayButtonData : qvt::core::ui::IViewData {
    bool Active = false;
    bool operator==(const TutorialPlayButtonData&) const = default;
};

// A few words, and perhaps a button.
class TutorialPopupView : public qvt::core::ui::UIView<TutorialPopupData> {
public:
    void PressedButton();

    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _text;
    Ref<UIButtonSimpleDelegate> _button;
    Ref<Image> _background;
    Ref<SceneObject> _popup;
    Ref<ObjectPositioner> _unitPositioner;
};

// Darkens the screen below it.
class TutorialGrayView : public qvt::core::ui::UIView<TutorialGrayData> {
public:
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Canvas> _canvas;
};

// A window onto what matters.
class TutorialHighlightView : public qvt::core::ui::UIView<TutorialPlaceData> {
public:
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Canvas> _canvas;
    Ref<ObjectPositioner> _unitPositioner;
};

// The glove that taps where to press.
class TutorialPointerView : public qvt::core::ui::UIView<TutorialPlaceData> {
public:
    void Spin();
    void ShowPointer();

    void Render() override;
    void Describe(Fields& fields) override;
    void OnDisable() override { Spin(); }

private:
    Ref<RectTransform> _pointer;
    Ref<Image> _pointerImage;
    Ref<Canvas> _canvas;
    Ref<Animator> _animator;
    Ref<ObjectPositioner> _unitPositioner;
};

// "Play", which waits until the booster is picked.
class TutorialPlayButtonView : public qvt::core::ui::UIView<TutorialPlayButtonData> {
public:
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Image> _playImage;
    Ref<Sprite> _active;
    Ref<Sprite> _inactive;
};

// Tells when the animator beside it has left a state.
class TutorialStateBehaviour : public Component {
public:
    Action<const std::string&> OnAnimationFinished;

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void Left(const std::string& state);

    std::string _state;
};

// A short film that explains something. Its button comes when it has run once.
class TutorialGenericView : public qvt::core::ui::UIView<TutorialGenericData> {
public:
    void PressedPlay();

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    void AnimationDone(const std::string& state);

    Ref<UIButtonSimpleDelegate> _play;
    Ref<Animator> _animator;
};
