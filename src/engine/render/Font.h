#pragma once

#include "engine/render/FontFile.h"
#include "engine/render/Texture.h"

// A typeface as distance fields: sharp at every size, with any outline.
class Font : public Asset {
public:
    explicit Font(FontFile file);

    const FontFile& Data() const { return _data; }
    const Texture& Page() const { return *_page; }
    // A sign that it doesn't have is drawn as a question mark, and told once.
    const FontFile::Glyph& Glyph(char32_t code) const;
    bool Has(char32_t code) const { return _data.glyphs.contains(code); }
    float Kerning(char32_t first, char32_t second) const;

private:
    FontFile _data;
    std::unique_ptr<Texture> _page;
};
