/*
 * Reads a number once from the label's own text and writes it back on each enabling, so the amount
 * is set in the template, not here.
 */
#include "core/Utils.h"
#include "engine/base/Text.h"
#include "engine/ui/Graphic.h"

// Before a long level: what each of its checkpoints pays.
class PopupLongLevelBehaviour : public Component {
public:
    void OnCreate() override {
        coinText = Object().Find("InfoPanel/CoinText")->Get<Label>();
        initialAmmount = Utils::ParseInt(coinText->Text(), 0);
    }
    void OnEnable() override { coinText->SetText(ToText(initialAmmount)); }

private:
    Ref<Label> coinText;
    int initialAmmount = 0;
};

template struct Registered<PopupLongLevelBehaviour>;
