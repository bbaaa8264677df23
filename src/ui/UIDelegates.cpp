/*
 * Passes a widget's own value to whoever listens. The Describe methods put the stored values and
 * the callable operations under names, and the Click methods here hand the index or key to the one
 * listener, or log the object's path when there is none to hear it.
 */
#include "ui/UIDelegates.h"

#include "data/RaceState.h"
#include "engine/base/Log.h"
#include "engine/scene/Fields.h"

template struct Registered<UIButtonPressDelegate>;
template struct Registered<UIEnableDelegate>;
template struct Registered<CustomizeBehaviour>;
template struct Registered<UIPressSimpleDelegate>;
template struct Registered<UIButtonSwitchDelegate>;
template struct Registered<UIButtonColorDelegate>;
template struct Registered<UIClickIndexDelegate>;
template struct Registered<UIClickKeyDelegate>;

void UIPressSimpleDelegate::Describe(Fields& fields) {
    fields.Operation("Press", this, &UIPressSimpleDelegate::Press);
}

void UIButtonSwitchDelegate::Describe(Fields& fields) {
    fields("nameParam", nameParam);
    fields.Operation("Click", this, &UIButtonSwitchDelegate::Click);
}

void UIButtonColorDelegate::Describe(Fields& fields) {
    fields("color", color);
    fields.Operation("Click", this, &UIButtonColorDelegate::Click);
}

void UIClickIndexDelegate::Describe(Fields& fields) {
    fields("index", index);
    fields.Operation("Click", this, &UIClickIndexDelegate::Click);
}

void UIClickIndexDelegate::Click() {
    // Such a click is dropped without a log line. The key variant below doesn't look at this lock.
    if (RaceState::LockButtons) return;
    if (!Enabled() || !indexDelegate) return Log::Info("nobody hears a click on " + Object().Path());
    indexDelegate(index);
}

void UIClickKeyDelegate::Describe(Fields& fields) {
    fields("key", key);
    fields.Operation("Click", this, &UIClickKeyDelegate::Click);
}

void UIClickKeyDelegate::Click() {
    // With both set only `keyDelegate` hears the click; `Clicked` isn't called as well.
    const auto& listener = keyDelegate ? keyDelegate : Clicked;
    if (!Enabled() || !listener) return Log::Info("nobody hears a click on " + Object().Path());
    listener(key);
}
