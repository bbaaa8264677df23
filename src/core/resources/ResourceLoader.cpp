#include "core/resources/ResourceLoader.h"

#include "engine/base/Log.h"
#include "engine/net/WebRequest.h"
#include "engine/render/Sprite.h"
#include "engine/storage/Files.h"

namespace qvt::core::loading {

using Status = ResourceLoadingStatus;

ResourceLoader::ResourceLoader(Component& taskRunner, std::shared_ptr<ICacher> cacher)
    : _cacher(std::move(cacher)),
      _requests([](const SimpleResourceRequest& request) { return request.Address.Url; }) {
    taskRunner.StartRoutine(Loader());
}

Routine ResourceLoader::Loader() {
    for (;;) {
        for (int i = _requests.Count() - 1; i >= 0; --i) {
            if (i >= _requests.Count()) continue;  // a listener has unloaded several
            std::shared_ptr<SimpleResourceRequest> request = _requests[i];
            Step(*request);
        }
        co_await NextFrame();
    }
}

void ResourceLoader::Step(SimpleResourceRequest& request) {
    if (request.Status == Status::None) Start(request);
    if (request.Status == Status::Loading && request.IsDone()) request.Status = Status::Loaded;
    if (request.Status != Status::Loaded) return;
    request.Success = request.Resource || request.Address.LoadingSource == LoadingSource::WWW;
    if (!request.Success) request.Status = Status::Error;
    if (request.Address.ResourceListener) request.Address.ResourceListener->OnLoadingDone(request);
}

void ResourceLoader::Start(SimpleResourceRequest& request) {
    const ResourceAddress& address = request.Address;
    request.Status = Status::Loading;
    if (address.LoadingSource == LoadingSource::WWW) {
        StartDownload(request);
    } else if (address.LoadingSource == LoadingSource::AssetBundle) {
        StartBundle(request);
    } else if (address.LoadingSource != LoadingSource::Resources) {
        request.Status = Status::None;  // nothing comes from there
    } else if (address.Mode == LoadingMode::Sync) {
        request.Resource = request.LoadPacked(address.Url);
        request.Status = request.Resource ? Status::Loaded : Status::Error;
    } else {
        request.IsDone = [&request, loading = request.LoadPackedAsync(address.Url + "/spriteholder")] {
            request.Progress = loading->Progress();
            request.Resource = loading->Result<Asset>();
            return loading->IsDone();
        };
    }
}

void ResourceLoader::StartDownload(SimpleResourceRequest& request) {
    const std::string& url = request.Address.Url;
    if (_cacher && _cacher->CacheExists(url)) {
        request.Bytes = _cacher->GetFromCache(url);
        request.Status = Status::Loaded;
        return;
    }
    request.IsDone = [this, &request, download = WebRequest::Get(url)] {
        if (!download.IsDone()) return false;
        request.Bytes = download.Text();
        if (_cacher) _cacher->SaveInCache(request.Address.Url, request.Bytes);
        return true;
    };
}

void ResourceLoader::StartBundle(SimpleResourceRequest& request) {
    const ResourceAddress& address = request.Address;
    std::optional<WebRequest> download;
    if (!Files::Exists(address.CachedPath)) download = WebRequest::Download(address.Url, address.CachedPath);
    request.IsDone = [&request, download] {
        if (download && !download->IsDone()) return false;
        const auto& [url, source, mode, listener, file] = request.Address;
        try {
            if (auto bytes = Files::Read(file))
                request.Resource = Resources::Add(url, SpriteSheet::Read(url, *bytes));
        } catch (const std::exception& error) {
            Log::Error("the bundle " + url + " can't be used: " + error.what());
            Files::Delete(file);  // so that it is loaded afresh next time
        }
        return true;
    };
}

}  // namespace qvt::core::loading
