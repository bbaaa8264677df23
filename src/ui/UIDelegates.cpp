#include "ui/UIDelegates.h"

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "race/RaceState.h"

static const Registered<UIButtonPressDelegate> pressDelegate("UIButtonPressDelegate");
static const Registered<UIEnableDelegate> enableDelegate("UIEnableDelegate");
static const Registered<CustomizeBehaviour> customize("CustomizeBehaviour");
static const Registered<UIPressSimpleDelegate> pressSimpleDelegate("UIPressSimpleDelegate");
static const Registered<UIButtonSwitchDelegate> switchDelegate("UIButtonSwitchDelegate");
static const Registered<UIButtonColorDelegate> colorDelegate("UIButtonColorDelegate");
static const Registered<UIClickIndexDelegate> indexDelegate("UIClickIndexDelegate");
static const Registered<UIClickKeyDelegate> keyDelegate("UIClickKeyDelegate");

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
    if (RaceState::LockButtons) return;
    if (!Enabled() || !indexDelegate) return Log::Info("nobody hears a click on " + Object().Path());
    indexDelegate(index);
}

void UIClickKeyDelegate::Describe(Fields& fields) {
    fields("key", key);
    fields.Operation("Click", this, &UIClickKeyDelegate::Click);
}

void UIClickKeyDelegate::Click() {
    const auto& listener = keyDelegate ? keyDelegate : Clicked;
    if (!Enabled() || !listener) return Log::Info("nobody hears a click on " + Object().Path());
    listener(key);
}
