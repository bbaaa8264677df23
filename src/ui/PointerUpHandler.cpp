/*
 * Runs its callback on release: through the button's click if the object has one, directly if not.
 */
#include "ui/PointerUpHandler.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"

template struct Registered<PointerUpHandler>;

void PointerUpHandler::OnCreate() {
    if (Ref<Button> button = Get<Button>()) button->Clicked.Add(Action<>(this, &PointerUpHandler::Act));
}

void PointerUpHandler::OnPointerUp(PointerEvent&) {
    if (!Get<Button>()) Act();
}
