#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

// Gives a text an outline. No template has it yet.
class UiOutlineChanger : public Component {
public:
    void Describe(Fields& fields) override {
        fields("_text", _text);
        fields("_color", _color);
        fields("_outlineThickness", _outlineThickness);
    }
    void OnCreate() override {
        constexpr float WidestOutline = 0.37f;  // at a thickness of 1, as a share of the letters' size
        if (!_text) _text = Get<Label>();
        if (!_text) return;
        _text->Style.OutlineColour = _color;
        _text->Style.Outline = _outlineThickness * WidestOutline;
    }

private:
    Ref<Label> _text;  // none: the one beside it
    Color _color{0, 0, 0, 1};
    float _outlineThickness = 0.3f;
};

template struct Registered<UiOutlineChanger>;
