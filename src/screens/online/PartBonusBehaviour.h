#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"

// Four won races against others pay a bike part, twice in six hours at most.
class PartBonusBehaviour : public Component {
public:
    void ValidatePartBonus(bool resetUi);  // begins a new period when the old one is over
    void SetUp(int outcome);               // of the race: 1 if it was won
    void IconPressed();
    void ClaimPressed();
    void GetCurrentHightlightPos(int wins);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    static constexpr int OnlyRedraw = -2;
    static constexpr int WinsForPart = 4;
    static constexpr int _maxPart = 2;  // in one period

    static bool HasPartLeft();
    static void SetRandomPart();
    void ShowTimeLeft();
    void ShowProgress(float fill);
    vec3 PlaceOf(int wins) const;

    Ref<Image> _background;
    Ref<Animator> _animator;
    Ref<Label> _winCount;
    Ref<Label> _infoText;
    Ref<Image> _progressFill;
    Ref<Image> _progressFillMask;
    Ref<Button> _partButton;
    Ref<Button> _claimButton;
    Ref<SceneObject> _claimPanel;
    Ref<SceneObject> _winSparkle;
    Ref<Image> _claimBackground;
    Ref<Image> _icon;
    Ref<Label> _rewardPartText;
    Ref<Label> _rewardBikeText;
    Ref<SceneObject> _hightLight;  // runs along the bar
    Ref<SceneObject> _pos_0;
    Ref<SceneObject> _pos_1;
    Ref<SceneObject> _pos_2;
    Ref<SceneObject> _pos_3;
    Ref<SceneObject> _pos_4;

    bool _showTimeRemaining = false;
    bool _matchWon = false;  // the bar is filling
    int _wins = 0;
    float _fillTime = 0;
};
