#include "core/StartupState.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

// Shows its first child once the game has started up. No template has it yet.
class UIShowWhenISayGo : public Component {
public:
    void OnCreate() override {
        if (Object().ChildCount() > 0) Rider = Object().Child(0);
        if (Rider) Rider->SetActive(false);
    }
    void OnEnable() override {
        if (Rider) StartRoutine(WaitForStart());
    }

private:
    Routine WaitForStart() {
        Rider->SetActive(false);
        while (!StartupState::Initialized) co_await Seconds(0.3);
        Rider->SetActive(true);
    }

    Ref<SceneObject> Rider;
};

template struct Registered<UIShowWhenISayGo>;
