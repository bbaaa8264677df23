#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/TextLayout.h"

// A text in the world, around its object's place. Its sizes are in units of the world.
class TextMesh : public Renderer {
public:
    TextStyle Style;
    Color Tint;

    const std::string& Text() const { return _text; }
    void SetText(std::string text);

    ::Bounds WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) const override;
    void Describe(Fields& fields) override;

private:
    const TextLayout& Layout() const;

    std::string _text;
    mutable std::optional<TextLayout> _layout;
    mutable TextStyle _laidOutStyle;
};
