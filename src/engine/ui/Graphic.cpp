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
    if (KeepsShape || Covers) {
        vec2 scales = rect.size / Sprite->Size;
        float scale = Covers ? std::max(scales.x, scales.y) : std::min(scales.x, scales.y);
        place.size = Sprite->Size * scale;
        place.min = rect.Middle() - place.size / 2.0f;
    }
    float amount = Clamp01(FillAmount);
    if (Fill == ImageFill::Clockwise || Fill == ImageFill::Anticlockwise)
        return DrawSector(list, place, space);
    bool hasBorder = Sprite->Border != vec4(0);
    if (Fill == ImageFill::None || amount >= 1) {
        if (hasBorder) {
            mat4 own = space;
            if (FlipX) own = own * Mirrored(place.Middle().x);
            return DrawSliced(list, *Sprite, place, own, Tint, Look);
        }
        Rect area = Sprite->Area;
        if (FlipX) area = {{area.min.x + area.size.x, area.min.y}, {-area.size.x, area.size.y}};
        return DrawPiece(list, *Sprite->Texture, place, area, space, Tint, Look);
    }
    if (amount <= 0) return;
    // A bar with rounded ends is shortened as a whole, and never below its two ends.
    if (hasBorder) {
        int way = Fill == ImageFill::FromLeft || Fill == ImageFill::FromRight ? 0 : 1;
        float least = way == 0 ? Sprite->Border.x + Sprite->Border.z : Sprite->Border.y + Sprite->Border.w;
        float length = std::max(place.size[way] * amount, std::min(least, place.size[way]));
        if (Fill == ImageFill::FromRight || Fill == ImageFill::FromAbove)
            place.min[way] += place.size[way] - length;
        place.size[way] = length;
        return DrawSliced(list, *Sprite, place, space, Tint, Look);
    }
    Rect area = Sprite->Area;
    bool isAcross = Fill == ImageFill::FromLeft || Fill == ImageFill::FromRight;
    int way = isAcross ? 0 : 1;
    bool fromMin = Fill == ImageFill::FromLeft || Fill == ImageFill::FromBelow;
    if (!fromMin) place.min[way] += place.size[way] * (1 - amount);
    bool cutsAreaStart = isAcross ? !fromMin : fromMin;  // the texture counts from above
    if (cutsAreaStart) area.min[way] += area.size[way] * (1 - amount);
    place.size[way] *= amount;
    area.size[way] *= amount;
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
    int steps = std::max(2, static_cast<int>(std::ceil(span / 7.5f)));
    float turn = Fill == ImageFill::Clockwise ? 1.0f : -1.0f;
    for (int i = 0; i <= steps; ++i) {
        float angle =
            (FillStart + turn * span * static_cast<float>(i) / static_cast<float>(steps)) * DegreesToRadians;
        vec2 direction(std::sin(angle), std::cos(angle));
        vec2 room(direction.x > 0 ? 1 - FillMiddle.x : FillMiddle.x,
                  direction.y > 0 ? 1 - FillMiddle.y : FillMiddle.y);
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

void Label::SetText(std::string text) {
    _hasText = true;
    if (text == _text) return;
    _text = std::move(text);
    _layout.reset();
    _preferredSize.reset();
}

const TextLayout& Label::Layout(vec2 size) {
    if (_layout && _laidOutStyle == Style && _laidOutSize == size) return *_layout;
    _laidOutStyle = Style;
    _laidOutSize = size;
    TextStyle style = Style;
    _layout = TextLayout(_text, style, size);
    static constexpr float Sizes[] = {56, 44, 32, 24, 20, 16};
    for (float smaller : Sizes) {
        if (!Shrinks || _layout->Fits() || smaller < LeastSize) break;
        if (smaller >= Style.Size) continue;
        style.Size = smaller;
        _layout = TextLayout(_text, style, size);
    }
    return *_layout;
}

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
