/*
 * Carries bundle requests from the queue to their answer. A routine calls Step once per frame;
 * Step starts at most one waiting request, updates progress and collects those that need no
 * download or whose download has ended. Finish then reads the file, checks its sum, registers the
 * sprites unless the bundle was only to be fetched, and responds.
 */
#include "core/resources/AssetBundleLoader.h"

#include <zlib.h>

#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "engine/storage/Files.h"

namespace qvt::core::resources {

std::string ResourceBundleAddress::File() const {
    // The hash is part of the name, so a bundle with a new hash isn't mistaken for the cached file
    // of an old one.
    return IsLocal ? Url : Files::Folder() + "/bundles/" + AssetBundleID + "-" + Hash;
}

bool ResourceBundleAddress::IsCached() const { return Files::Exists(File()); }

Ref<Asset> FindAsset(Ref<AssetGroup> bundle, const std::string& objName) {
    if (bundle) return bundle->Find(bundle->Path() + "/" + objName);
    Log::Info("there is no bundle to take " + objName + " from");
    return {};
}

AssetBundleLoader::AssetBundleLoader()
    : _requests([](const BundleResourceRequest& request) { return request.BundleAddress.Hash; }) {
    FrameTaskRunner::Default->StartRoutine(Loader());
}

Routine AssetBundleLoader::Loader() {
    for (;;) {
        Step();
        co_await NextFrame();
    }
}

void AssetBundleLoader::Step() {
    std::vector<std::shared_ptr<BundleResourceRequest>> finished;
    bool hasStarted = false;
    for (int i = _requests.Count() - 1; i >= 0; --i) {
        const std::shared_ptr<BundleResourceRequest>& request = _requests[i];
        if (request->Status == LoadingStatus::None) {
            // The first waiting request sets the flag and starts; the others keep the status None
            // until a later frame.
            if (std::exchange(hasStarted, true)) continue;
            Start(*request);
        }
        // The download makes up the first half: 0.6 of it shows as 0.3. Finish sets the full 1.
        if (request->Download) request->Progress = request->Download->Progress() / 2;
        // Without a download the file is local or cached, so the request finishes in the frame in
        // which it starts.
        if (!request->Download || request->Download->IsDone()) finished.push_back(request);
    }
    for (const auto& request : finished) {
        _requests.Remove(request);  // first, since a listener may ask for the same once more
        Finish(*request);
    }
}

void AssetBundleLoader::Start(BundleResourceRequest& request) {
    const ResourceBundleAddress& address = request.BundleAddress;
    request.Status = LoadingStatus::Loading;
    if (!address.IsLocal && !address.IsCached())
        request.Download = WebRequest::Download(address.Url, address.File());
}

void AssetBundleLoader::Finish(BundleResourceRequest& request) {
    const ResourceBundleAddress& address = request.BundleAddress;
    // An unreadable file counts as empty. The sum of that is 0, so it fails against any Crc that
    // is set.
    std::string bytes = Files::Read(address.File()).value_or("");
    try {
        auto sum = crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size()));
        if (address.Crc != 0 && address.Crc != sum) throw std::runtime_error("its sum is wrong");
        if (!request.IsFetch)
            request.Resource =
                Resources::Add(address.AssetBundleID, SpriteSheet::Read(address.AssetBundleID, bytes));
    } catch (const std::exception& error) {
        Log::Error("the bundle " + address.Url + " can't be used: " + error.what());
        // IsCached only asks whether the file exists, so a bad one left here would be taken again.
        if (!address.IsLocal) Files::Delete(address.File());  // so that it is loaded afresh next time
    }
    request.Success = request.Resource != nullptr;
    request.Status = request.Success ? LoadingStatus::Ready : LoadingStatus::Error;
    request.Progress = 1;
    request.Respond();
}

}  // namespace qvt::core::resources
