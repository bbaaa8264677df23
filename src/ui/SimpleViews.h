#pragma once

#include "engine/ui/Button.h"
#include "ui/UIView.h"

// Small views that many windows use.
namespace qvt::core::ui {

// Shows or hides a part of a screen.
class EmptyUiView : public UIView<IViewData> {
public:
    using ViewData = IViewData;
    void Render() override {}
};

struct SimpleUiTextData : IViewData {
    std::string Text;

    SimpleUiTextData() = default;
    SimpleUiTextData(std::string text, bool disabled) : IViewData{disabled}, Text(std::move(text)) {}
    bool operator==(const SimpleUiTextData&) const = default;
};

class SimpleUiText : public UIView<SimpleUiTextData> {
public:
    using ViewData = SimpleUiTextData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _text;
};

struct SimpleUiButtonData : IViewData {
    std::string EventId;

    SimpleUiButtonData() = default;
    SimpleUiButtonData(std::string eventId, bool disabled)
        : IViewData{disabled}, EventId(std::move(eventId)) {}
    bool operator==(const SimpleUiButtonData&) const = default;
};

// Tells its window the event that its state names. It has no event type.
class SimpleUiButton : public UIView<SimpleUiButtonData> {
public:
    using ViewData = SimpleUiButtonData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    void OnClick();

    Ref<Button> _button;
};

class CloseButtonView : public UIView<IViewData> {
public:
    using ViewData = IViewData;
    static constexpr const char* EventCloseClicked = "CLOSE";

    void Render() override {}
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Button> _button;
};

// A text whose links open in the browser. No template has it yet.
class OpenHyperLink : public UIView<IViewData> {
public:
    using ViewData = IViewData;
    void Render() override {}
    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Label> _linkLabel;
};

}  // namespace qvt::core::ui
