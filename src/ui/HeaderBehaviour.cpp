#include "core/Logging.h"
#include "engine/scene/Fields.h"
#include "ui/UIButtonSimpleDelegate.h"

// The screens' header, with a button for testers. No template has it yet.
class HeaderBehaviour : public Component {
public:
    void Describe(Fields& fields) override { fields("_firebase", _firebase); }
    void OnCreate() override {
        _firebase->buttonDelegate = Action<>(this, &HeaderBehaviour::OnFirebaseClick);
    }

private:
    void OnFirebaseClick() { Logging::LogMethod("Firebase"); }

    Ref<UIButtonSimpleDelegate> _firebase;
};

template struct Registered<HeaderBehaviour>;
