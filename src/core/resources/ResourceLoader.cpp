/*
 * Takes requests through their states frame by frame: a routine starts new ones, polls the running
 * ones and tells the listeners of the loaded ones. Starting a request can settle its status at
 * once or leave behind an IsDone function that fills in the request as the loading gets on. Packed
 * resources, downloads and bundles differ in that start and share the polling. Groups stand apart
 * and move on when Update is called.
 */
#include "core/resources/ResourceLoader.h"

#include <algorithm>

#include "engine/base/Digest.h"
#include "engine/base/Log.h"
#include "engine/net/WebRequest.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"

namespace qvt::core::loading {

using Status = ResourceLoadingStatus;

std::string ResourceAddress::File() const {
    if (!CacheRequest || Files::Exists(CachedPath)) return CachedPath;
    // Data is a bundle's version, so another version gets another file: the name "ui" with version
    // "2" hashes "ui2".
    return Files::Folder() + "/bundles/" + CacheRequest->Name + "-" +
           Sha1Hex(CacheRequest->Name + CacheRequest->Data);
}

// Once settled, further calls change nothing, so Objects is filled a single time. Progress is the
// mean: two requests at 0.5 and 1 give 0.25 + 0.5 = 0.75. A group without requests counts as
// loaded, with Progress 0.
void GroupResourceRequest::Update() {
    if (Status > Status::Loading) return;
    Status = Status::Loading;
    Progress = 0;
    for (const auto& request : Requests)
        Progress += request->Progress() / static_cast<float>(Requests.size());
    if (!std::ranges::all_of(Requests, &ResourceRequest::IsDone)) return;
    for (const auto& request : Requests) Objects.push_back(request->Result<Asset>());
    Success = std::ranges::find(Objects, nullptr) == Objects.end();
    Status = Success ? Status::Loaded : Status::Error;
}

ResourceLoader::ResourceLoader(Component& taskRunner, std::shared_ptr<ICacher> cacher)
    : _taskRunner(taskRunner),
      _cacher(std::move(cacher)),
      _requests([](const SimpleResourceRequest& request) { return request.Address.Url; }) {
    // The routine works on this object, which must therefore live as long as the routine runs.
    taskRunner.StartRoutine(Loader());
}

Routine ResourceLoader::Loader() {
    for (;;) {
        for (int i = _requests.Count() - 1; i >= 0; --i) {
            if (i >= _requests.Count()) continue;  // a listener has unloaded several
            // This copy keeps the request alive if its listener unloads it during Step.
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
    // Reaching Loaded without a resource turns to Error, and the listener hears of it this once; a
    // success stays at Loaded and is told again next frame.
    if (!request.Success) request.Status = Status::Error;
    Ref<INewResourceListener> listener = request.Address.ResourceListener;
    if (listener) Scene::Guard(*_taskRunner, [&] { listener->OnLoadingDone(request); });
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
        // The reference to the request holds because this function is stored in that same request.
        request.IsDone = [&request, loading = request.LoadPackedAsync(address.Url + "/spriteholder")] {
            request.Progress = loading->Progress();
            request.Resource = loading->Result<Asset>();
            return loading->IsDone();
        };
    }
}

void ResourceLoader::StartDownload(SimpleResourceRequest& request) {
    std::shared_ptr<CacheRequest> cached = request.Address.CacheRequest;
    if (_cacher && cached && _cacher->CacheExists(*cached)) {
        request.Bytes = _cacher->GetFromCache(*cached);
        request.Status = Status::Loaded;
        return;
    }
    request.IsDone = [this, &request, cached, download = WebRequest::Get(request.Address.Url)] {
        request.Progress = download.Progress();
        if (!download.IsDone()) return false;
        request.Bytes = download.Text();
        // The cacher is handed only the CacheRequest, so the bytes must be in Data before it
        // saves.
        if (cached) cached->Data = request.Bytes;
        if (_cacher && cached && download.Error().empty()) _cacher->SaveInCache(*cached);
        return true;
    };
}

void ResourceLoader::StartBundle(SimpleResourceRequest& request) {
    const ResourceAddress& address = request.Address;
    // Worked out once, because File() looks at the disk and the path that is read later must be
    // the one downloaded to.
    std::string file = address.File();
    std::optional<WebRequest> download;
    if (address.Mode == LoadingMode::Async && !Files::Exists(file))
        download = WebRequest::Download(address.Url, file);
    // A bundle that already lies on the device is read at the first call, in the frame that starts
    // it. One that can't be used leaves Resource null, which Step turns into an Error.
    request.IsDone = [&request, file, download] {
        if (download) request.Progress = download->Progress();
        if (download && !download->IsDone()) return false;
        const std::string& url = request.Address.Url;
        try {
            if (auto bytes = download && file.empty() ? download->Text() : Files::Read(file))
                request.Resource = Resources::Add(url, SpriteSheet::Read(url, *bytes));
        } catch (const std::exception& error) {
            Log::Error("the bundle " + url + " can't be used: " + error.what());
            Files::Delete(file);  // so that it is loaded afresh next time
        }
        return true;
    };
}

}  // namespace qvt::core::loading
