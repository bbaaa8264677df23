#pragma once

#include "native/CoreNative.h"

// Brings the services up and keeps them going.
class W7SdkHandler : public W7::CoreNative::Listener {
public:
    static W7SdkHandler& Instance();

    void onStart();
    void onUpdate(float deltaT);
    void onAppPause(bool isPause);
    void onAppFocus(bool) {}
    void onAppQuit();
    bool hasQuited() const { return _EMgrState == EManagerState::MgrState_Uninited; }
    const std::string& MainRecvQueue() const { return _MainRecvQueue; }

    void OnReportRecord(const std::string& table, const std::string& data) override;

private:
    enum class EManagerState { MgrState_Uninited, MgrState_Inited, MgrState_WillDestroy };
    EManagerState _EMgrState = EManagerState::MgrState_Uninited;
    std::string _MainRecvQueue;
};
