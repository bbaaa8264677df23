// pack_fonts SOURCE TARGET: bakes the fonts that fonts.json names into sheets of distance fields. The font
// files come from the packages that the system has installed.

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include <hb-ft.h>

#include <nlohmann/json.hpp>

#include "Parallel.h"
#include "Stamp.h"
#include "engine/base/Bytes.h"
#include "engine/render/FontFile.h"

namespace fs = std::filesystem;

namespace {

// It is part of the stamp's text, so a new number has all fonts baked again.
constexpr int Version = 5;  // raise it when the same font gives another sheet
constexpr int Size = 64;
// In pixels, on either side of the outline.
constexpr int Spread = 12;
constexpr int PageWidth = 2048;
constexpr float ThinOutline = 0.1f;  // of the size; wider ones fill the pockets of letters

// What the game's languages need: Latin with Vietnamese, Greek, Cyrillic, and some signs.
constexpr std::pair<char32_t, char32_t> Ranges[] = {
    {0x20, 0x7E},   {0xA0, 0x17F},    {0x1A0, 0x1A1},   {0x1AF, 0x1B0},   {0x384, 0x3CE},   {0x400, 0x45F},
    {0x490, 0x491}, {0x1EA0, 0x1EF9}, {0x2010, 0x2026}, {0x20AC, 0x20AC}, {0x2190, 0x2193}, {0x2212, 0x2212}};
// Pairs are tried each with each, which makes 94 * 94 = 8836 of them; a longer range grows by the
// square.
constexpr char32_t LastKerned = 0x7E;

// Takes the first file with that name, in whatever folder below it lies.
fs::path Find(const std::string& name) {
    for (const auto& entry : fs::recursive_directory_iterator("/usr/share/fonts"))
        if (entry.path().filename() == name) return entry.path();
    throw std::runtime_error("the font " + name + " isn't installed");
}

// Width of the shaped text in pixels. HarfBuzz counts in 64ths of a pixel here, as the font was
// made from a FreeType face.
float Advance(hb_font_t* font, std::u32string text) {
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()),
                        static_cast<int>(text.size()), 0, static_cast<int>(text.size()));
    // Sets direction and script from the text itself; shaping needs a direction.
    hb_buffer_guess_segment_properties(buffer);
    // Ligatures and contextual forms are off over the whole text, so that a pair stays two plain
    // glyphs and its width differs from the single ones by kerning alone.
    const hb_feature_t plain[] = {{HB_TAG('c', 'a', 'l', 't'), 0, 0, ~0u},
                                  {HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}};
    hb_shape(font, buffer, plain, 2);
    unsigned count = 0;
    float advance = 0;
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; ++i) advance += static_cast<float>(positions[i].x_advance) / 64;
    hb_buffer_destroy(buffer);
    return advance;
}

// Raises the field of each pocket, such as the middle of a C, to that of the way out of it. Otherwise an
// outline that nearly fills it leaves a speck of what is behind the text.
void ClosePockets(FT_Bitmap& field) {
    int width = static_cast<int>(field.width), height = static_cast<int>(field.rows);
    // The field is 128 on the outline and falls by 127 over Spread pixels outwards. A thin outline
    // reaches 0.1 * 64 = 6.4 pixels, where the field is 128 - 67.7, cut to 60. Values from 60 up
    // are never changed, so the letter and its near surroundings keep their shape.
    constexpr int Highest = static_cast<int>(128 - 127 * ThinOutline * Size / Spread);
    // For each pixel, the highest value that must be crossed on the easiest way to the border. It
    // starts at the top of the range and only sinks; beyond the border it is 0.
    std::vector<int> ways(static_cast<std::size_t>(width * height), 255);
    auto wayAt = [&](int x, int y) {
        bool isOut = x < 0 || y < 0 || x >= width || y >= height;
        return isOut ? 0 : ways[static_cast<std::size_t>(y * width + x)];
    };
    // One pass carries a way to the right and down at once, but to the left and up by only one
    // pixel, so passes are repeated until one changes nothing.
    for (bool isSettled = false; !isSettled;) {
        isSettled = true;
        for (int i = 0; i < width * height; ++i) {
            int x = i % width, y = i / width;
            int best = std::min({wayAt(x - 1, y), wayAt(x + 1, y), wayAt(x, y - 1), wayAt(x, y + 1)});
            // The best neighbour's way, but no less than the pixel's own value. A pocket of 30
            // whose easiest way out crosses 50 becomes 50; the inside of an O, ringed by 128 or
            // more, is held at 60.
            int way = std::max<int>(best, field.buffer[y * field.pitch + x]);
            isSettled &= std::exchange(ways[static_cast<std::size_t>(i)], way) == way;
        }
    }
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            unsigned char& value = field.buffer[y * field.pitch + x];
            value = static_cast<unsigned char>(std::max<int>(value, std::min(wayAt(x, y), Highest)));
        }
}

// Takes glyph after glyph, in rows.
class Page {
public:
    std::string Bytes;

    void Add(const FT_Bitmap& field, FontFile::Glyph& glyph) {
        int width = static_cast<int>(field.width), height = static_cast<int>(field.rows);
        // The extra pixel is a gap that keeps neighbours apart when the sheet is sampled. At x =
        // 2000 a glyph 47 wide still fits, while one of 48 begins a new row.
        if (_x + width + 1 > PageWidth) {
            _x = 0;
            _y += _rowHeight + 1;
            _rowHeight = 0;
        }
        _rowHeight = std::max(_rowHeight, height);
        // Grows by whole rows, on which the page height worked out in BakeGlyphs relies. New bytes
        // are 0, which in the field means far outside.
        Bytes.resize(static_cast<std::size_t>(PageWidth) * static_cast<std::size_t>(_y + _rowHeight + 1));
        for (int row = 0; row < height; ++row)
            std::copy_n(field.buffer + row * field.pitch, width,
                        Bytes.begin() + static_cast<std::ptrdiff_t>(_y + row) * PageWidth + _x);
        glyph.x = static_cast<float>(_x);
        glyph.y = static_cast<float>(_y);
        glyph.width = static_cast<float>(width);
        glyph.height = static_cast<float>(height);
        _x += width + 1;
    }

private:
    int _x = 0, _y = 0, _rowHeight = 0;
};

void BakeGlyphs(FT_Face face, FontFile& font) {
    Page page;
    for (auto [first, last] : Ranges) {
        for (char32_t code = first; code <= last; ++code) {
            FT_UInt index = FT_Get_Char_Index(face, code);
            // Index 0 stands for a glyph that the font lacks. Such a code gets no entry at all.
            if (index == 0 || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING)) continue;
            FontFile::Glyph& glyph = font.glyphs[code];
            // FreeType gives this advance in 65536ths of a pixel, but the metrics in 64ths.
            glyph.advance = static_cast<float>(face->glyph->linearHoriAdvance) / 65536;
            if (code == U'H') font.capHeight = static_cast<float>(face->glyph->metrics.height) / 64;
            // A space has no outline, yet keeps its entry with the advance, so text still moves
            // on. The same holds if rendering fails.
            if (face->glyph->outline.n_points == 0 || FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
                continue;
            // Read after rendering, because the field's bitmap is larger than the glyph by the
            // spread and its corner lies elsewhere.
            glyph.left = static_cast<float>(face->glyph->bitmap_left);
            glyph.top = static_cast<float>(face->glyph->bitmap_top);
            ClosePockets(face->glyph->bitmap);
            page.Add(face->glyph->bitmap, glyph);
        }
    }
    font.glyphs[0xFF01] = font.glyphs[U'!'];  // the full-width mark, which one text ends with
    font.pageWidth = PageWidth;
    font.pageHeight = static_cast<int>(page.Bytes.size() / PageWidth);
    font.packed = PackBytes(page.Bytes);
}

void ReadKerning(FT_Face face, FontFile& font) {
    // The shaper works on the face with the size already set, so it has to be made after
    // FT_Set_Pixel_Sizes and destroyed before the face.
    hb_font_t* shaper = hb_ft_font_create(face, nullptr);
    std::map<char32_t, float> alone;
    for (char32_t code = 0x21; code <= LastKerned; ++code)
        alone[code] = Advance(shaper, std::u32string(1, code));
    for (char32_t a = 0x21; a <= LastKerned; ++a) {
        for (char32_t b = 0x21; b <= LastKerned; ++b) {
            // If two signs are 40 wide each and 75 together, -5 is stored. The order counts: "AV"
            // and "VA" are separate pairs. Differences up to 0.1 pixel are dropped to keep the
            // table small.
            float distance = Advance(shaper, {a, b}) - alone[a] - alone[b];
            if (std::abs(distance) > 0.1f) font.kerning[{a, b}] = distance;
        }
    }
    hb_font_destroy(shaper);
}

FontFile Bake(const fs::path& file) {
    FT_Library library;
    FT_Face face;
    // Each call has a library of its own, since fonts are baked on several threads and FreeType
    // doesn't allow one library to be used by them at once.
    FT_Init_FreeType(&library);
    int spread = Spread;
    // Has to be set before the first glyph is rendered, and must agree with the spread stored in
    // the font.
    FT_Property_Set(library, "sdf", "spread", &spread);
    if (FT_New_Face(library, file.c_str(), 0, &face))
        throw std::runtime_error(file.string() + " can't be read");
    FT_Set_Pixel_Sizes(face, 0, Size);

    FontFile font;
    font.size = Size;
    font.spread = Spread;
    font.ascent = static_cast<float>(face->size->metrics.ascender) / 64;
    // FreeType counts the descender downwards as negative; the font file stores it as a positive
    // length.
    font.descent = -static_cast<float>(face->size->metrics.descender) / 64;
    BakeGlyphs(face, font);
    ReadKerning(face, font);
    FT_Done_Face(face);
    FT_Done_FreeType(library);
    return font;
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc != 3) return 2;
    struct Job {
        std::string name;
        fs::path source;
        Stamp stamp;
    };
    std::vector<Job> jobs;
    std::set<fs::path> all;
    auto fonts = nlohmann::json::parse(ReadFile(fs::path(argv[1]) / "fonts.json"));
    for (auto& [name, file] : fonts.items()) {
        fs::path source = Find(file), font = fs::path(argv[2]) / (name + ".font");
        // Fonts that are up to date are noted as well, or RemoveOthers would delete them.
        all.insert(font);
        Stamp stamp(font, {source}, Version);
        if (!stamp.IsCurrent()) jobs.push_back({name, source, stamp});
    }
    Stamp::RemoveOthers(argv[2], all);
    // If a font fails, InParallel prints the reason and the others are still baked. Bake throws
    // before Write is reached, so the failed font gets no new stamp and is tried again next time.
    bool isFine = InParallel(jobs.size(), [&](std::size_t index) {
        const Job& job = jobs[index];
        job.stamp.Write(Bake(job.source).Write());
        std::cout << "Baked the font " + job.name + ".\n";
    });
    return isFine ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "fonts: " << error.what() << '\n';
    return 1;
}
