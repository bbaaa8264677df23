#include "ui/SimpleViews.h"

#include "engine/Device.h"
#include "engine/scene/Fields.h"
#include "ui/UIViewExtensions.h"

namespace qvt::core::ui {

static const Registered<EmptyUiView> empty("EmptyUiView");
static const Registered<SimpleUiText> text("SimpleUiText");
static const Registered<SimpleUiButton> button("SimpleUiButton");
static const Registered<CloseButtonView> closeButton("CloseButtonView");
static const Registered<OpenHyperLink> hyperLink("OpenHyperLink");

void SimpleUiText::Describe(Fields& fields) { fields("_text", _text); }

void SimpleUiText::Render() {
    if (_text) _text->SetText(State().Text);
}

void SimpleUiButton::Describe(Fields& fields) { fields("_button", _button); }

void SimpleUiButton::Render() { _button->Clicked.AddOnce(Action<>(this, &SimpleUiButton::OnClick)); }

void SimpleUiButton::OnClick() {
    if (Ref<IUIWindow> window = FindWindow())
        window->EventDispatcher().Dispatch({State(), {}, State().EventId});
}

void CloseButtonView::Describe(Fields& fields) { fields("_button", _button); }

void CloseButtonView::OnCreate() { UIViewExtensions::TrySubscribe(_button, this, EventCloseClicked); }

void OpenHyperLink::Describe(Fields& fields) { fields("_linkLabel", _linkLabel); }

void OpenHyperLink::OnPointerClick(PointerEvent& event) {
    if (std::optional<std::string> address = _linkLabel->LinkAt(event.Position))
        Device::OpenAddress(*address);
}

}  // namespace qvt::core::ui
