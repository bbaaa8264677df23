#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/repositories/UnindexedComponentRepository.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Component.h"

namespace qvt::core::resources {

enum class LoadingStatus { None, Loading, Loaded, Preparing, Ready, Error };

// What the listeners of a loading are told once it is done.
struct IAsyncResourceResponse {
    virtual ~IAsyncResourceResponse() = default;

    bool Ready = false;  // and the listeners were told
    bool Success = false;
    std::string Url;
    Ref<Asset> Resource;
    float Progress = 0;
};

class IAsyncResourceListener {
public:
    virtual ~IAsyncResourceListener() = default;
    virtual void OnProcessed(const IAsyncResourceResponse& response) = 0;
};

// Names the key that was asked for, so that a listener knows what has come.
template <class TKey>
struct IBundleResponse {
    virtual ~IBundleResponse() = default;
    TKey Key{};
};

struct AsyncResourceRequest : IAsyncResourceResponse {
    LoadingStatus Status = LoadingStatus::None;
    std::vector<Ref<IAsyncResourceListener>> ResourceListener;  // in the order they asked

    void Respond();  // tells them, once
};

struct ResourceResourceRequest : AsyncResourceRequest {
    std::function<std::shared_ptr<ResourceRequest>()> Start;
    std::shared_ptr<ResourceRequest> LoadingRequest;
};
template <class TKey>
struct ResourceResourceRequestType : ResourceResourceRequest, IBundleResponse<TKey> {};

// Hosts the routines of what isn't a component itself. One stands in the main scene.
class FrameTaskRunner : public Component {
public:
    static inline Ref<FrameTaskRunner> Default;  // the latest
    void OnCreate() override;
};

// Loads packed resources, at once or over frames. A resource that is asked for twice is loaded once, and all
// who asked are told.
class EngineResourceLoader : public Linkable {
public:
    static EngineResourceLoader& Default();
    EngineResourceLoader();  // there must be a `FrameTaskRunner`

    template <class TAsset, class TKey>
    ResourceResourceRequestType<TKey> Load(const std::string& path, const TKey& key) {
        ResourceResourceRequestType<TKey> request;
        request.Url = path;
        request.Key = key;
        request.Resource = Resources::Load<TAsset>(path);
        request.Success = request.Resource != nullptr;
        request.Status = request.Success ? LoadingStatus::Ready : LoadingStatus::Error;
        request.Ready = true;
        request.Progress = 1;
        return request;
    }

    template <class TAsset, class TKey>
    std::shared_ptr<ResourceResourceRequest> LoadAsync(const std::string& path, const TKey& key,
                                                       Ref<IAsyncResourceListener> listener) {
        std::shared_ptr<ResourceResourceRequest> request = _requests.FindByKey(path);
        if (!request) {
            auto keyed = std::make_shared<ResourceResourceRequestType<TKey>>();
            keyed->Url = path;
            keyed->Key = key;
            keyed->Start = [path] { return Resources::LoadAsync<TAsset>(path); };
            _requests.Add(request = keyed);
        }
        request->ResourceListener.push_back(listener);
        return request;
    }

private:
    Routine LocalLoader();
    void Step();

    repositories::UnindexedComponentRepository<ResourceResourceRequest, std::string> _requests;
};

}  // namespace qvt::core::resources
