/*
 * Declares the one object that the app tells of start, frame, pause and quit, and that implements
 * the listeners of the core, the record and the login. The app's half moves a private state
 * between uninitialised and initialised; the listeners' half does not look at it.
 */
#pragma once

#include "native/AbLoginNative.h"
#include "native/AbNative.h"
#include "native/CoreNative.h"

// Brings the services up and keeps them going. What they would want of the player's record stands here for
// the day on which it is kept on their server.
class W7SdkHandler : public W7::CoreNative::Listener,
                     public W7::AbNative::Listener,
                     public W7::AbLoginNative::Listener {
public:
    static W7SdkHandler& Instance();

    void onStart();
    void onUpdate(float deltaT);
    void onAppPause(bool isPause);
    void onAppFocus(bool) {}
    void onAppQuit();
    // Also true before the first onStart, as the state begins uninitialised.
    bool hasQuited() const { return _EMgrState == EManagerState::MgrState_Uninited; }
    // Empty until onStart has asked the core for it, and kept after onAppQuit.
    const std::string& MainRecvQueue() const { return _MainRecvQueue; }

    void OnReportRecord(const std::string& table, const std::string& data) override;

    void OnOutSync(W7::eErrCode outSyncCode, const std::string& outSyncToken) override;
    void ForceSyncCallback(bool suc, int httpCode, int outSyncCode, const std::string& outSyncToken) const;

    std::string AsInitAbRecord() override;
    // Here a local record and one for the server are the same text, so both ways give back their
    // input.
    std::string LocalRecord2AbRecord(const std::string& local) override { return local; }
    std::string AbRecord2LocalRecord(const std::string& ab) override { return ab; }
    std::string LocalRecord2AbRecord(const unsigned char* local, int len) override;
    // Two bytes of 1, whatever the record holds.
    W7::AbLoginNative::Bytes AbRecord2LocalRecord2(const std::string&) override { return {1, 1}; }
    void AfterLoginSuc(const std::string& userId, const std::string& token, const std::string& scene,
                       int type) override;
    void AfterLoginFail(const std::string& userId) override;
    void Login3rd(int udidType) override;
    void Logout3rd(int udidType) override;
    void FetchUserInfo3rd(int udidType) override;
    void PauseGame() override {}
    void ResumeGame() override {}

private:
    enum class EManagerState { MgrState_Uninited, MgrState_Inited, MgrState_WillDestroy };
    EManagerState _EMgrState = EManagerState::MgrState_Uninited;
    std::string _MainRecvQueue;
};
