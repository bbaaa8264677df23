#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "core/repositories/UnindexedComponentRepository.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Component.h"

// One loader for packed resources, downloads and bundles alike.
namespace qvt::core::loading {

enum class LoadingSource { None, Resources, Persistant, WWW, StreamingAssets, AssetBundle };
enum class LoadingMode { None, Sync, Async };
enum class ResourceLoadingStatus { None, Loading, Loaded, Error };

struct SimpleResourceRequest;

class INewResourceListener {
public:
    virtual ~INewResourceListener() = default;
    virtual void OnLoadingDone(const SimpleResourceRequest& request) = 0;
};

// How a download is kept for the next time.
struct CacheRequest {
    std::string Name;
    std::type_index Type = typeid(Asset);
    std::string Data;  // of a bundle: its version; of other downloads: the bytes that have come
};

struct ResourceAddress {
    std::string Url;  // or a packed path
    enum LoadingSource LoadingSource = LoadingSource::None;
    LoadingMode Mode = LoadingMode::Async;
    Ref<INewResourceListener> ResourceListener;
    std::string CachedPath;  // file of a bundle
    std::shared_ptr<loading::CacheRequest> CacheRequest;

    std::string File() const;  // where a bundle lies on this device
};

struct IResourceRequest {
    virtual ~IResourceRequest() = default;

    ResourceLoadingStatus Status = ResourceLoadingStatus::None;
    bool Success = false;
    float Progress = 0;
};

// Several packed resources that are waited for together. Whoever wants them starts the requests.
struct GroupResourceRequest : IResourceRequest {
    std::vector<std::shared_ptr<ResourceRequest>> Requests;
    std::vector<Ref<Asset>> Objects;  // in the same order, once all of them are there

    void Update();  // looks how far they have come
};

struct SimpleResourceRequest : IResourceRequest {
    ResourceAddress Address;
    Ref<Asset> Resource;
    std::string Bytes;  // of a download

    std::function<Ref<Asset>(const std::string&)> LoadPacked;
    std::function<std::shared_ptr<ResourceRequest>(const std::string&)> LoadPackedAsync;
    std::function<bool()> IsDone;  // asked while it is loading
};

// Keeps downloads for the next time.
class ICacher {
public:
    virtual ~ICacher() = default;
    virtual bool CacheExists(const CacheRequest& request) = 0;
    virtual std::string GetFromCache(const CacheRequest& request) = 0;
    virtual bool SaveInCache(const CacheRequest& request) = 0;
};

class ResourceLoader : public Linkable {
public:
    explicit ResourceLoader(Component& taskRunner, std::shared_ptr<ICacher> cacher = {});

    // One request per address; packed resources are of that type. The listener is told once per frame from
    // when it is loaded until it is unloaded.
    template <class T>
    std::shared_ptr<SimpleResourceRequest> Load(const ResourceAddress& address) {
        if (auto request = _requests.FindByKey(address.Url)) return request;
        auto request = std::make_shared<SimpleResourceRequest>();
        request->Address = address;
        request->LoadPacked = [](const std::string& path) { return Ref<Asset>(Resources::Load<T>(path)); };
        request->LoadPackedAsync = Resources::LoadAsync<T>;
        _requests.Add(request);
        return request;
    }
    void Unload(const ResourceAddress& address) { _requests.Remove(address.Url); }

private:
    Routine Loader();
    void Step(SimpleResourceRequest& request);
    void Start(SimpleResourceRequest& request);
    void StartDownload(SimpleResourceRequest& request);
    static void StartBundle(SimpleResourceRequest& request);

    Ref<Component> _taskRunner;
    std::shared_ptr<ICacher> _cacher;
    repositories::UnindexedComponentRepository<SimpleResourceRequest, std::string> _requests;
};

}  // namespace qvt::core::loading
