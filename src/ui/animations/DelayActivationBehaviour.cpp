/*
 * Hides a child when created and on each Play(), and shows it when the tween ends; the tween
 * serves as a timer and its values go unused.
 */
#include "engine/scene/Fields.h"
#include "ui/animations/NamedTween.h"

// Shows a child after a while. No template has it yet.
class DelayActivationBehaviour : public NamedTween {
public:
    // HideBehaviour has this prefix too, so the two stop each other on objects of one name.
    DelayActivationBehaviour() : NamedTween("hide_") { waitsForTime = false; }

    void Describe(Fields& fields) override {
        NamedTween::Describe(fields);
        fields("childName", childName);
    }
    void OnCreate() override {
        callout = Object().Find(childName);
        if (callout) callout->SetActive(false);
    }

protected:
    bool Begin() override {
        if (callout) callout->SetActive(false);
        // Without the child no tween starts, so OnTweenComplete() can rely on callout.
        return static_cast<bool>(callout);
    }
    void OnTweenComplete() override { callout->SetActive(true); }

private:
    std::string childName = "FinishCallout";
    Ref<SceneObject> callout;
};

template struct Registered<DelayActivationBehaviour>;
