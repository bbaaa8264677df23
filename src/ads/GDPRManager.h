#pragma once

#include "core/IModule.h"
#include "engine/base/Action.h"
#include "native/JavaClass.h"

// The player's consent. Everything else waits for it at the start; who refuses, leaves.
class GDPRManager : public FrameWork::SubModule<GDPRManager> {
public:
    bool Init() override;
    void Finish() override;
    bool IsInited() const override { return agreeStatus; }

    bool CheckIsGDPREnforcedCountry() const;
    void SetGDPRAgreedAdStayInformed(bool isAgreed);
    bool CheckIfGDPRAgreedAdStayInformed() const;
    void CloseSpecialAD(bool isAgreed);  // may advertisements suit him?

private:
    void HandleOnGDPRAgreeEvent(bool isAgree);

    bool agreeStatus = false;
};

// The way to the device's consent controller, which shows the question and keeps the answers.
class NodraGDPRUtils : public MessageReceiver {
public:
    static void Initialize();
    static inline Ref<NodraGDPRUtils> Instance;
    static inline Signal<bool> onGDPRAgreeEvent;

    void showGDPRDialog(const std::string& msgReceiverName);
    bool checkIsGDPREnforcedCountry() const;
    bool checkIfGDPRAgreedAdStayInformed() const;
    void setGDPRAgreedAdStayInformed(bool isAgreed);
    bool checkIfGDPRAgreedPolicyUpdates() const;
    void setDebug(bool open);

    void OnCreate() override;
    void OnMessage(const std::string& method, const std::string& text) override;

private:
    void onGDPRAgree(const std::string& isAgreed);

    const JavaClass* _controller = nullptr;
};
