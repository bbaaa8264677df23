#pragma once

#include <string_view>

#include "engine/ui/Button.h"

// Setters that act only if the widget is there and shows something else.
namespace EngineUiExtensions {

void TrySetText(Ref<Label> label, std::string_view text);
void TrySetColor(Ref<Label> label, const Color& color);
void TrySetSprite(Ref<Image> image, Ref<Sprite> sprite);  // can't take a picture away
void TrySetActive(Ref<SceneObject> object, bool state);
void TrySetSceneObjectActive(Ref<Component> component, bool state);  // the object that carries it
void TrySetInteractable(Ref<Button> button, bool state);

}  // namespace EngineUiExtensions
