/*
 * Starts downloads and leads the library's replies back to the listeners. A listener is parked in
 * ObjectStore, and only its handle travels through the library, which returns it to one of the two
 * static callbacks. Progress may be reported many times under one handle; the final reply releases
 * both handles.
 */
#include "native/DlNative.h"

#include <any>
#include <memory>
#include <utility>

#include "engine/base/Log.h"
#include "native/ObjectStore.h"
#include "native/library/RecvQueue.h"
#include "native/library/w7http.h"

namespace W7 {

int DlNative::w7dl_install() {
    memory.Set(0, OnDlCallback);
    memory.Set(1, OnProgressCallback);
    return ::w7dl_install(memory.Address(), CallbackBlock::MemorySize);
}

int DlNative::w7dl_uninstalls() { return ::w7dl_uninstall(); }
int DlNative::w7dl_start() { return ::w7dl_start(); }
int DlNative::w7dl_stop() { return ::w7dl_stop(); }
int DlNative::w7dl_deleteDownload(const std::string& url) { return ::w7dl_deleteDownload(url.c_str()); }

// 0 if too much is on its way.
static int Park(std::any callback) {
    // A full store throws. That becomes 0 here, which the caller takes to mean that nothing was
    // parked.
    try {
        return ObjectStore::Store(std::move(callback));
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 0;
    }
}

void DlNative::w7dl_httpDownload(const std::string& url, const std::string& target, bool supportResume,
                                 DlCallbackDelegate callback, const std::string& replyLoop,
                                 ProgressCallbackDelegate progress, const std::string& progressLoop) {
    // The final listener is parked before the progress handle exists, so both sides share this
    // box, filled in later. If progress is parked as 8, the box goes from -1 to 8, and the final
    // reply removes 8. It stays -1 when there is no progress listener.
    auto progressHandle = std::make_shared<int>(-1);
    int handle = Park(DlCallbackDelegate([=](const auto& szUrl, const auto& szFile, int code) {
        ObjectStore::Remove(*progressHandle);
        callback(szUrl, szFile, code);
    }));
    if (handle == 0) {  // nobody would ever answer it; he hears so in his queue's next turn
        RecvQueue::Watch(replyLoop, [=] {
            callback(url, target, 0);
            return true;
        });
        return;
    }
    // If there is no place for the progress listener, the download goes ahead without one.
    if (progress)
        if (int parked = Park(progress)) *progressHandle = parked;
    ::w7dl_httpDownload(url.c_str(), target.c_str(), supportResume, replyLoop.c_str(), handle,
                        progressLoop.c_str(), *progressHandle);
}

// An error of the listener is his own.
template <class Delegate, class... Args>
static void Call(const std::any& delegate, Args... args) {
    // Caught here so that it neither runs up into the library nor keeps OnDlCallback from removing
    // the handle.
    try {
        std::any_cast<Delegate>(delegate)(args...);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}

void DlNative::OnDlCallback(int handle, const char* url, const char* file, int code) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[dl] invalid handle, in OnDlCallback.");
    Call<DlCallbackDelegate>(object, url, file, code);
    ObjectStore::Remove(handle);
}

void DlNative::OnProgressCallback(int handle, const char* url, unsigned downloaded, unsigned total) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[dl] invalid handle, in OnDlCallback.");
    // The handle stays, since more progress may follow; the wrapper made in w7dl_httpDownload
    // removes it at the end.
    Call<ProgressCallbackDelegate>(object, url, downloaded, total);
}

}  // namespace W7
