/*
 * Makes a font from its file, with the page of signs as a texture, and answers what a text needs
 * to know of each sign. Fonts are registered as a kind of resource and loaded by path.
 */
#include "engine/render/Font.h"

#include <cstdio>
#include <set>

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"

Font::Font(FontFile file)
    : _data(std::move(file)),
      _page(Texture::FromPacked(_data.pageWidth, _data.pageHeight, 1, std::move(_data.packed))) {}

const FontFile::Glyph& Font::Glyph(char32_t code) const {
    auto found = _data.glyphs.find(code);
    if (found != _data.glyphs.end()) return found->second;
    // Kept by font and code, so that a text drawn in every picture doesn't fill the log.
    static std::set<std::pair<const Font*, char32_t>> told;
    if (told.emplace(this, code).second) {
        char number[16];
        std::snprintf(number, sizeof number, "U+%04X", static_cast<unsigned>(code));
        Log::Warning("the font " + Path() + " has no sign " + number);
    }
    // Static, because a reference to it is returned when even the question mark is missing.
    static const FontFile::Glyph nothing;
    found = _data.glyphs.find(U'?');
    return found == _data.glyphs.end() ? nothing : found->second;
}

float Font::Kerning(char32_t first, char32_t second) const {
    auto found = _data.kerning.find({first, second});
    return found == _data.kerning.end() ? 0 : found->second;
}

static const ResourceKind<Font> fontKind("fonts",
                                         [](const std::string&, std::string bytes) -> std::unique_ptr<Asset> {
                                             return std::make_unique<Font>(FontFile::Read(bytes));
                                         });

template <>
Ref<Font> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<Font>(path);
}
