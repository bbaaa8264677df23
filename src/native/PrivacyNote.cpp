/*
 * Appends a translated sentence to the label on the same object, once at creation, if GDPRManager
 * counts the country as enforced.
 */
#include "native/PrivacyNote.h"

#include "data/Localization.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "native/GDPRManager.h"

static const Registered<PrivacyNote> registered("PrivacyNote");

void PrivacyNote::OnCreate() {
    if (!GDPRManager::Instance().CheckIsGDPREnforcedCountry()) return;
    Ref<Label> label = Get<Label>();
    label->SetText(label->Text() + " " + Translated("Consent:CanChange"));
}
