#include "core/resources/AtlasHelper.h"

#include <map>

#include "core/Utils.h"
#include "engine/resources/Resources.h"

namespace {

using SpritesByName = std::map<std::string, Ref<Sprite>, std::less<>>;
std::map<std::string, SpritesByName, std::less<>> spriteAtlasCache;

std::string Quoted(std::string_view name) { return "\"" + std::string(name) + "\""; }

}  // namespace

Ref<Sprite> AtlasHelper::GetSprite(std::string_view atlasName, std::string_view spriteName) {
    auto atlas = spriteAtlasCache.find(atlasName);
    if (atlas == spriteAtlasCache.end()) {
        SpritesByName sprites;
        for (Ref<Sprite> sprite : Resources::LoadAll<Sprite>(atlasName)) sprites[sprite->Name()] = sprite;
        if (sprites.empty()) {
            Utils::LogError("Ev, tiek prasiits spraits " + Quoted(spriteName) +
                            " no neeksisteejosha atlasa " + Quoted(atlasName) + " !");
        } else {
            atlas = spriteAtlasCache.emplace(atlasName, std::move(sprites)).first;
        }
    }
    if (atlas != spriteAtlasCache.end())
        if (auto sprite = atlas->second.find(spriteName); sprite != atlas->second.end())
            return sprite->second;
    Utils::LogError("Ev, tiek prasiits neeksisteejoshs spraits " + Quoted(spriteName) +
                    " no eksisteejosha atlasa " + Quoted(atlasName) + " !");
    return {};
}

Ref<Sprite> AtlasHelper::GetSprite(std::string_view atlasNameAndSpriteName) {
    std::vector<std::string> parts = Split(atlasNameAndSpriteName, ":");
    return parts.size() < 2 ? Ref<Sprite>() : GetSprite(parts[0], parts[1]);
}

void AtlasHelper::CleanUp() {
    spriteAtlasCache.clear();
    Resources::UnloadUnused();
}
