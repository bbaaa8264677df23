#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

// Lets a template switch the image beside it on and off. No template has it yet.
class ImageVisibilityToggle : public Component {
public:
    void Hide(bool hide) { Show(!hide); }
    void Show(bool show) { Get<Image>()->SetEnabled(show); }

    void Describe(Fields& fields) override {
        fields.Operation("Hide", this, &ImageVisibilityToggle::Hide);
        fields.Operation("Show", this, &ImageVisibilityToggle::Show);
    }
};

template struct Registered<ImageVisibilityToggle>;
