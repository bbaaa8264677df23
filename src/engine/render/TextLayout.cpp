/*
 * Turns a text with tags into signs, sets them in lines within a place, then draws them or tells
 * which link lies at a point. The constructor's steps build on each other: Read makes signs with
 * their widths, Break cuts lines by those widths, and Place aligns the lines by their widths and
 * heights. Drawing and LinkAt walk the finished lines, which are ranges of the signs. Lengths
 * count from the place's lower left corner, with y upwards.
 */
#include "engine/render/TextLayout.h"

#include <algorithm>
#include <cstdlib>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/DrawList.h"
#include "engine/render/Pieces.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"

namespace {

constexpr char32_t PictureCode = 0xFFFC;
constexpr float PictureHeight = 1.1f;  // of the text's size
constexpr float Bolder = 0.06f;        // how much further out bold letters end in the distance field

std::string_view Unquote(std::string_view text) {
    if (text.size() > 1 && text.front() == '"' && text.back() == '"') return text.substr(1, text.size() - 2);
    return text;
}

bool IsDigit(char32_t code) { return code >= U'0' && code <= U'9'; }

}  // namespace

Ref<Sprite> TextPicture(std::string_view name) {
    return Resources::Load<Sprite>("text/" + std::string(name));
}

void TextStyle::Describe(Fields& fields) {
    fields("Font", Font);
    fields("Size", Size);
    fields("Colour", Colour);
    fields("Outline", Outline);
    fields("OutlineColour", OutlineColour);
    fields("Drop", Drop);
    fields("Slant", Slant);
    fields("Align", Align);
    fields("AlignUp", AlignUp);
    fields("Wraps", Wraps);
    fields("EqualDigits", EqualDigits);
    fields("LineHeight", LineHeight);
    fields("HasTags", HasTags);
}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, vec2 place)
    : _style(style), _place(place) {
    // Without a font or a size above 0 there are no signs or lines, and the size stays 0.
    if (!_style.Font || _style.Size <= 0) return;
    Read(text);
    Break();
    Place();
}

void TextLayout::Read(std::string_view text) {
    Writing writing{_style.Size, _style.Colour};
    for (std::size_t at = 0; at < text.size();) {
        if (text[at] == '<' && _style.HasTags) {
            std::size_t end = text.find('>', at);
            if (end != std::string_view::npos && Apply(text.substr(at + 1, end - at - 1), writing)) {
                at = end + 1;
                continue;
            }
        }
        // NextSign moves `at` past what it reads. Leaving out '\r' makes a Windows line end count
        // once.
        char32_t code = NextSign(text, at);
        if (code != U'\r') Add(code, writing);
    }
}

// Tags don't nest: after size=30 and then size=40, one /size returns to the style's size, not to
// 30.
bool TextLayout::Apply(std::string_view tag, Writing& writing) {
    std::size_t equals = tag.find('=');
    std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? "" : Unquote(tag.substr(equals + 1));
    if (name == "br") {
        Add(U'\n', writing);
    } else if (name.starts_with('#') && Color::IsHex(name)) {
        writing.colour = Color::Hex(name);
    } else if (name == "color" || name == "/color") {
        writing.colour = Color::IsHex(value) ? Color::Hex(value) : _style.Colour;
    } else if (name == "size" || name == "/size") {
        // strtof stops at the '%', and gives 0 for what is no number, which leads back to the
        // style's size. With a style of 24, "120%" gives 28.8 and "27" gives 27.
        float number = std::strtof(std::string(value).c_str(), nullptr);
        writing.size = number <= 0 ? _style.Size : value.ends_with('%') ? _style.Size * number / 100 : number;
    } else if (name == "b" || name == "/b") {
        writing.isBold = name == "b";
    } else if (name == "link") {
        writing.link = static_cast<int>(_links.size());
        _links.emplace_back(value);
    } else if (name == "/link") {
        writing.link = -1;
    } else if (name == "sprite name" || name == "sprite") {
        // The cut at the first '=' leaves "sprite name" as the name. A missing picture still
        // counts as a known tag, so the tag doesn't show up as text.
        AddPicture(value, writing);
    } else {
        return false;
    }
    return true;
}

void TextLayout::Add(char32_t code, const Writing& writing) {
    const Font& font = *_style.Font;
    float scale = writing.size / font.Data().size;
    Sign sign{code, writing};
    if (code != U'\n') {
        sign.glyph = &font.Glyph(code);
        // Digits take the width of the 0 and no kerning on either side, so a running number
        // doesn't shift as it counts.
        bool isRunning = _style.EqualDigits && IsDigit(code);
        sign.advance = (isRunning ? font.Glyph(U'0') : *sign.glyph).advance * scale;
        if (!_signs.empty() && !isRunning && !(_style.EqualDigits && IsDigit(_signs.back().code)))
            _signs.back().advance += font.Kerning(_signs.back().code, code) * scale;
        if (writing.isBold) sign.advance += writing.size * Bolder / 2;
    }
    _signs.push_back(sign);
}

void TextLayout::AddPicture(std::string_view name, const Writing& writing) {
    Sign sign{PictureCode, writing};
    sign.picture = TextPicture(name);
    if (!sign.picture) {
        static std::set<std::string, std::less<>> told;
        if (told.emplace(name).second)
            Log::Warning("a text wants the picture \"" + std::string(name) + "\", which isn't there");
        return;
    }
    // Keeps the picture's shape: one of 64 by 32 in a text of size 20 becomes 22 high and 44 wide.
    sign.advance = sign.picture->Size.x / sign.picture->Size.y * writing.size * PictureHeight;
    _signs.push_back(sign);
}

// Adds up the width of the line that starts at `first`. A sign that goes beyond the place ends the
// line at its last space, or right before the sign if there is none. With signs 10 wide and a
// place of 40, "aa bb" overflows at the last b: the line ends before the space, and the next
// begins with "bb", 20 wide.
void TextLayout::Break() {
    float most = _style.Wraps && _place.x > 0 ? _place.x : 1e30f;
    std::size_t first = 0, lastSpace = 0;
    float width = 0;
    // Signs between `upTo` and `next`, a space or a line end, belong to no line and so aren't
    // drawn.
    auto end = [&](std::size_t upTo, std::size_t next) {
        Line line{first, upTo - first};
        for (std::size_t i = first; i < upTo; ++i) {
            _signs[i].x = line.width;
            line.width += _signs[i].advance;
            line.size = std::max(line.size, _signs[i].writing.size);
        }
        if (line.size == 0) line.size = _style.Size;
        _lines.push_back(line);
        first = next;
        lastSpace = 0;
        width = 0;
    };
    for (std::size_t i = 0; i < _signs.size(); ++i) {
        if (_signs[i].code == U'\n') {
            end(i, i + 1);
            continue;
        }
        if (_signs[i].code == U' ') lastSpace = i;
        width += _signs[i].advance;
        // A space may stick out. The first sign of a line stays even if it is too wide, or the
        // break would leave an empty line before it.
        if (width > most + 0.01f && i > first && _signs[i].code != U' ') {
            std::size_t at = lastSpace > first ? lastSpace : i;
            _breaksWords |= at == i;
            end(at, at == i ? i : at + 1);
            // These signs now stand on the new line, so their widths count again from its start.
            for (std::size_t k = first; k <= i; ++k) width += _signs[k].advance;
        }
    }
    end(_signs.size(), _signs.size());
}

// The first line takes just its size, later ones their size times the line height: two lines of 20
// at 1.2 are 20 + 24 = 44 high.
void TextLayout::Place() {
    const FontFile& font = _style.Font->Data();
    float height = 0;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        _size.x = std::max(_size.x, _lines[i].width);
        height += _lines[i].size * (i == 0 ? 1 : _style.LineHeight);
    }
    _size.y = height;
    // The upper edge of the whole text: 40 high in the middle of a place of 100, it reaches from
    // 70 down to 30.
    float top = _style.AlignUp == AlignUp::Top      ? _place.y
                : _style.AlignUp == AlignUp::Bottom ? height
                                                    : (_place.y + height) / 2;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        Line& line = _lines[i];
        // The middle of the capitals, not of the line, sits in the middle of the line's box.
        float box = line.size * (i == 0 ? 1 : _style.LineHeight);
        line.y = top - box + line.size / 2 - font.capHeight / font.size * line.size / 2;
        top -= box;
        float rest = _place.x - line.width;
        line.x = _style.Align == Align::Left ? 0 : _style.Align == Align::Middle ? rest / 2 : rest;
    }
}

void TextLayout::Draw(DrawList& list, const mat4& space, Color tint) const {
    if (_signs.empty()) return;
    constexpr float Edge = 0.5f;  // of the letters in the distance field
    if (_style.Outline > 0) {
        // The field falls from a half to 0 over its spread.
        const FontFile& font = _style.Font->Data();
        // Turns a share of the text's size into a step in the field. An outline of 0.11 with a
        // font size of 48 and a spread of 8 gives 5.28 / 8 / 2 = 0.33, so the edge moves from 0.5
        // to 0.17. The floor keeps it above 0, where the field ends.
        float edge = std::max(Edge - _style.Outline * font.size / font.spread / 2, 0.02f);
        // In a fading text they go first, or they would shine through the letters.
        Color fading = tint.WithAlpha(tint.a * tint.a * tint.a);
        if (_style.Drop > 0) DrawLetters(list, space, &_style.OutlineColour, edge, _style.Drop, fading);
        DrawLetters(list, space, &_style.OutlineColour, edge, 0, fading);
    }
    DrawLetters(list, space, nullptr, Edge, 0, tint);
    DrawPictures(list, space, tint);
}

// Without a colour, each letter has its own.
void TextLayout::DrawLetters(DrawList& list, const mat4& space, const Color* colour, float edge, float drop,
                             Color tint) const {
    const Font& font = *_style.Font;
    vec2 page = font.Page().Size();
    for (const Line& line : _lines) {
        for (std::size_t i = line.first; i < line.first + line.count; ++i) {
            const Sign& sign = _signs[i];
            if (!sign.glyph || sign.glyph->width <= 0) continue;
            const FontFile::Glyph& glyph = *sign.glyph;
            float scale = sign.writing.size / font.Data().size;
            float left = line.x + sign.x + glyph.left * scale, right = left + glyph.width * scale;
            if (_style.EqualDigits && IsDigit(sign.code)) {
                // Centres a digit in the width of the 0: if that is 10 and a 1 takes 6, the 1
                // moves 2 to the right.
                float rest = (sign.advance - glyph.advance * scale) / 2;
                left += rest;
                right += rest;
            }
            float top = glyph.top * scale, bottom = top - glyph.height * scale;
            auto at = [&](float x, float y) {
                // The slant grows with the height above the base line, so letters lean without
                // moving their feet: at 0.14, a point 10 up moves 1.4.
                return vec3(space * vec4(x + y * _style.Slant, line.y + y - drop * sign.writing.size, 0, 1));
            };
            const vec3 corners[] = {at(left, bottom), at(right, bottom), at(right, top), at(left, top)};
            Rect area{vec2(glyph.x, glyph.y) / page, vec2(glyph.width, glyph.height) / page};
            list.Sign(font, corners, area, (colour ? *colour : sign.writing.colour) * tint,
                      sign.writing.isBold ? std::max(edge - Bolder, 0.02f) : edge);
        }
    }
}

// A little taller than the capitals, around their middle.
void TextLayout::DrawPictures(DrawList& list, const mat4& space, Color tint) const {
    const FontFile& font = _style.Font->Data();
    for (const Line& line : _lines) {
        for (std::size_t i = line.first; i < line.first + line.count; ++i) {
            const Sign& sign = _signs[i];
            if (!sign.picture) continue;
            float height = sign.writing.size * PictureHeight;
            float middle = line.y + font.capHeight / font.size * sign.writing.size / 2;
            Rect place{{line.x + sign.x, middle - height / 2}, {sign.advance, height}};
            DrawPiece(list, *sign.picture->Texture, place, sign.picture->Area, space, tint);
        }
    }
}

// `point` is in the same space as Draw's place. A sign's box is as wide as its advance, so a link
// has no gaps between its letters; at a size of 20 it reaches from 6 below the base line to 20
// above.
std::optional<std::string> TextLayout::LinkAt(vec2 point) const {
    for (const Line& line : _lines) {
        for (std::size_t i = line.first; i < line.first + line.count; ++i) {
            const Sign& sign = _signs[i];
            Rect area{{line.x + sign.x, line.y - sign.writing.size * 0.3f},
                      {sign.advance, sign.writing.size * 1.3f}};
            if (sign.writing.link >= 0 && area.Contains(point))
                return _links[static_cast<std::size_t>(sign.writing.link)];
        }
    }
    return {};
}
