#pragma once

#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "engine/resources/Asset.h"

// A picture for the graphics processor: RGBA with its colours multiplied by their opacity, or one channel for
// fonts. It goes there when it is first drawn.
class Texture : public Asset {
public:
    Texture(int width, int height, std::string pixels, bool repeats = false);
    // Its pixels stay packed, as `PackBytes` left them, until it is drawn.
    static std::unique_ptr<Texture> FromPacked(int width, int height, int channels, std::string packed,
                                               bool repeats = false);
    ~Texture() override;

    vec2 Size() const { return {_width, _height}; }
    bool Repeats() const { return _repeats; }
    void Bind(int unit) const;
    void CopyScreen();  // as it was drawn last; upside down

    static const Texture& White();

private:
    int _width;
    int _height;
    bool _repeats;
    int _packedChannels = 0;      // none: its pixels aren't packed
    mutable std::string _pixels;  // until they have been sent
    mutable unsigned _name = 0;
};
