/*
 * Draws pictures and texts into a DrawList and tells how large they would like to be. A picture
 * finds its place in the rectangle, then goes one of three ways: whole, as a shortened bar or as a
 * sector. A text is laid out for the size at hand and kept, so that drawing and the search for
 * links share one result.
 */
#include "engine/ui/Graphic.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Pieces.h"
#include "engine/scene/Fields.h"

template struct Registered<Image>;
template struct Registered<Label>;
template struct Registered<Mask>;

void Graphic::Describe(Fields& fields) {
    fields("Tint", Tint);
    fields("Look", Look);
    fields("TakesTouches", TakesTouches);
}

// --- Pictures ---

void Image::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("Sprite", Sprite);
    fields("KeepsShape", KeepsShape);
    fields("Covers", Covers);
    fields("FlipX", FlipX);
    fields("Fill", Fill);
    fields("FillAmount", FillAmount);
    fields("FillStart", FillStart);
    fields("FillSpan", FillSpan);
    fields("FillMiddle", FillMiddle);
}

vec2 Image::PreferredSize() { return Sprite ? Sprite->Size : vec2(0); }

// Turns x into 2 * middle - x: around a middle of 50, 20 becomes 80.
static mat4 Mirrored(float middle) {
    mat4 mirror(1);
    mirror[0][0] = -1;
    mirror[3][0] = 2 * middle;
    return mirror;
}

void Image::Draw(DrawList& list, const Rect& rect, const mat4& space) {
    if (Tint.a <= 0 || rect.size.x <= 0 || rect.size.y <= 0) return;
    if (!Sprite) return DrawPiece(list, Texture::White(), rect, {{0, 0}, {1, 1}}, space, Tint, Look);
    Rect place = rect;
    // Both keep the proportions, around the middle. For a 50 by 50 sprite in 200 by 100 the scales
    // are 4 and 2: KeepsShape takes 2 and fits inside, Covers takes 4 and reaches beyond the
    // edges. With both set, Covers wins.
    if (KeepsShape || Covers) {
        vec2 scales = rect.size / Sprite->Size;
        float scale = Covers ? std::max(scales.x, scales.y) : std::min(scales.x, scales.y);
        place.size = Sprite->Size * scale;
        place.min = rect.Middle() - place.size / 2.0f;
    }
    if (Fill == ImageFill::Clockwise || Fill == ImageFill::Anticlockwise) {
        DrawSector(list, place, space);
    } else if (Fill == ImageFill::None || FillAmount >= 1) {
        DrawWhole(list, place, space);
    } else if (FillAmount > 0) {
        DrawBar(list, place, space);
    }
}

void Image::DrawWhole(DrawList& list, const Rect& place, const mat4& space) const {
    // Slicing takes the whole sprite, so a flip has to go into the matrix; a plain piece reads its
    // texture area backwards instead, with a negative width.
    if (Sprite->Border != vec4(0))
        return DrawSliced(list, *Sprite, place, FlipX ? space * Mirrored(place.Middle().x) : space, Tint,
                          Look);
    Rect area = Sprite->Area;
    if (FlipX) area = {{area.min.x + area.size.x, area.min.y}, {-area.size.x, area.size.y}};
    DrawPiece(list, *Sprite->Texture, place, area, space, Tint, Look);
}

void Image::DrawBar(DrawList& list, Rect place, const mat4& space) const {
    int way = Fill == ImageFill::FromLeft || Fill == ImageFill::FromRight ? 0 : 1;
    bool fromMin = Fill == ImageFill::FromLeft || Fill == ImageFill::FromBelow;
    auto shorten = [&](float length) {
        if (!fromMin) place.min[way] += place.size[way] - length;
        place.size[way] = length;
    };
    // One with rounded ends is shortened as a whole, and never below its two ends.
    if (vec4 border = Sprite->Border; border != vec4(0)) {
        float ends = way == 0 ? border.x + border.z : border.y + border.w;
        // 200 wide with ends of 20 each, an amount of 0.1 gives 40, not 20. The inner min keeps a
        // place narrower than its ends from growing.
        shorten(std::max(place.size[way] * FillAmount, std::min(ends, place.size[way])));
        return DrawSliced(list, *Sprite, place, space, Tint, Look);
    }
    shorten(place.size[way] * FillAmount);
    Rect area = Sprite->Area;
    bool cutsAreaStart = way == 0 ? !fromMin : fromMin;  // the texture counts from above
    // FromBelow at 0.25 shows the lowest quarter, which begins 0.75 of the way down the texture.
    if (cutsAreaStart) area.min[way] += area.size[way] * (1 - FillAmount);
    area.size[way] *= FillAmount;
    DrawPiece(list, *Sprite->Texture, place, area, space, Tint, Look);
}

void Image::DrawSector(DrawList& list, const Rect& rect, const mat4& space) const {
    float span = FillSpan * Clamp01(FillAmount);
    if (span <= 0) return;
    // A fan around the middle whose rim follows the edge of the rectangle.
    std::vector<DrawVertex> vertices;
    std::vector<std::uint32_t> indices;
    auto add = [&](vec2 share) {
        vec2 place = rect.min + rect.size * share;
        vec2 uv = Sprite->Area.min + Sprite->Area.size * vec2(share.x, 1 - share.y);
        vertices.push_back({vec3(space * vec4(place, 0, 1)), uv, Tint.Packed(), ModeOf(Look)});
    };
    add(FillMiddle);
    // At most 7.5 degrees to a step: 90 degrees take 12, a full circle 48.
    int steps = std::max(2, static_cast<int>(std::ceil(span / 7.5f)));
    float turn = Fill == ImageFill::Clockwise ? 1.0f : -1.0f;
    for (int i = 0; i <= steps; ++i) {
        float angle =
            (FillStart + turn * span * static_cast<float>(i) / static_cast<float>(steps)) * DegreesToRadians;
        vec2 direction(std::sin(angle), std::cos(angle));
        vec2 room(direction.x > 0 ? 1 - FillMiddle.x : FillMiddle.x,
                  direction.y > 0 ? 1 - FillMiddle.y : FillMiddle.y);
        // The ray ends at the edge it meets first: at 45 degrees from the middle, 0.5 / 0.707 both
        // ways leads to the share (1, 1), a corner. The lower limit avoids a division by zero
        // along an axis.
        vec2 way = glm::max(glm::abs(direction), vec2(1e-6f));
        add(FillMiddle + direction * std::min(room.x / way.x, room.y / way.y));
        auto last = static_cast<std::uint32_t>(vertices.size()) - 1;
        if (i > 0) indices.insert(indices.end(), {0, last - 1, last});
    }
    list.Triangles(*Sprite->Texture, vertices, indices);
}

// --- Texts ---

Label::Label() { TakesTouches = false; }

void Label::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("Text", _text);
    fields("Style", Style);
    fields("Shrinks", Shrinks);
    fields("LeastSize", LeastSize);
}

// The flag is set before the comparison, so "" on a new label counts as a text. An equal text
// keeps both cached results.
void Label::SetText(std::string text) {
    _hasText = true;
    if (text == _text) return;
    _text = std::move(text);
    _layout.reset();
    _preferredSize.reset();
}

// Lays out anew only for another Style or size. A text that doesn't fit steps down: from 30 with a
// LeastSize of 16 it tries 24, 20 and 16, and keeps the last even if that is too long. The
// reference holds until the next new layout or text.
const TextLayout& Label::Layout(vec2 size) {
    if (_layout && _laidOutStyle == Style && _laidOutSize == size) return *_layout;
    _laidOutStyle = Style;
    _laidOutSize = size;
    TextStyle style = Style;
    _layout = TextLayout(_text, style, size);
    static constexpr float Sizes[] = {56, 44, 32, 24, 20, 16, 13, 10};
    for (float smaller : Sizes) {
        if (!Shrinks || _layout->Fits() || smaller < LeastSize) break;
        if (smaller >= Style.Size) continue;
        style.Size = smaller;
        _layout = TextLayout(_text, style, size);
    }
    return *_layout;
}

// Measures with Style as set, not with a size that Layout shrank to.
vec2 Label::PreferredSize() {
    if (!_preferredSize || _preferredStyle != Style) {
        _preferredStyle = Style;
        _preferredSize = TextLayout(_text, Style, vec2(0)).Size();
    }
    return *_preferredSize;
}

std::optional<std::string> Label::LinkAt(vec2 screenPoint) {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    Rect rect = rectangle->Rect();
    return Layout(rect.size).LinkAt(vec2(Object().ToLocal({screenPoint, 0})) - rect.min);
}

void Label::Draw(DrawList& list, const Rect& rect, const mat4& space) {
    if (_text.empty() || Tint.a <= 0) return;
    mat4 corner = space;
    corner[3] = space * vec4(rect.min, 0, 1);
    Layout(rect.size).Draw(list, corner, Tint);
}
