/*
 * Connects buttons and input fields to the dispatcher of a window, and switches a group of states
 * between tabs. What an event carries is worked out when it is sent, not when the control is
 * bound.
 */
#include "ui/UIViewExtensions.h"

namespace qvt::core::ui {

bool UIViewExtensions::BindClick(Ref<Button> button, Ref<IUIWindow> window, DataSource data,
                                 std::optional<std::string> eventSubtype, std::string eventType) {
    if (!button || !window) return false;
    button->Clicked.Add(Action<>(button.Get(), [=] {
        // The window may be gone by the time of the click, so it is checked again.
        if (window) window->EventDispatcher().Dispatch({data(), eventType, eventSubtype});
    }));
    return true;
}

bool UIViewExtensions::TrySubscribe(Ref<InputField> field, std::function<std::string()> eventSubtype,
                                    std::string eventType) {
    Ref<IUIWindow> window = field ? field->GetInParents<IUIWindow>() : nullptr;
    if (!window) return false;
    field->Changed.Add(Action<const std::string&>(field.Get(), [=](const std::string& text) {
        if (window) window->EventDispatcher().Dispatch({text, eventType, eventSubtype()});
    }));
    return true;
}

bool UIViewExtensions::TrySubscribe(Ref<InputField> field, std::string eventSubtype, std::string eventType) {
    return TrySubscribe(
        field, [eventSubtype] { return eventSubtype; }, std::move(eventType));
}

bool TabGroup::SwitchTab(const std::string& tab) {
    Current = tab;
    bool isFound = false;
    for (const auto& state : States) {
        // `Disabled` must be set before `Dirtied` is called, because an `ObjectUIView` reads it
        // there to show or hide itself. With tabs A, B, A, switching to A shows the first and
        // third.
        state->Disabled = state->Tab != tab;
        isFound = isFound || !state->Disabled;
        state->Dirtied();
    }
    return isFound;
}

}  // namespace qvt::core::ui
