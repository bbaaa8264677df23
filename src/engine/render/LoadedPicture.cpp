#include "engine/render/LoadedPicture.h"

#include <SDL_image.h>

#include <cstdint>
#include <optional>
#include <utility>

namespace {

using PixelSize = std::pair<int, int>;

unsigned At(const std::string& bytes, std::size_t place) { return static_cast<unsigned char>(bytes[place]); }
int TwoBytes(const std::string& bytes, std::size_t place) {
    return static_cast<int>(At(bytes, place) << 8 | At(bytes, place + 1));
}

// The size stands right after the signature and the name of the first chunk.
std::optional<PixelSize> SizeOfPng(const std::string& bytes) {
    if (!bytes.starts_with("\x89PNG\r\n\x1A\n") || bytes.size() < 24) return {};
    if (TwoBytes(bytes, 16) != 0 || TwoBytes(bytes, 20) != 0) return {};  // 65536 and more
    return PixelSize(TwoBytes(bytes, 18), TwoBytes(bytes, 22));
}

// The size stands in the header of the frame, one of the marked segments that the file begins with.
std::optional<PixelSize> SizeOfJpeg(const std::string& bytes) {
    if (!bytes.starts_with("\xFF\xD8")) return {};
    for (std::size_t place = 2; place + 9 < bytes.size();) {
        if (At(bytes, place) != 0xFF) return {};
        unsigned mark = At(bytes, place + 1);
        if (mark == 0xFF) {  // padding
            ++place;
            continue;
        }
        bool isFrame = mark >= 0xC0 && mark <= 0xCF && mark != 0xC4 && mark != 0xC8 && mark != 0xCC;
        if (isFrame) return PixelSize(TwoBytes(bytes, place + 7), TwoBytes(bytes, place + 5));
        place += 2 + static_cast<std::size_t>(TwoBytes(bytes, place + 2));
    }
    return {};
}

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// As textures want them: RGBA, row by row, colours multiplied by their opacity.
std::string PixelsOf(const SDL_Surface& surface) {
    auto width = static_cast<std::size_t>(surface.w), height = static_cast<std::size_t>(surface.h);
    std::string pixels(width * height * 4, '\0');
    for (std::size_t y = 0; y < height; ++y) {
        const auto* row =
            static_cast<const std::uint8_t*>(surface.pixels) + y * static_cast<std::size_t>(surface.pitch);
        for (std::size_t i = 0; i < width * 4; ++i) {
            unsigned opacity = row[i | 3];
            pixels[y * width * 4 + i] =
                static_cast<char>(i % 4 == 3 ? opacity : (row[i] * opacity + 127) / 255);
        }
    }
    return pixels;
}

}  // namespace

std::unique_ptr<LoadedPicture> LoadedPicture::Read(const std::string& bytes) {
    if (bytes.size() > MostBytes) return nullptr;
    // The size is asked first: a small file can hold a picture that no memory is large enough for.
    std::optional<PixelSize> png = SizeOfPng(bytes), size = png ? png : SizeOfJpeg(bytes);
    if (!size || size->first < 1 || size->second < 1 || size->first > MostPixels || size->second > MostPixels)
        return nullptr;
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    Surface read(png ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file));
    SDL_RWclose(file);
    Surface surface(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) return nullptr;

    auto picture = std::make_unique<LoadedPicture>();
    picture->_texture = std::make_unique<::Texture>(surface->w, surface->h, PixelsOf(*surface));
    picture->Texture = *picture->_texture;
    picture->Area = {{0, 0}, {1, 1}};
    picture->Size = {surface->w, surface->h};
    picture->Origin = picture->Size / 2.0f;
    return picture;
}
