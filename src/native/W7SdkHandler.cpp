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
    if (hasQuited()) {
        _EMgrState = EManagerState::MgrState_Inited;
        _MainRecvQueue = CoreNative::w7core_getMainRecvQueue();
        CoreNative::w7core_init("kva", *this, 100);
        HttpNative::w7http_install();
        HttpNative::w7http_addHeader(W7::EHttpType::HTTP_POST, "Content-Type", "application/json;");
        DlNative::w7dl_install();
        DlNative::w7dl_start();
    }
    Log::Info("=========== onStart");
}

void W7SdkHandler::onUpdate(float deltaT) {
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
    DlNative::w7dl_uninstalls();
    HttpNative::w7http_uninstalls();
    CoreNative::w7core_destroy();
    _EMgrState = EManagerState::MgrState_Uninited;
}

void W7SdkHandler::OnReportRecord(const std::string& table, const std::string& data) {
    Log::Info("=== Record, table = " + table + ", data = " + data);
}
