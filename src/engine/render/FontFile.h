#pragma once

#include <map>
#include <string>
#include <utility>

// The file of a packed font: for each glyph a picture of its distance field. All lengths are in pixels of
// that picture.
struct FontFile {
    struct Glyph {
        float advance = 0;
        float left = 0, top = 0;  // of the picture, from the pen on the base line; up is positive
        float x = 0, y = 0, width = 0, height = 0;  // on the page
    };
    float size = 0;  // of the em square
    float ascent = 0;
    float descent = 0;  // below the base line, positive
    float capHeight = 0;
    float spread = 0;  // how far from an edge the field reaches
    std::map<char32_t, Glyph> glyphs;
    std::map<std::pair<char32_t, char32_t>, float> kerning;
    int pageWidth = 0;
    int pageHeight = 0;
    std::string packed;  // one byte a pixel: 128 at the edge, more inside; see `PackBytes`

    std::string Write() const;
    static FontFile Read(const std::string& bytes);  // throws if the file is damaged
};
