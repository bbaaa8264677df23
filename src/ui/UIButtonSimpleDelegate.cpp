/*
 * Passes a click to the screen's delegate first and then, if a name is set, to the tutorial.
 */
#include "ui/UIButtonSimpleDelegate.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/TutorialService.h"

template struct Registered<UIButtonSimpleDelegate>;

void UIButtonSimpleDelegate::Describe(Fields& fields) {
    fields("_tutorialCallback", _tutorialCallback);
    fields.Operation("Click", this, &UIButtonSimpleDelegate::Click);
}

void UIButtonSimpleDelegate::OnCreate() {
    // The button is optional; without one, Click can still be reached as a named operation.
    if (Ref<Button> button = Get<Button>())
        button->Clicked.Add(Action<>(this, &UIButtonSimpleDelegate::Click));
}

void UIButtonSimpleDelegate::Click() {
    buttonDelegate();
    if (!_tutorialCallback.empty()) TutorialService::Tutorial().PressedButton(_tutorialCallback);
}
