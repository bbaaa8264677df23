#pragma once

#include <optional>

#include "engine/base/Color.h"
#include "engine/render/Sprite.h"
#include "engine/scene/EnumNames.h"

// How the colours of a picture reach the screen.
enum class Look {
    Plain,
    Light,    // added to what is there: glows, sparks
    Grey,     // without its colours: what can't be used
    Shading,  // dark vertex colours darken the picture; their opacity doesn't count
    Shadow,   // lies over what is there, the denser the lighter its vertices; their opacity doesn't count
};
template <>
inline constexpr std::string_view EnumNames<Look>[] = {"plain", "light", "grey", "shading", "shadow"};

std::optional<Look> FindLook(std::string_view name);

// What a surface is drawn with: { "look": "plain", "picture": "race/desert/track/band", "colour": "FFFFFF",
// "solid": true } in the folder "materials".
class Material : public Asset {
public:
    ::Look Look = ::Look::Plain;
    Ref<Sprite> Picture;
    ::Color Color;
    bool IsSolid = false;  // no see-through parts: drawn first, with depth

    std::unique_ptr<Material> Copy() const;
};
