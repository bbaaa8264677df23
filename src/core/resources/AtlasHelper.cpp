/*
 * Looks sprites up in a cache of sheets, each a map from sprite name to sprite. The first request
 * for a sheet loads all its sprites; later ones use the map until CleanUp empties the cache. A
 * sheet or name that isn't found is logged and gives an empty Ref.
 */
#include "core/resources/AtlasHelper.h"

#include <map>

#include "core/Utils.h"
#include "engine/resources/Resources.h"

namespace {

using SpritesByName = std::map<std::string, Ref<Sprite>, std::less<>>;
std::map<std::string, SpritesByName, std::less<>> spriteAtlasCache;

}  // namespace

Ref<Sprite> AtlasHelper::GetSprite(std::string_view atlasName, std::string_view spriteName) {
    auto atlas = spriteAtlasCache.find(atlasName);
    if (atlas == spriteAtlasCache.end()) {
        SpritesByName sprites;
        for (Ref<Sprite> sprite : Resources::LoadAll<Sprite>(atlasName)) sprites[sprite->Name()] = sprite;
        // An empty sheet isn't cached, so the next request tries to load it again.
        if (sprites.empty()) {
            Utils::LogError("there is no sheet " + std::string(atlasName) + " for the picture " +
                            std::string(spriteName));
            return {};
        }
        atlas = spriteAtlasCache.emplace(atlasName, std::move(sprites)).first;
    }
    if (auto sprite = atlas->second.find(spriteName); sprite != atlas->second.end()) return sprite->second;
    Utils::LogError("the sheet " + std::string(atlasName) + " has no picture " + std::string(spriteName));
    return {};
}

Ref<Sprite> AtlasHelper::GetSprite(std::string_view atlasNameAndSpriteName) {
    // Fewer than two parts give an empty Ref without a log entry; parts after the second are
    // ignored.
    std::vector<std::string> parts = Split(atlasNameAndSpriteName, ":");
    return parts.size() < 2 ? Ref<Sprite>() : GetSprite(parts[0], parts[1]);
}

void AtlasHelper::CleanUp() {
    // The cache goes first, since its Refs would keep the sprites in use.
    spriteAtlasCache.clear();
    Resources::UnloadUnused();
}
