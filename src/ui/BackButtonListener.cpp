#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/BackKey.h"

// What the back key does on a popup or panel.
class BackButtonListener : public Component {
public:
    void Describe(Fields& fields) override { fields("Callback", Callback); }
    void OnFrame() override {
        if (!BackKey::WasPressedOn(Object())) return;
        auto calls = Callback;
        for (const BoundCall& call : calls) call();
    }

private:
    std::vector<BoundCall> Callback;
};

template struct Registered<BackButtonListener>;
