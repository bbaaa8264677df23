#pragma once

#include "engine/render/SheetFile.h"
#include "engine/render/Texture.h"

// A picture on a sheet. Its size is in units of the game; for the user interface those are layout units.
class Sprite : public Asset {
public:
    Ref<::Texture> Texture;
    Rect Area;                         // on the texture, from 0 to 1; y counts downwards from the upper edge
    vec2 Size;                         // in units
    vec2 Origin;                       // of the picture, from its lower left corner, in units
    vec4 Border{0};                    // left, top, right, bottom: what doesn't stretch, in units
    std::vector<PictureStrip> Strips;  // outside of them it is empty; none: it has something everywhere

    // From its origin to its corners.
    Rect Bounds() const { return {-Origin, Size}; }
};

// All pictures of a folder. `Resources::Load<Sprite>("ui/panel")` finds one of them, `LoadAll<Sprite>("ui")`
// all.
class SpriteSheet : public AssetGroup {
public:
    std::vector<std::unique_ptr<Texture>> Pages;

    // From the bytes of a packed sheet; throws if they are damaged.
    static std::unique_ptr<SpriteSheet> Read(const std::string& path, const std::string& bytes);
};
