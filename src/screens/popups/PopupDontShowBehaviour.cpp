/*
 * Binds a button and a checkmark from the scene: presses on the button are subscribed under
 * EventCheckmarkPressed, and Render shows the checkmark just while the state's ShouldShow is true.
 */
#include "screens/popups/PopupDontShowBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"
#include "ui/UIViewExtensions.h"

template struct Registered<PopupDontShowBehaviour>;

void PopupDontShowBehaviour::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_checkmark", _checkmark);
}

void PopupDontShowBehaviour::OnCreate() {
    qvt::core::ui::UIViewExtensions::TrySubscribe(_button, this, EventCheckmarkPressed);
}

void PopupDontShowBehaviour::Render() { EngineUiExtensions::TrySetActive(_checkmark, State().ShouldShow); }
