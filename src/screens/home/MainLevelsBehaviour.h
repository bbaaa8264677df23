#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "rewards/RewardType.h"
#include "ui/IHomeScreen.h"

class Animator;
class ClaimGiftPanelBehaviour;
class GiftBoxUsageRecord;
class SplashAnimation;

// The home screen: the first one, and the one to which the player comes back from races. It opens with an
// animation, during which nothing can be touched.
class MainLevelsBehaviour : public Component, public IHomeScreen {
public:
    struct Data {
        static constexpr int LongAnimation = 1;
        static constexpr int ShortAnimation = 2;
        static constexpr int ToEndAnimation = 3;
        bool PlayMain = false;
        bool MainAnimatorEnabled = false;
        bool SplashAnimatorEnabled = false;  // the screen is still opening
        int SplashAnimation = 0;             // one of the three above
    };
    static inline Ref<MainLevelsBehaviour> Default;
    Ref<::SplashAnimation> SplashAnimation;

    void Init();  // only the first time
    void Reinit() override;
    void SetData(const Data& data);
    void UpdateViews(const Data& data);
    void CheckForPopups();
    void ShowClaimPopup(RewardType rewardType, int rewardCount,
                        std::shared_ptr<GiftBoxUsageRecord> usageRecord, Action<> onClaimed) override;
    void Click();  // to the achievements
    void OnAnimationDone();
    void OnArrived();  // its buttons stand where they belong

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    static constexpr const char* _animatorTriggerName = "show";

    void Show(bool show);

    Ref<Animator> _animator;
    Ref<SceneObject> _touchBlocker;
    std::vector<Ref<SceneObject>> _objectsToHide;             // while it opens
    std::vector<Ref<SceneObject>> _objectsToHideRequirement;  // also until the first race
    Ref<SceneObject> _freeCoins;                              // until they have been paid
    Ref<ClaimGiftPanelBehaviour> _claimPanel;                 // once it is needed
    bool _initialized = false;
    bool _popupsWait = false;  // until it has arrived; nothing can be touched before
};
