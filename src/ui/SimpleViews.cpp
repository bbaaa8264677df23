/*
 * Small views that carry a window's state to a label or button and user input back out. A simple
 * button sends its state's event id through the window's dispatcher, the close button passes on
 * its fixed event, and the link text hands an address to the device.
 */
#include "ui/SimpleViews.h"

#include "engine/Device.h"
#include "engine/scene/Fields.h"
#include "ui/UIViewExtensions.h"

template struct Registered<qvt::core::ui::EmptyUiView>;
template struct Registered<qvt::core::ui::SimpleUiText>;
template struct Registered<qvt::core::ui::SimpleUiButton>;
template struct Registered<qvt::core::ui::CloseButtonView>;
template struct Registered<qvt::core::ui::OpenHyperLink>;

namespace qvt::core::ui {

void SimpleUiText::Describe(Fields& fields) { fields("_text", _text); }

void SimpleUiText::Render() {
    if (_text) _text->SetText(State().Text);
}

void SimpleUiButton::Describe(Fields& fields) { fields("_button", _button); }

void SimpleUiButton::Render() { _button->Clicked.AddOnce(Action<>(this, &SimpleUiButton::OnClick)); }

// Reads the state at the moment of the click, so a later state changes the event sent. Outside a
// window the click does nothing.
void SimpleUiButton::OnClick() {
    if (Ref<IUIWindow> window = FindWindow())
        window->EventDispatcher().Dispatch({State(), {}, State().EventId});
}

void CloseButtonView::Describe(Fields& fields) { fields("_button", _button); }

void CloseButtonView::OnCreate() { UIViewExtensions::TrySubscribe(_button, this, EventCloseClicked); }

void OpenHyperLink::Describe(Fields& fields) { fields("_linkLabel", _linkLabel); }

void OpenHyperLink::OnPointerClick(PointerEvent& event) {
    // A click beside a link yields no address and opens nothing.
    if (std::optional<std::string> address = _linkLabel->LinkAt(event.Position))
        Device::OpenAddress(*address);
}

}  // namespace qvt::core::ui
