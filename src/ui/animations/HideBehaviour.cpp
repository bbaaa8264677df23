/*
 * Enables its text or image when played and disables it when the tween ends; without either, no
 * tween starts.
 */
#include "ui/animations/HideBehaviour.h"

#include "engine/scene/Fields.h"

template struct Registered<HideBehaviour>;

bool HideBehaviour::Begin() {
    Ref<Graphic> graphic = TextOrImage();
    if (graphic) graphic->SetEnabled(true);
    return static_cast<bool>(graphic);
}

void HideBehaviour::OnTweenComplete() { TextOrImage()->SetEnabled(false); }
