#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/render/Font.h"
#include "engine/render/Sprite.h"
#include "engine/scene/EnumNames.h"

class DrawList;
class Fields;

enum class Align { Left, Middle, Right };
template <>
inline constexpr std::string_view EnumNames<Align>[] = {"left", "middle", "right"};
enum class AlignUp { Top, Middle, Bottom };
template <>
inline constexpr std::string_view EnumNames<AlignUp>[] = {"top", "middle", "bottom"};

// How a text is written. Lengths are in units of its place; widths of outlines are shares of the size.
struct TextStyle {
    Ref<::Font> Font;
    float Size = 24;
    Color Colour;
    float Outline = 0;  // 0.11 on pictures and coloured buttons
    Color OutlineColour = Color::Hex("1B2036");
    float Drop = 0;   // the outline once more, so much lower
    float Slant = 0;  // 0.14 for titles
    ::Align Align = ::Align::Left;
    ::AlignUp AlignUp = ::AlignUp::Middle;
    bool Wraps = true;
    bool EqualDigits = false;  // for running numbers
    float LineHeight = 1.2f;   // of the size
    bool HasTags = true;       // off for what players have written

    void Describe(Fields& fields);
    bool operator==(const TextStyle&) const = default;
};

// A text set into lines. Tags: <size=120%>, <size=27>, </size>, <color=#FF6A2B>, <color> or </color> (back to
// its own), <#676767>, <b>, </b>, <br>, <sprite name=COIN>, <link="address">, </link>.
class TextLayout {
public:
    TextLayout() = default;
    // Into a place of that size; a width of 0 never wraps.
    TextLayout(std::string_view text, const TextStyle& style, vec2 place);

    vec2 Size() const { return _size; }
    int LineCount() const { return static_cast<int>(_lines.size()); }
    // Into its place, and no word had to be broken.
    bool Fits() const { return !_breaksWords && _size.x <= _place.x + 0.5f && _size.y <= _place.y + 0.5f; }

    // The place's lower left corner is the origin of the space.
    void Draw(DrawList& list, const mat4& space, Color tint = {}) const;
    std::optional<std::string> LinkAt(vec2 point) const;

private:
    // What the tags have set.
    struct Writing {
        float size;
        Color colour;
        bool isBold = false;
        int link = -1;
    };
    struct Sign {
        char32_t code;
        Writing writing;
        const FontFile::Glyph* glyph = nullptr;
        Ref<Sprite> picture;
        float advance = 0;
        float x = 0;
    };
    struct Line {
        std::size_t first = 0, count = 0;
        float width = 0;
        float size = 0;      // of its largest sign
        float x = 0, y = 0;  // its base line's left end
    };
    void Read(std::string_view text);
    bool Apply(std::string_view tag, Writing& writing);  // false if there is no such tag
    void Add(char32_t code, const Writing& writing);
    void AddPicture(std::string_view name, const Writing& writing);
    void Break();
    void Place();
    void DrawLetters(DrawList& list, const mat4& space, const Color* colour, float edge, float drop,
                     Color tint) const;
    void DrawPictures(DrawList& list, const mat4& space, Color tint) const;

    TextStyle _style;
    vec2 _place{0};
    vec2 _size{0};
    bool _breaksWords = false;
    std::vector<Sign> _signs;
    std::vector<Line> _lines;
    std::vector<std::string> _links;
};

// Pictures within texts lie in the folder "text" of the pictures.
Ref<Sprite> TextPicture(std::string_view name);
