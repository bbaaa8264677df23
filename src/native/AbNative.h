/*
 * Declares the calls to the library that syncs the player's record, with the Listener it reports
 * to and the codes it reports. Listener is for news that comes unasked, while
 * ForceSyncCallbackDelegate answers one w7ab_startForceSync. Everything is static, so the program
 * has one installation at a time.
 */
#pragma once

#include <functional>
#include <string>

#include "native/CallbackBlock.h"

namespace W7 {

// The library's own numbers, cast from its int in OnOutSync; changing one would give its code
// another name. Mismatch is the only positive one.
enum class eErrCode {
    Mismatch = 1,
    ClientErr = -2,
    UserIdInvalid = -999,
    ServerErr = -1000,
    CacheIdInvalid = -1001,
    HttpErr = -1002,
    HttpJsonErr = -1003,
    DbErr = -1004,
};
std::string NameOf(eErrCode code);

// The way to the server that keeps the player's record.
class AbNative {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnOutSync(eErrCode outSyncCode, const std::string& outSyncToken) = 0;
    };
    using ForceSyncCallbackDelegate =
        std::function<void(bool suc, int httpCode, int outSyncCode, const std::string& outSyncToken)>;

    static int w7ab_install(Listener& l);
    static int w7ab_uninstalls();
    static int w7ab_run();
    static int w7ab_quit();
    static int w7ab_httpAb(const std::string& url, const std::string& content);
    static int w7ab_addHeader(const std::string& name, const std::string& value);
    static int w7ab_clearHeader();
    static int w7ab_setNecessaryHeaders(const std::string& protocolVersion, const std::string& gameId,
                                        const std::string& channelId);
    static int w7ab_setAccount(const std::string& userId, const std::string& token, const std::string& scene);
    static int w7ab_setSyncUrl(const std::string& url);
    static int w7ab_setInterfaceVersion(int version);
    static int w7ab_clearOutSync();
    // Gives 0 if the sync was started; otherwise the callback has been dropped.
    static int w7ab_startForceSync(ForceSyncCallbackDelegate callback);
    static int w7ab_clearWaitingRestartGame();
    static bool w7ab_needFix(const std::string& userId);

private:
    static void OnOutSync(int handle, int code, const char* token);
    // Static, as the library is given its address and not a copy of the callbacks.
    static inline CallbackBlock memory;
};

}  // namespace W7
