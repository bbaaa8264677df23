#pragma once

#include "core/resources/ResourceCacheBase.h"
#include "engine/render/Sprite.h"

struct GarageCharacterEntry {
    Ref<::Sprite> Sprite;
    int Style = 0;
};

// The riders' pictures for the garage, by the place of their bike in the catalogue.
class GarageCharacterSpriteCache : public qvt::core::resources::ResourceCacheBase<GarageCharacterEntry, int> {
public:
    using Entry = GarageCharacterEntry;

    static GarageCharacterSpriteCache& Default();
    void PreloadAll();
    std::string GetPath(int style) const;  // empty if there is no such bike

protected:
    bool RequestLoadAsync(const int& key) override;
    bool RequestLoadSync(const int& key, Entry& value) override;
    bool FillFromResponse(const qvt::core::resources::IAsyncResourceResponse& response,
                          ResourceLoadingEntry& entry) override;
};
