/*
 * Passes the game's calls on to the library that syncs its record, and brings two kinds of answers
 * back. The listener is stored once, in w7ab_install, and hears through OnOutSync when the record
 * is out of sync. A forced sync instead takes a callback of its own, stored under a new handle for
 * each call. Most other methods only turn strings into C pointers and return the library's result.
 */
#include "native/AbNative.h"

#include "engine/base/Log.h"
#include "native/ObjectStore.h"
#include "native/library/w7ab.h"

namespace W7 {

std::string NameOf(eErrCode code) {
    switch (code) {
        case eErrCode::Mismatch: return "Mismatch";
        case eErrCode::ClientErr: return "ClientErr";
        case eErrCode::UserIdInvalid: return "UserIdInvalid";
        case eErrCode::ServerErr: return "ServerErr";
        case eErrCode::CacheIdInvalid: return "CacheIdInvalid";
        case eErrCode::HttpErr: return "HttpErr";
        case eErrCode::HttpJsonErr: return "HttpJsonErr";
        case eErrCode::DbErr: return "DbErr";
    }
    // A code without a name comes out as its digits, 5 as "5".
    return std::to_string(static_cast<int>(code));
}

int AbNative::w7ab_install(Listener& l) {
    memory.Set(0, OnOutSync);
    // What is stored is a bare pointer, so the listener must live as long as the library may call
    // OnOutSync with this handle.
    return TheW7Ab().install(ObjectStore::Store(&l), memory.Address(), CallbackBlock::MemorySize);
}

int AbNative::w7ab_uninstalls() { return TheW7Ab().uninstall(); }
int AbNative::w7ab_run() { return TheW7Ab().run(); }
int AbNative::w7ab_quit() { return TheW7Ab().quit(); }
int AbNative::w7ab_httpAb(const std::string& url, const std::string& content) {
    return TheW7Ab().httpAb(url.c_str(), content.c_str());
}
int AbNative::w7ab_addHeader(const std::string& name, const std::string& value) {
    return TheW7Ab().addHeader(name.c_str(), value.c_str());
}
int AbNative::w7ab_clearHeader() { return TheW7Ab().clearHeader(); }
int AbNative::w7ab_setNecessaryHeaders(const std::string& protocolVersion, const std::string& gameId,
                                       const std::string& channelId) {
    return TheW7Ab().setNecessaryHeaders(protocolVersion.c_str(), gameId.c_str(), channelId.c_str());
}
int AbNative::w7ab_setAccount(const std::string& userId, const std::string& token, const std::string& scene) {
    return TheW7Ab().setAccount(userId.c_str(), token.c_str(), scene.c_str());
}
int AbNative::w7ab_setSyncUrl(const std::string& url) { return TheW7Ab().setSyncUrl(url.c_str()); }
int AbNative::w7ab_setInterfaceVersion(int version) { return TheW7Ab().setInterfaceVersion(version); }
int AbNative::w7ab_clearOutSync() { return TheW7Ab().clearOutSync(); }
int AbNative::w7ab_clearWaitingRestartGame() { return TheW7Ab().clearWaitingRestartGame(); }
bool AbNative::w7ab_needFix(const std::string& userId) { return TheW7Ab().needFix(userId.c_str()); }

// The library keeps the handle; where it doesn't take it, its place is free again.
int AbNative::w7ab_startForceSync(ForceSyncCallbackDelegate callback) {
    int handle = ObjectStore::Store(std::move(callback));
    int result = TheW7Ab().startForceSync(handle);
    // 0 means that the library has taken the handle, and the callback must then stay in the store
    // for its answer. After any other result it is removed here.
    if (result != 0) ObjectStore::Remove(handle);
    return result;
}

void AbNative::OnOutSync(int handle, int code, const char* token) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[ab] invalid handle, in OnOutSync.");
    // The token must not be null, as it becomes a std::string. The code is cast unchecked, so a
    // listener can get a value that eErrCode doesn't name.
    std::any_cast<Listener*>(object)->OnOutSync(static_cast<eErrCode>(code), token);
}

}  // namespace W7
