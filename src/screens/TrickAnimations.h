#pragma once

#include "bike/TrickNotification.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"

// Shouts what the rider has done, and pays for it: flips take seconds off his time (against other riders they
// pay coins), landings pay coins.
class TrickAnimationBehaviour : public Component {
public:
    struct LandingReward {
        float MaxAngle = 0;  // the row counts for landings below that many degrees
        std::string Title;
        int Reward = 0;  // coins
        ::Color Color;
        void Describe(Fields& fields);
    };

    static std::string TrickLocalizationId(TrickType trickType);
    static std::string TrickName(TrickType trickType, int count = 1);  // "2x Back Flip"

    Routine ShowManualTrickAward(TrickType type, int count);
    Routine ShowIdleTrickAward();  // in a stunt zone
    Routine ShowLandingAward(float rotationDelta);
    void Hide();

    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    void ShowTrickAward(const std::string& trickTitle, int reward, const Color& textColor, bool landing);
    void AnimationCompleted() {}

    Ref<Label> TrickTitle;
    Ref<Label> TrickReward;
    float TrickNotificationDelay = 1;
    Color DefaultTextColor;
    int SecondsPerFlip = 1;
    int CoinsPerFlip = 2;  // against other riders
    std::vector<LandingReward> Landings;
    Ref<Animator> _animator;
};

// The race screen's two places for them.
class TrickAnimationManager : public Component {
public:
    void ShowManualTrickAward(TrickType type, int count);
    void ShowIdleTrickAward();  // one at a time
    void ShowLandingAward(float rotationDelta);
    void Hide();

    void Describe(Fields& fields) override;

private:
    Ref<TrickAnimationBehaviour> Splash1;  // landings
    Ref<TrickAnimationBehaviour> Splash2;  // flips and stunts
    RoutineHandle _idleAward;
};
