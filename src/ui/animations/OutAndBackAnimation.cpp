/*
 * Sets a starting scale when enabled, then sends the object, or each matching child, through a
 * sequence of its own: wait, grow, settle. The sequences are kept so that disabling can end them
 * all.
 */
#include "engine/animation/Tween.h"
#include "engine/scene/Fields.h"

// Grows and settles: itself, or its children named "HUDPanel". No template has it yet.
class OutAndBackAnimation : public Component {
public:
    enum class ObjectThatAnimatesTypes { self, child };

    void Describe(Fields& fields) override {
        fields("speed", speed);
        fields("scaleFactorStart", scaleFactorStart);
        fields("scaleFactorLarge", scaleFactorLarge);
        fields("scaleFactorEnd", scaleFactorEnd);
        fields("scaleFactorRegular", scaleFactorRegular);
        fields("delay", delay);
        fields("Loop", Loop);
        fields("ObjectThatAnimatesType", ObjectThatAnimatesType);
    }
    void OnEnable() override {
        // This is its own scale even in child mode; the children begin from whatever scale they
        // have.
        Object().SetLocalScale(vec3(scaleFactorStart));
        if (ObjectThatAnimatesType == ObjectThatAnimatesTypes::self) return Start(Object());
        // Looks at direct children only, and animates each one of that name.
        for (int i = 0; i < Object().ChildCount(); ++i)
            if (Object().Child(i).Name() == "HUDPanel") Start(Object().Child(i));
    }
    void OnDisable() override {
        // Ends them before the list is emptied, so that a later OnEnable() starts with none
        // running.
        for (Sequence& sequence : sequences) sequence.Kill();
        sequences.clear();
    }

private:
    void Start(SceneObject& object) {
        // Only width and height grow. By default they reach 1.05 in 0.1 seconds, with BackOut
        // passing that a little before it settles, and are back at 1 after another 0.1.
        vec3 large(scaleFactorLarge, scaleFactorLarge, scaleFactorRegular);
        sequences.emplace_back(object)
            .Wait(delay)
            .Scale(object, large, speed, Ease::BackOut)
            .Scale(object, scaleFactorEnd, speed)
            .Loops(Loop ? -1 : 1)
            .Start();
    }

    float speed = 0.1f;  // seconds for each half
    float scaleFactorStart = 1;
    float scaleFactorLarge = 1.05f;
    float scaleFactorEnd = 1;
    float scaleFactorRegular = 1;
    float delay = 0;
    bool Loop = false;
    ObjectThatAnimatesTypes ObjectThatAnimatesType = ObjectThatAnimatesTypes::self;
    std::vector<Sequence> sequences;
};

template struct Registered<OutAndBackAnimation>;
