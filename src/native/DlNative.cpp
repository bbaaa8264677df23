#include "native/DlNative.h"

#include <memory>

#include "engine/base/Log.h"
#include "native/ObjectStore.h"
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

void DlNative::w7dl_httpDownload(const std::string& url, const std::string& target, bool supportResume,
                                 DlCallbackDelegate callback, const std::string& replyLoop,
                                 ProgressCallbackDelegate progress, const std::string& progressLoop) {
    auto progressHandle = std::make_shared<int>(-1);
    int handle = ObjectStore::Store(DlCallbackDelegate([=](const auto& szUrl, const auto& szFile, int code) {
        ObjectStore::Remove(*progressHandle);
        callback(szUrl, szFile, code);
    }));
    if (progress) *progressHandle = ObjectStore::Store(progress);
    ::w7dl_httpDownload(url.c_str(), target.c_str(), supportResume, replyLoop.c_str(), handle,
                        progressLoop.c_str(), *progressHandle);
}

void DlNative::OnDlCallback(int handle, const char* url, const char* file, int code) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[dl] invalid handle, in OnDlCallback.");
    std::any_cast<DlCallbackDelegate>(object)(url, file, code);
    ObjectStore::Remove(handle);
}

void DlNative::OnProgressCallback(int handle, const char* url, unsigned downloaded, unsigned total) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[dl] invalid handle, in OnDlCallback.");
    std::any_cast<ProgressCallbackDelegate>(object)(url, downloaded, total);
}

}  // namespace W7
