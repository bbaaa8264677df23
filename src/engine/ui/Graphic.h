#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/TextLayout.h"
#include "engine/ui/RectTransform.h"

// What can be seen of a user interface. It fills the rectangle of its object.
class Graphic : public Component {
public:
    Color Tint;
    ::Look Look = ::Look::Plain;
    bool TakesTouches = true;

    virtual void Draw(DrawList& list, const Rect& rect, const mat4& space) = 0;
    // How large it would like to be; 0 where it doesn't mind.
    virtual vec2 PreferredSize() { return vec2(0); }

    void Describe(Fields& fields) override;
};

enum class ImageFill { None, FromLeft, FromRight, FromBelow, FromAbove, Clockwise, Anticlockwise };
template <>
inline constexpr std::string_view EnumNames<ImageFill>[] = {"none",  "left",      "right",        "below",
                                                            "above", "clockwise", "anticlockwise"};

// A picture; without one, a plain area. Pictures with borders stretch only between them.
class Image : public Graphic {
public:
    Ref<::Sprite> Sprite;
    bool KeepsShape = false;
    bool Covers = false;  // keeps its shape, too, but leaves no gaps at the sides
    bool FlipX = false;
    ImageFill Fill = ImageFill::None;
    float FillAmount = 1;
    float FillStart = 0;          // of a sector: degrees clockwise from the top
    float FillSpan = 360;         // what it covers when full
    vec2 FillMiddle{0.5f, 0.5f};  // where it comes together, from the lower left corner

    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    vec2 PreferredSize() override;
    void Describe(Fields& fields) override;

private:
    void DrawWhole(DrawList& list, const Rect& place, const mat4& space) const;
    void DrawBar(DrawList& list, Rect place, const mat4& space) const;
    void DrawSector(DrawList& list, const Rect& rect, const mat4& space) const;
};

// A text. One that is too long takes the next smaller size, down to the least.
class Label : public Graphic {
public:
    TextStyle Style;
    bool Shrinks = true;
    float LeastSize = 16;

    Label();
    const std::string& Text() const { return _text; }
    void SetText(std::string text);
    bool HasText() const { return _hasText; }  // "" is one, too

    const TextLayout& Layout(vec2 size);
    std::optional<std::string> LinkAt(vec2 screenPoint);

    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    vec2 PreferredSize() override;
    void Describe(Fields& fields) override;

private:
    std::string _text;
    bool _hasText = false;
    std::optional<TextLayout> _layout;
    TextStyle _laidOutStyle;
    vec2 _laidOutSize{0};
    std::optional<vec2> _preferredSize;
    TextStyle _preferredStyle;
};

// Its children are cut off at the edges of its rectangle.
class Mask : public Component {};
