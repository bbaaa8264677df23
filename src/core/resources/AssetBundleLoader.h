#pragma once

#include <cstdint>
#include <optional>

#include "core/resources/ResourceCacheBase.h"
#include "engine/net/WebRequest.h"

namespace qvt::core::resources {

// A packed sheet of sprites that doesn't ship with the game.
struct ResourceBundleAddress {
    std::string Url;  // or its file, if it is local
    bool IsLocal = false;
    std::uint32_t Crc = 0;      // that the file must have; 0: any
    std::string Hash;           // of its version
    std::string AssetBundleID;  // its name

    std::string File() const;  // where it lies on this device
    bool IsCached() const;
};

struct BundleResourceRequest : AsyncResourceRequest {
    bool IsFetch = false;  // only to be downloaded
    ResourceBundleAddress BundleAddress;
    std::optional<WebRequest> Download;
};
template <class TKey>
struct BundleResourceRequestType : BundleResourceRequest, IBundleResponse<TKey> {};

// What a loaded bundle holds under that name; none if it isn't there or of another kind.
Ref<Asset> FindAsset(Ref<AssetGroup> bundle, const std::string& objName);
template <class T>
Ref<T> GetAsset(Ref<AssetGroup> bundle, const std::string& objName) {
    return FindAsset(bundle, objName).template As<T>();
}
// With everything that it holds itself.
template <class T>
std::vector<Ref<T>> GetAssets(Ref<AssetGroup> bundle, const std::string& objName) {
    std::vector<Ref<T>> assets = {GetAsset<T>(bundle, objName)};
    if (auto group = GetAsset<AssetGroup>(bundle, objName))
        for (const auto& member : group->Members()) assets.push_back(Ref<Asset>(*member).As<T>());
    std::erase(assets, nullptr);
    return assets;
}

// Downloads bundles, each version once, and loads their sprites. One download begins in each frame.
class AssetBundleLoader : public Linkable {
public:
    AssetBundleLoader();  // there must be a `FrameTaskRunner`

    template <class TKey>
    std::shared_ptr<BundleResourceRequest> LoadAsync(const ResourceBundleAddress& address, const TKey& key,
                                                     Ref<IAsyncResourceListener> listener) {
        auto request = FindOrAdd(address, key);
        request->IsFetch = false;
        request->ResourceListener.push_back(listener);
        return request;
    }
    template <class TKey>
    void Fetch(const ResourceBundleAddress& address, const TKey& key) {
        if (!_requests.Exists(address.Hash)) FindOrAdd(address, key)->IsFetch = true;
    }

private:
    template <class TKey>
    std::shared_ptr<BundleResourceRequest> FindOrAdd(const ResourceBundleAddress& address, const TKey& key) {
        if (auto request = _requests.FindByKey(address.Hash)) return request;
        auto request = std::make_shared<BundleResourceRequestType<TKey>>();
        request->Url = address.Url;
        request->BundleAddress = address;
        request->Key = key;
        _requests.Add(request);
        return request;
    }
    Routine Loader();
    void Step();
    static void Start(BundleResourceRequest& request);
    static void Finish(BundleResourceRequest& request);

    repositories::UnindexedComponentRepository<BundleResourceRequest, std::string> _requests;  // by hash
};

// A cache whose values come from bundles.
template <class TValue, class TKey>
class AssetBundleCacheBase : public ResourceCacheBase<TValue, TKey> {
public:
    std::shared_ptr<resources::AssetBundleLoader> AssetBundleLoader;

    bool IsFetched(const TKey& key) const {
        ResourceBundleAddress address;
        return GetAddress(key, address) && address.IsCached();
    }
    // Has the bundle downloaded. False if there is nowhere to get it.
    bool Fetch(const TKey& key) {
        ResourceBundleAddress address;
        if (!GetAddress(key, address) || address.IsLocal) return false;
        AssetBundleLoader->Fetch(address, key);
        return true;
    }
    bool TryFetch(const TKey& key) { return !IsFetched(key) && Fetch(key); }  // false if it is there already

protected:
    virtual bool GetAddress(const TKey& key, ResourceBundleAddress& address) const = 0;

    bool RequestLoadAsync(const TKey& key) override {
        ResourceBundleAddress address;
        if (!GetAddress(key, address)) return false;
        AssetBundleLoader->LoadAsync(address, key, Ref<IAsyncResourceListener>(this));
        return true;
    }
    bool RequestLoadSync(const TKey&, TValue&) override { return false; }
};

}  // namespace qvt::core::resources
