/*
 * Starts three services, drives the core by ticks and pauses, and shuts them down again.
 * _EMgrState guards it all: onStart works only while hasQuited is true; tick, pause and quit only
 * while it is false. The answers about the player's record and login are log lines and fixed
 * texts.
 */
#include "native/W7SdkHandler.h"

#include "engine/base/Log.h"
#include "native/DlNative.h"
#include "native/HttpNative.h"

using W7::CoreNative;
using W7::DlNative;
using W7::HttpNative;

W7SdkHandler& W7SdkHandler::Instance() {
    static W7SdkHandler instance;
    return instance;
}

void W7SdkHandler::onStart() {
    // True before the first start too. A second call in a row does nothing, and a start after
    // onAppQuit runs it all again.
    if (hasQuited()) {
        _EMgrState = EManagerState::MgrState_Inited;
        _MainRecvQueue = CoreNative::w7core_getMainRecvQueue();
        CoreNative::w7core_init("kva", *this, 100);
        HttpNative::w7http_install();
        HttpNative::w7http_addHeader(W7::EHttpType::HTTP_POST, "Content-Type", "application/json;");
        DlNative::w7dl_install();
        DlNative::w7dl_start();
    }
}

void W7SdkHandler::onUpdate(float deltaT) {
    // Seconds become whole milliseconds, with the rest cut off: 0.0167 gives 16.
    if (!hasQuited()) CoreNative::w7core_tick(static_cast<unsigned long long>(deltaT * 1000));
}

void W7SdkHandler::onAppPause(bool isPause) {
    if (hasQuited()) return;
    if (isPause) {
        CoreNative::w7core_pause();
    } else {
        CoreNative::w7core_resume();
    }
}

void W7SdkHandler::onAppQuit() {
    if (hasQuited()) return;
    // The reverse of onStart's order: the core, started first, ends last.
    DlNative::w7dl_uninstalls();
    HttpNative::w7http_uninstalls();
    CoreNative::w7core_destroy();
    // From here tick and pause are ignored until the next onStart.
    _EMgrState = EManagerState::MgrState_Uninited;
}

void W7SdkHandler::OnReportRecord(const std::string& table, const std::string& data) {
    Log::Info("reported for " + table + ": " + data);
}

// --- The player's record on the publisher's server ---

void W7SdkHandler::OnOutSync(W7::eErrCode outSyncCode, const std::string&) {
    Log::Info("the record differs from the server's: " + W7::NameOf(outSyncCode));
}
void W7SdkHandler::ForceSyncCallback(bool, int, int, const std::string&) const {
    Log::Info("the record has been sent to the server");
}

std::string W7SdkHandler::AsInitAbRecord() { return R"({"aa":"1cccc"})"; }
// The bytes are not read: any record gives the same text.
std::string W7SdkHandler::LocalRecord2AbRecord(const unsigned char*, int) { return R"({"aa":"cccc"})"; }

void W7SdkHandler::AfterLoginSuc(const std::string&, const std::string&, const std::string&, int type) {
    Log::Info("logged in at the publisher's, type " + std::to_string(type));
}
void W7SdkHandler::AfterLoginFail(const std::string&) { Log::Info("the publisher lets nobody in"); }
void W7SdkHandler::Login3rd(int) { Log::Info("somebody else would log in"); }
void W7SdkHandler::Logout3rd(int) { Log::Info("somebody else would log out"); }
void W7SdkHandler::FetchUserInfo3rd(int) { Log::Info("somebody else would tell who it is"); }
