/*
 * Turns a font into a sealed string of bytes and back. Read takes the values in exactly the order
 * in which Write puts them, so both must change together, and so should the mark, by which files
 * of another layout are refused.
 */
#include "engine/render/FontFile.h"

#include "engine/base/Bytes.h"

namespace {

constexpr std::string_view Mark = "FNT2";

}  // namespace

std::string FontFile::Write() const {
    ByteWriter out;
    out.Bytes = Mark;
    for (float value : {size, ascent, descent, capHeight, spread}) out.Put(value);
    out.Put(static_cast<std::uint32_t>(glyphs.size()));
    for (const auto& [code, glyph] : glyphs) {
        out.Put(code);
        // The glyph goes in whole, so its fields are part of the format too.
        out.Put(glyph);
    }
    out.Put(static_cast<std::uint32_t>(kerning.size()));
    for (const auto& [pair, distance] : kerning) {
        out.Put(pair.first);
        out.Put(pair.second);
        out.Put(distance);
    }
    out.Put(pageWidth);
    out.Put(pageHeight);
    out.PutText(packed);
    return Seal(std::move(out.Bytes));
}

FontFile FontFile::Read(const std::string& bytes) {
    ByteReader in(Unseal(bytes));
    in.Expect(Mark);
    FontFile font;
    for (float* value : {&font.size, &font.ascent, &font.descent, &font.capHeight, &font.spread})
        *value = in.Take<float>();
    // The number of entries comes first, and 0 leaves the table empty. A code that occurs twice
    // keeps the later glyph.
    for (auto count = in.Take<std::uint32_t>(); count > 0; --count) {
        auto code = in.Take<char32_t>();
        font.glyphs[code] = in.Take<Glyph>();
    }
    for (auto count = in.Take<std::uint32_t>(); count > 0; --count) {
        auto first = in.Take<char32_t>();
        auto second = in.Take<char32_t>();
        font.kerning[{first, second}] = in.Take<float>();
    }
    font.pageWidth = in.Take<int>();
    font.pageHeight = in.Take<int>();
    // Checked before the pixels are taken, so no font comes out with a page outside of 1 to 8192
    // either way.
    if (font.pageWidth <= 0 || font.pageHeight <= 0 || font.pageWidth > 8192 || font.pageHeight > 8192)
        throw std::runtime_error("its page has no size");
    font.packed = in.TakeText();
    return font;
}
