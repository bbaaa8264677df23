/*
 * Translates the label's text once, on creation; text set later is not touched here.
 */
#include "ui/TranslatedText.h"

#include "data/Localization.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

template struct Registered<TranslatedText>;

void TranslatedText::OnCreate() {
    Ref<Label> label = Get<Label>();
    if (!label->Text().empty()) label->SetText(Translated(label->Text()));
}
