#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "rewards/RewardType.h"
#include "ui/IHomeScreen.h"

class GiftBoxUsageRecord;

// The home screen. It shows no more than the list of levels yet, which opens by itself.
class MainLevelsBehaviour : public Component, public IHomeScreen {
public:
    struct Data {
        bool PlayMain = false;
        bool MainAnimatorEnabled = false;
        bool SplashAnimatorEnabled = false;  // it is being opened: nothing can be touched yet
        int SplashAnimation = 0;
    };
    static inline Ref<MainLevelsBehaviour> Default;

    void Init() {}
    void Reinit() override {
        Init();
        UpdateViews({});
    }
    void SetData(const Data& data) { UpdateViews(data); }
    void UpdateViews(const Data& data);
    void ShowClaimPopup(RewardType, int, std::shared_ptr<GiftBoxUsageRecord>, Action<> onClaimed) override {
        onClaimed();
    }

    void Describe(Fields& fields) override;
    void OnCreate() override { Default = this; }
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<SceneObject> _touchBlocker;
};
