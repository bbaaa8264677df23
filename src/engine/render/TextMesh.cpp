/*
 * Draws a text in the world with its middle at the object's place. Bounds and drawing share one
 * layout, which is made on demand and kept until SetText or a changed style calls for another.
 */
#include "engine/render/TextMesh.h"

#include "engine/scene/Fields.h"

template struct Registered<TextMesh>;

void TextMesh::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields("Text", _text);
    fields("Style", Style);
    fields("Tint", Tint);
}

void TextMesh::SetText(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    _layout.reset();
}

const TextLayout& TextMesh::Layout() const {
    if (!_layout || !(_laidOutStyle == Style)) {
        _laidOutStyle = Style;
        // Without a width the first layout can't wrap, and so gives the size within which the
        // second aligns its lines.
        TextLayout measured(_text, Style, vec2(0));
        _layout = TextLayout(_text, Style, measured.Size());
    }
    return *_layout;
}

Bounds TextMesh::WorldBounds() const {
    // One more text size all round leaves room for slant, outline and drop.
    vec2 half = Layout().Size() / 2.0f + vec2(Style.Size);
    Bounds bounds{Object().ToWorld({-half.x, -half.y, 0}), Object().ToWorld({-half.x, -half.y, 0})};
    for (vec2 corner : {vec2(half.x, -half.y), half, vec2(-half.x, half.y)})
        bounds.Include(Object().ToWorld(vec3(corner, 0)));
    return bounds;
}

void TextMesh::Draw(DrawList& list, const Camera&) const {
    mat4 space = Object().World();
    vec2 half = Layout().Size() / 2.0f;
    space[3] = space * vec4(-half.x, -half.y, 0, 1);
    Layout().Draw(list, space, Tint);
}
