/*
 * Writes values into interface widgets and does nothing for a null link. Text and colour are first
 * compared with what the label holds; a sprite or the interactable flag is assigned without a
 * comparison.
 */
#include "core/extensions/EngineUiExtensions.h"

#include "core/Utils.h"

namespace EngineUiExtensions {

namespace {

bool AreEqual(const Color& a, const Color& b) {
    vec4 difference(a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a);
    // Squared distance over four channels: 1e-10 means about 0.00001 apart, so a step of 1/255
    // (squared about 0.000015) still counts as a change.
    return glm::dot(difference, difference) < 1e-10f;
}

}  // namespace

void TrySetText(Ref<Label> label, std::string_view text) {
    if (label && !(label->HasText() && label->Text() == text)) label->SetText(std::string(text));
}

void TrySetColor(Ref<Label> label, const Color& color) {
    if (label && !AreEqual(label->Style.Colour, color)) label->Style.Colour = color;
}

void TrySetSprite(Ref<Image> image, Ref<Sprite> sprite) {
    if (image && sprite) image->Sprite = sprite;
}

void TrySetActive(Ref<SceneObject> object, bool state) { Utils::Active(object, state); }
void TrySetSceneObjectActive(Ref<Component> component, bool state) { Utils::Active(component, state); }

void TrySetInteractable(Ref<Button> button, bool state) {
    if (button) button->Interactable = state;
}

}  // namespace EngineUiExtensions
