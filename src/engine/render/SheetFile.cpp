/*
 * Writes a sheet of pictures into bytes and reads it back. Both ways go through the same fields in
 * the same order, with a count before each list, so any change to one must be made in the other.
 * Reading checks sizes and page numbers on the way, so that its callers can use them as they are.
 */
#include "engine/render/SheetFile.h"

#include <algorithm>

#include "engine/base/Bytes.h"

namespace {

constexpr std::string_view Mark = "SHT3";
constexpr std::uint64_t MostBytes = 4096u * 4096 * 4;

}  // namespace

std::string SheetFile::Write() const {
    ByteWriter out;
    out.Bytes = Mark;
    out.Put(static_cast<std::uint32_t>(pages.size()));
    for (const Page& page : pages) {
        out.Put(page.width);
        out.Put(page.height);
        out.Put(page.repeats);
        out.PutText(page.packed);
    }
    out.Put(static_cast<std::uint32_t>(pictures.size()));
    for (const Picture& picture : pictures) {
        out.PutText(picture.name);
        out.Put(picture.page);
        for (float value :
             {picture.x, picture.y, picture.width, picture.height, picture.originX, picture.originY,
              picture.pixelsPerUnit, picture.left, picture.top, picture.right, picture.bottom})
            out.Put(value);
        out.Put(static_cast<std::uint32_t>(picture.strips.size()));
        // Goes out as a whole, so the fields of the strip and their order belong to the format.
        for (const PictureStrip& strip : picture.strips) out.Put(strip);
    }
    return Seal(std::move(out.Bytes));
}

SheetFile SheetFile::Read(const std::string& bytes) {
    ByteReader in(Unseal(bytes));
    SheetFile file;
    in.Expect(Mark);
    // Counts are capped before anything is resized, so that a damaged one can't ask for huge
    // amounts of memory.
    file.pages.resize(std::min(in.Take<std::uint32_t>(), 1000u));
    for (Page& page : file.pages) {
        page.width = in.Take<int>();
        page.height = in.Take<int>();
        page.repeats = in.Take<bool>();
        page.packed = in.TakeText();
        // Widened before multiplying: two positive ints times 4 still fit into 64 bits. Negative
        // ones turn huge here, so their sign is tested on its own.
        std::uint64_t size =
            static_cast<std::uint64_t>(page.width) * static_cast<std::uint64_t>(page.height) * 4;
        if (page.width <= 0 || page.height <= 0 || size > MostBytes)
            throw std::runtime_error("a page has no size");
    }
    file.pictures.resize(std::min(in.Take<std::uint32_t>(), 100000u));
    for (Picture& picture : file.pictures) {
        picture.name = in.TakeText();
        picture.page = in.Take<int>();
        // The page is used as an index later. Without pages, each picture fails here.
        if (picture.page < 0 || picture.page >= static_cast<int>(file.pages.size()))
            throw std::runtime_error("a picture is on no page");
        for (float* value :
             {&picture.x, &picture.y, &picture.width, &picture.height, &picture.originX, &picture.originY,
              &picture.pixelsPerUnit, &picture.left, &picture.top, &picture.right, &picture.bottom})
            *value = in.Take<float>();
        picture.strips.resize(std::min(in.Take<std::uint32_t>(), 1000u));
        for (PictureStrip& strip : picture.strips) strip = in.Take<PictureStrip>();
    }
    return file;
}
