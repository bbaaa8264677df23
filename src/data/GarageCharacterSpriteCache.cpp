/*
 * Fetches the riders' garage pictures and caches them by the place of their bike in the catalogue.
 * The path comes from the bike's icon, the loader brings the picture at once or later, and
 * FillFromResponse turns the answer into a cache entry. PreloadAll asks for the whole catalogue
 * ahead of time.
 */
#include "data/GarageCharacterSpriteCache.h"

#include "data/BikeData.h"
#include "engine/render/Display.h"
#include "engine/resources/Resources.h"

using qvt::core::resources::EngineResourceLoader;

GarageCharacterSpriteCache& GarageCharacterSpriteCache::Default() {
    static GarageCharacterSpriteCache cache;
    return cache;
}

// Large pictures are sent while the game loads, and not when the garage opens.
static void SendAhead(const Ref<Sprite>& picture) {
    // Binding is what sends the texture, and it needs an open display; without one the picture is
    // passed over.
    if (picture && Display::IsOpen()) picture->Texture->Bind(0);
}

void GarageCharacterSpriteCache::PreloadAll() {
    SendAhead(Resources::Load<Sprite>("backdrops/Garage"));
    for (int i = 0; i < BikeLineupManager::LengthOfBikes(); ++i) Request(i);
}

std::string GarageCharacterSpriteCache::GetPath(int style) const {
    std::string icon = BikeLineupManager::data().GetGarageRecord(style)->Icon;
    return icon.empty() ? "" : "visuals/Sprites/GUI_sprites/GarageChars/" + icon;
}

bool GarageCharacterSpriteCache::RequestLoadAsync(const int& key) {
    std::string path = GetPath(key);
    // The key goes along with the request, so that the answer can be matched to its bike.
    if (!path.empty()) EngineResourceLoader::Default().LoadAsync<Sprite>(path, key, this);
    return !path.empty();
}

bool GarageCharacterSpriteCache::RequestLoadSync(const int& key, Entry& value) {
    // Emptied first, so a failure can't leave the caller with an earlier picture.
    value = {};
    std::string path = GetPath(key);
    if (path.empty()) return false;
    OnProcessed(EngineResourceLoader::Default().Load<Sprite>(path, key));
    return IsLoadedAndSuccess(key, value);
}

bool GarageCharacterSpriteCache::FillFromResponse(
    const qvt::core::resources::IAsyncResourceResponse& response, ResourceLoadingEntry& entry) {
    auto* keyed = dynamic_cast<const qvt::core::resources::IBundleResponse<int>*>(&response);
    // Set on failure as well: Done without Success means that the picture was tried and not found.
    entry.Done = true;
    // An answer without an int key gets style 0, which is also the place of the first bike.
    entry.Value = {response.Resource.As<Sprite>(), keyed ? keyed->Key : 0};
    SendAhead(entry.Value.Sprite);
    return entry.Success = entry.Value.Sprite != nullptr;
}
