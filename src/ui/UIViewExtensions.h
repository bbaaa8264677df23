#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "ui/UIView.h"

namespace qvt::core::ui {

// Makes a control tell the window above it: a click carries the state that the view holds at that moment.
// False if a part is missing or there is no window.
namespace UIViewExtensions {

using DataSource = std::function<std::any()>;
bool BindClick(Ref<Button> button, Ref<IUIWindow> window, DataSource data,
               std::optional<std::string> eventSubtype, std::string eventType);

template <class T>
DataSource StateOf(Ref<IUIView<T>> view) {
    return [view] { return view ? std::any(view->State()) : std::any(); };
}

template <class T>
bool TrySubscribe(Ref<Button> button, IUIView<T>* view, std::string eventSubtype) {
    auto* base = dynamic_cast<UIView<>*>(view);
    return base && BindClick(button, base->FindWindow(), StateOf(Ref<IUIView<T>>(view)),
                             std::move(eventSubtype), UIEvents::CLICK);
}
// The window above the button, where that isn't the view's.
template <class T>
bool TrySubscribe(Ref<Button> button, IUIView<T>* view, std::optional<std::string> eventSubtype,
                  std::string eventType) {
    return button && view &&
           BindClick(button, button->GetInParents<IUIWindow>(), StateOf(Ref<IUIView<T>>(view)),
                     std::move(eventSubtype), std::move(eventType));
}
template <class T>
bool TrySubscribe(Ref<Button> button, IUIView<T>* view) {
    return TrySubscribe(button, view, std::optional<std::string>(), UIEvents::CLICK);
}

// Every edit, with the new text.
bool TrySubscribe(Ref<InputField> field, std::function<std::string()> eventSubtype,
                  std::string eventType = UIEvents::EDIT_INPUT);
bool TrySubscribe(Ref<InputField> field, std::string eventSubtype,
                  std::string eventType = UIEvents::EDIT_INPUT);

// Draws at once, unless the view has no state yet.
template <class T>
bool TryRender(IUIView<T>& view) {
    if (view.State() == T()) return false;
    dynamic_cast<UIView<>&>(view).Render();
    return true;
}

}  // namespace UIViewExtensions

// States of which those of one tab are shown at a time.
struct ITabState : IViewData, IDirty {
    std::string Tab;
};

class TabGroup {
public:
    bool SwitchTab(const std::string& tab);  // false if there is no such tab: then none is shown

    std::vector<std::shared_ptr<ITabState>> States;
    std::string Current;
};

}  // namespace qvt::core::ui
