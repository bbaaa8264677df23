#pragma once

#include <string_view>

#include "engine/render/Sprite.h"

// Sprites by the path of their sheet and their name. A sheet stays known until the next clean-up.
namespace AtlasHelper {

Ref<Sprite> GetSprite(std::string_view atlasName, std::string_view spriteName);
Ref<Sprite> GetSprite(std::string_view atlasNameAndSpriteName);  // "sheet:name"
void CleanUp();                                                  // also unloads what nobody uses any more

}  // namespace AtlasHelper
