/*
 * Owns the single window with its OpenGL ES 3.0 context and keeps the size of the picture in
 * pixels. Open creates both, Resized takes over the real size, Present shows what was drawn and
 * Close takes everything down. The size can be asked for and set without a window too.
 */
#include "engine/render/Display.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <filesystem>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
vec2 size{1280, 720};
std::optional<Rect> safeArea;
bool followsRefresh = false;

SDL_Window* CreateWindow(int width, int height, const char* title) {
    return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

}  // namespace

bool Display::Open(int width, int height, const std::string& title) {
    if (IsOpen()) return true;
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Error(std::string("no display: ") + SDL_GetError());
        return false;
    }
    // These count only for windows and contexts created afterwards.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    window = CreateWindow(width, height, title.c_str());
    // Without a window there is no context either, so one test finds both failures, and Close
    // removes whatever was made.
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context) {
        Log::Error(std::string("the window can't be opened: ") + SDL_GetError());
        Close();
        return false;
    }
    SDL_GL_SetSwapInterval(0);
    // The drawable may have more pixels than the units asked for, such as 2560 for 1280 on a
    // screen with a scale of 2.
    Resized();
    return true;
}

void Display::Close() {
    // The context goes before its window. Both are set to null, so closing twice does no harm and
    // IsOpen is false at once.
    if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

bool Display::IsOpen() { return context != nullptr; }

vec2 Display::Size() { return size; }

void Display::SetSize(int width, int height) {
    size = {width, height};
    if (!window) return;
    if (SDL_GetCurrentVideoDriver() != std::string_view("offscreen"))
        return SDL_SetWindowSize(window, width, height);
    // A picture in memory never grows: another one takes its place.
    SDL_Window* former = std::exchange(window, CreateWindow(width, height, SDL_GetWindowTitle(window)));
    SDL_GL_MakeCurrent(window, context);
    SDL_DestroyWindow(former);
}

void Display::Resized() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    // Never 0, or Aspect would divide by it.
    size = {std::max(width, 1), std::max(height, 1)};
}

vec2 Display::FromWindow(int x, int y) {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    // In a window of 1280 by 720 units with 2560 by 1440 pixels, (100, 20) becomes (200, 1400).
    vec2 pixelsPerUnit = size / vec2(std::max(width, 1), std::max(height, 1));
    return vec2(x, height - y) * pixelsPerUnit;
}

Rect Display::SafeArea() { return safeArea.value_or(Rect{{0, 0}, size}); }

void Display::SetSafeArea(Rect area) { safeArea = area; }

void Display::FollowRefresh() {
    // With -1 a picture that comes late is shown at once.
    followsRefresh = SDL_GL_SetSwapInterval(-1) == 0 || SDL_GL_SetSwapInterval(1) == 0;
}

double Display::Rate() {
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
    // SDL gives 0 where it doesn't know the rate.
    if (mode.refresh_rate <= 0) return 60;
    // 59.94 may be told as 59, and a display that is followed must never wait for a picture.
    return mode.refresh_rate + (followsRefresh ? 1 : 0);
}

void Display::Present() {
    if (window) SDL_GL_SwapWindow(window);
}

bool Display::SavePicture(const std::string& file) {
    if (!IsOpen()) return false;
    int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    // Has to happen before Present, since the content of the back buffer is undefined after the
    // swap.
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // OpenGL begins with the lowest row and PNG with the highest. Of five rows 0 and 4 change
    // places, then 1 and 3, and 2 stays.
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(pixels.begin() + y * width, pixels.begin() + (y + 1) * width,
                         pixels.begin() + (height - 1 - y) * width);
    // The highest byte is the alpha where the lowest comes first in memory. What blending left
    // there would make the file transparent.
    for (std::uint32_t& pixel : pixels) pixel |= 0xFF000000u;
    std::error_code error;  // without its folder the picture can't be saved either
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), error);
    // The surface uses the pixels without copying them, so they have to live until it is freed.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4,
                                                              SDL_PIXELFORMAT_RGBA32);
    bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved) Log::Error("the picture " + file + " can't be saved");
    return saved;
}

void Display::Minimise() {
    if (window) SDL_MinimizeWindow(window);
}

void Display::Tell(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), window);
}
