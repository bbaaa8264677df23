/*
 * Runs resource loads across frames and hands the results to their listeners. LocalLoader calls
 * Step once per frame, which starts what is waiting, follows its progress and answers what is
 * done. Requests are kept by Url. A FrameTaskRunner must exist before the loader is first used,
 * since the constructor starts its routine there.
 */
#include "core/resources/EngineResourceLoader.h"

#include "engine/scene/Scene.h"

template struct Registered<qvt::core::resources::FrameTaskRunner>;

namespace qvt::core::resources {

void FrameTaskRunner::OnCreate() {
    Default = this;
    Scene::Keep(Object());
}

void AsyncResourceRequest::Respond() {
    Ready = true;
    // The list is emptied before the calls, so a listener added during one can't disturb this
    // loop, and a second Respond doesn't repeat the calls.
    for (const auto& listener : std::exchange(ResourceListener, {}))
        if (listener) Scene::Guard(*FrameTaskRunner::Default, [&] { listener->OnProcessed(*this); });
}

EngineResourceLoader& EngineResourceLoader::Default() {
    static auto* const loader = new EngineResourceLoader;
    return *loader;
}

EngineResourceLoader::EngineResourceLoader() : _requests(&ResourceResourceRequest::Url) {
    FrameTaskRunner::Default->StartRoutine(LocalLoader());
}

Routine EngineResourceLoader::LocalLoader() {
    for (;;) {
        Step();
        co_await NextFrame();
    }
}

void EngineResourceLoader::Step() {
    std::vector<std::shared_ptr<ResourceResourceRequest>> finished;
    for (int i = _requests.Count() - 1; i >= 0; --i) {
        const std::shared_ptr<ResourceResourceRequest>& request = _requests[i];
        // All waiting requests start in the same frame, without a limit.
        if (request->Status == LoadingStatus::None) {
            request->LoadingRequest = request->Start();
            request->Status = LoadingStatus::Loading;
        }
        request->Progress = request->LoadingRequest->Progress();
        if (request->LoadingRequest->IsDone()) finished.push_back(request);
    }
    // Removal reorders the row, so it waits until the walk above is over. The copied pointers keep
    // the requests alive after it.
    for (const auto& request : finished) {
        request->Resource = request->LoadingRequest->Result<Asset>();
        request->Success = request->Resource != nullptr;
        request->Status = request->Success ? LoadingStatus::Loaded : LoadingStatus::Error;
        _requests.Remove(request);  // first, since a listener may ask for the same once more
        request->Respond();
    }
}

}  // namespace qvt::core::resources
