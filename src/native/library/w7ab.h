#pragma once

// Keeping the player's record on the publisher's account server, and logging in there, as a table of
// functions: his library fills it in. As long as there is none, every call fails. Results are 0 for success.
struct W7AbFunctions {
    template <class... Args>
    static int Missing(Args...) {
        return -1;
    }

    // --- The record. Of the callbacks, 0 is `void (int handle, int code, const char* token)` ---
    int (*install)(int handle, void* callbacks, int size) = Missing;
    int (*uninstall)() = Missing;
    int (*run)() = Missing;
    int (*quit)() = Missing;
    int (*httpAb)(const char* url, const char* content) = Missing;
    int (*addHeader)(const char* name, const char* value) = Missing;
    int (*clearHeader)() = Missing;
    int (*setNecessaryHeaders)(const char* protocol, const char* gameId, const char* channelId) = Missing;
    int (*setAccount)(const char* userId, const char* token, const char* scene) = Missing;
    int (*setSyncUrl)(const char* url) = Missing;
    int (*setInterfaceVersion)(int version) = Missing;
    int (*clearOutSync)() = Missing;
    int (*startForceSync)(int handle) = Missing;
    int (*clearWaitingRestartGame)() = Missing;
    bool (*needFix)(const char* userId) = [](const char*) { return false; };

    // --- The log-in. Its ten callbacks are those of `AbLoginNative`, in their order ---
    int (*loginInstall)(int handle, void* callbacks, int size) = Missing;
    int (*loginUninstall)() = Missing;
    int (*loginSetSyncUrl)(const char* loginUrl, const char* gameUrl, const char* prefix) = Missing;
    int (*loginSetNecessaryHeaders)(const char* gameId, const char* channelId,
                                    const char* deviceId) = Missing;
    int (*loginSetVersionHeader)(const char* version) = Missing;
    int (*login)(int kind) = Missing;
    int (*quickLogin)() = Missing;
    int (*reLogin)() = Missing;
    int (*rePull)() = Missing;
    int (*afterGet3rdLoginData)(const char* data) = Missing;
    int (*afterFetch3rdUserInfo)(const char* data) = Missing;
    int (*loadByteRecord)(unsigned char* out, int size) = Missing;
    int (*saveByteRecord)(const unsigned char* record, int length) = Missing;
    int (*loadStringRecord)(char* out, int size) = Missing;
    int (*saveStringRecord)(const char* record) = Missing;
};

W7AbFunctions& TheW7Ab();
