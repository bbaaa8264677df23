#include "engine/render/TextLayout.h"

#include <algorithm>
#include <cstdlib>

#include "engine/render/DrawList.h"
#include "engine/render/Pieces.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"

namespace {

constexpr char32_t PictureCode = 0xFFFC;

// The next sign of a UTF-8 text; what isn't valid reads as a question mark.
char32_t NextCode(std::string_view text, std::size_t& at) {
    auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    if (more == 0) return U'?';
    char32_t code = first & (0x3F >> more);
    for (; more > 0; --more) {
        if (at >= text.size() || (static_cast<unsigned char>(text[at]) & 0xC0) != 0x80) return U'?';
        code = code << 6 | (static_cast<unsigned char>(text[at++]) & 0x3F);
    }
    return code;
}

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
    if (!_style.Font || _style.Size <= 0) return;
    Read(text);
    Break();
    Place();
}

void TextLayout::Read(std::string_view text) {
    float size = _style.Size;
    Color colour = _style.Colour;
    int link = -1;
    char32_t last = 0;
    auto add = [&](char32_t code) {
        Sign sign{code, 0, 0, size, colour, {}, link};
        if (code != U'\n') {
            const Font& font = *_style.Font;
            float scale = size / font.Data().size;
            float advance = font.Glyph(code).advance;
            if (_style.EqualDigits && IsDigit(code)) advance = font.Glyph(U'0').advance;
            if (!_signs.empty() && last && !(_style.EqualDigits && IsDigit(code)))
                _signs.back().advance += font.Kerning(last, code) * scale;
            sign.advance = advance * scale;
        }
        _signs.push_back(sign);
        last = code;
    };
    auto applyTag = [&](std::string_view tag) {
        std::size_t equals = tag.find('=');
        std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == std::string_view::npos ? "" : Unquote(tag.substr(equals + 1));
        if (tag == "br") {
            add(U'\n');
        } else if (tag.starts_with('#') && Color::IsHex(tag)) {
            colour = Color::Hex(tag);
        } else if (name == "color") {
            colour = Color::IsHex(value) ? Color::Hex(value) : _style.Colour;
        } else if (name == "/color") {
            colour = _style.Colour;
        } else if (name == "size") {
            float number = std::strtof(std::string(value).c_str(), nullptr);
            if (number > 0) size = value.ends_with('%') ? _style.Size * number / 100 : number;
        } else if (name == "/size") {
            size = _style.Size;
        } else if (name == "link") {
            link = static_cast<int>(_links.size());
            _links.emplace_back(value);
        } else if (name == "/link") {
            link = -1;
        } else if (name == "sprite name" || name == "sprite") {
            Sign sign{PictureCode, 0, 0, size, Color(), TextPicture(value), link};
            if (sign.picture) sign.advance = sign.picture->Size.x / sign.picture->Size.y * size * 1.1f;
            _signs.push_back(sign);
            last = 0;
        } else if (name != "b" && name != "/b" && name != "i" && name != "/i") {
            return false;
        }
        return true;
    };
    for (std::size_t at = 0; at < text.size();) {
        if (text[at] == '<' && _style.HasTags) {
            std::size_t end = text.find('>', at);
            if (end != std::string_view::npos && applyTag(text.substr(at + 1, end - at - 1))) {
                at = end + 1;
                continue;
            }
        }
        char32_t code = NextCode(text, at);
        if (code != U'\r') add(code);
    }
}

void TextLayout::Break() {
    float most = _style.Wraps && _place.x > 0 ? _place.x : 1e30f;
    std::size_t first = 0, lastSpace = 0;
    float width = 0;
    auto end = [&](std::size_t upTo, std::size_t next) {
        Line line{first, upTo - first};
        for (std::size_t i = first; i < upTo; ++i) {
            _signs[i].x = line.width;
            line.width += _signs[i].advance;
            line.size = std::max(line.size, _signs[i].size);
        }
        if (line.size == 0) line.size = _style.Size;
        _lines.push_back(line);
        first = next;
        lastSpace = 0;
        width = 0;
        for (std::size_t i = first; i < upTo; ++i) width += _signs[i].advance;
    };
    for (std::size_t i = 0; i < _signs.size(); ++i) {
        if (_signs[i].code == U'\n') {
            end(i, i + 1);
            continue;
        }
        if (_signs[i].code == U' ') lastSpace = i;
        width += _signs[i].advance;
        if (width > most + 0.01f && i > first && _signs[i].code != U' ') {
            std::size_t at = lastSpace > first ? lastSpace : i;
            end(at, at == i ? i : at + 1);
            for (std::size_t k = first; k <= i; ++k) width += _signs[k].advance;
        }
    }
    end(_signs.size(), _signs.size());
}

void TextLayout::Place() {
    const FontFile& font = _style.Font->Data();
    float height = 0;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        _size.x = std::max(_size.x, _lines[i].width);
        height += _lines[i].size * (i == 0 ? 1 : _style.LineHeight);
    }
    _size.y = height;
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
    const Font& font = *_style.Font;
    auto forEachSign = [&](auto draw) {
        for (const Line& line : _lines)
            for (std::size_t i = line.first; i < line.first + line.count; ++i) draw(line, _signs[i]);
    };
    auto drawSign = [&](const Line& line, const Sign& sign, Color colour, float edge, float drop) {
        if (sign.picture || sign.code == U' ') return;
        const FontFile::Glyph& glyph = font.Glyph(sign.code);
        if (glyph.width <= 0) return;
        float scale = sign.size / font.Data().size;
        float x = line.x + sign.x + glyph.left * scale;
        if (_style.EqualDigits && IsDigit(sign.code)) x += (sign.advance - glyph.advance * scale) / 2;
        float top = line.y + glyph.top * scale, bottom = top - glyph.height * scale;
        float right = x + glyph.width * scale;
        auto at = [&](float cornerX, float cornerY) {
            float lean = (cornerY - line.y) * _style.Slant;
            return vec3(space * vec4(cornerX + lean, cornerY - drop, 0, 1));
        };
        const vec3 corners[] = {at(x, bottom), at(right, bottom), at(right, top), at(x, top)};
        vec2 page = font.Page().Size();
        Rect area{vec2(glyph.x, glyph.y) / page, vec2(glyph.width, glyph.height) / page};
        list.Sign(font, corners, area, colour * tint, edge);
    };

    // A distance field is half its value per reach of pixels.
    float reach = font.Data().spread / font.Data().size;
    float outlineEdge = std::max(0.5f - _style.Outline / reach * 0.5f, 0.02f);
    if (_style.Outline > 0) {
        if (_style.Drop > 0)
            forEachSign([&](const Line& line, const Sign& sign) {
                drawSign(line, sign, _style.OutlineColour, outlineEdge, _style.Drop * sign.size);
            });
        forEachSign([&](const Line& line, const Sign& sign) {
            drawSign(line, sign, _style.OutlineColour, outlineEdge, 0);
        });
    }
    forEachSign([&](const Line& line, const Sign& sign) {
        drawSign(line, sign, sign.colour, 0.5f, 0);
        if (!sign.picture) return;
        // Pictures stand a little taller than the capitals, around their middle.
        float height = sign.size * 1.1f, width = sign.advance / 1.1f * 1.1f;
        float middle = line.y + font.Data().capHeight / font.Data().size * sign.size / 2;
        Rect place{{line.x + sign.x, middle - height / 2}, {width, height}};
        DrawPiece(list, *sign.picture->Texture, place, sign.picture->Area, space, tint);
    });
}

std::optional<std::string> TextLayout::LinkAt(vec2 point) const {
    for (const Line& line : _lines) {
        for (std::size_t i = line.first; i < line.first + line.count; ++i) {
            const Sign& sign = _signs[i];
            float left = line.x + sign.x;
            if (sign.link >= 0 && point.x >= left && point.x < left + sign.advance &&
                point.y >= line.y - sign.size * 0.3f && point.y < line.y + sign.size)
                return _links[static_cast<std::size_t>(sign.link)];
        }
    }
    return {};
}
