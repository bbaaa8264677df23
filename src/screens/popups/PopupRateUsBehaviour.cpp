/*
 * Sets the question on its label at each enabling; the English sentence itself is the key that is
 * looked up for translation.
 */
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/scene/Fields.h"

class PopupRateUsBehaviour : public Component {
public:
    void Describe(Fields& fields) override { fields("text", text); }
    void OnEnable() override {
        EngineUiExtensions::TrySetText(text, Translated("Do you like Dirtwing? Would you like to rate us?"));
    }

private:
    Ref<Label> text;
};

template struct Registered<PopupRateUsBehaviour>;
