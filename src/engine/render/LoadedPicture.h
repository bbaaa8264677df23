#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"

// A picture that doesn't ship with the game, such as a player's portrait. It belongs to whoever keeps it, and
// is gone from the screen when he lets it go.
class LoadedPicture : public Sprite {
public:
    static constexpr std::size_t MostBytes = 4 << 20;
    static constexpr int MostPixels = 2048;  // of an edge

    // From the bytes of a PNG or JPEG file. None if they are something else, damaged or too large: they may
    // come from anywhere, so that isn't worth an error.
    static std::unique_ptr<LoadedPicture> Read(const std::string& bytes);

private:
    std::unique_ptr<::Texture> _texture;
};
