#pragma once

#include "core/IModule.h"
#include "engine/base/Action.h"
#include "engine/scene/Component.h"

// The player's consent. Everything else waits for it at the start; who refuses, leaves.
class GDPRManager : public FrameWork::SubModule<GDPRManager> {
public:
    bool Init() override;
    void Finish() override;
    bool IsInited() const override { return agreeStatus; }

    bool CheckIsGDPREnforcedCountry() const;
    void SetGDPRAgreedAdStayInformed(bool isAgreed);
    bool CheckIfGDPRAgreedAdStayInformed() const;
    void CloseSpecialAD(bool isAgreed);

private:
    void HandleOnGDPRAgreeEvent(bool isAgree);

    bool agreeStatus = false;
};

// Shows the question and keeps the answers, apart from everything that a player can reset.
class NodraGDPRUtils : public Component {
public:
    static void Initialize();
    static Ref<NodraGDPRUtils> Instance;
    static Signal<bool> onGDPRAgreeEvent;

    void showGDPRDialog(const std::string& msgReceiverName);
    bool checkIsGDPREnforcedCountry() const;
    bool checkIfGDPRAgreedAdStayInformed() const;
    void setGDPRAgreedAdStayInformed(bool isAgreed);
    void onGDPRAgree(const std::string& isAgreed);

    void OnFrame() override;

private:
    void Answer(bool isAgreed);

    bool _mustAnswer = false;
};
