#include "core/resources/AssetBundleLoader.h"

#include <zlib.h>

#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"

namespace qvt::core::resources {

std::string ResourceBundleAddress::File() const {
    return IsLocal ? Url : Files::Folder() + "/bundles/" + AssetBundleID + "-" + Hash;
}

bool ResourceBundleAddress::IsCached() const { return Files::Exists(File()); }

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
    if (_requests.Count() == 0) return;
    std::shared_ptr<BundleResourceRequest> request = _requests[_requests.Count() - 1];
    const ResourceBundleAddress& address = request->BundleAddress;
    if (request->Status == LoadingStatus::None && !address.IsLocal && !address.IsCached())
        request->Download = WebRequest::Download(address.Url, address.File());
    request->Status = LoadingStatus::Loading;
    if (request->Download && !request->Download->IsDone()) return;
    _requests.Remove(request);
    Scene::Guard(*FrameTaskRunner::Default, [&] { Finish(*request); });
}

void AssetBundleLoader::Finish(BundleResourceRequest& request) {
    const ResourceBundleAddress& address = request.BundleAddress;
    std::string bytes = Files::Read(address.File()).value_or("");
    try {
        auto sum = crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), static_cast<uInt>(bytes.size()));
        if (address.Crc != 0 && address.Crc != sum) throw std::runtime_error("its sum is wrong");
        if (!request.IsFetch)
            request.Resource =
                Resources::Add(address.AssetBundleID, SpriteSheet::Read(address.AssetBundleID, bytes));
    } catch (const std::exception& error) {
        Log::Error("the bundle " + address.Url + " can't be used: " + error.what());
        if (!address.IsLocal) Files::Delete(address.File());  // so that it is loaded afresh next time
    }
    request.Success = request.Resource != nullptr;
    request.Status = request.Success ? LoadingStatus::Ready : LoadingStatus::Error;
    request.Progress = 1;
    request.Respond();
}

}  // namespace qvt::core::resources
