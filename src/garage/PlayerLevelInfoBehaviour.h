#pragma once

#include <optional>

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"

// The player's experience, and what its next level pays. No template has it yet.
class PlayerLevelInfoBehaviour : public Component {
public:
    void Init();
    void SetData(int xp, int level);
    void TweenOnUpdateCallBack(float newValue);
    void TweenOnCompleteCallBack() { tweening = false; }

    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<Label> titleText;
    Ref<Label> levelText;
    Ref<Label> progressText;
    Ref<Label> nextStatusText;
    Ref<Label> prizesText;
    Ref<Label> coinText;
    Ref<Slider> progressBar;
    int playerXP = 0;
    int playerXPTo = 0;
    int playerLevel = 0;
    bool tweening = false;
};

// The player's stars. Those that he has just earned are counted one by one.
class UserInfoPanelBehaviour : public Component {
public:
    void SetStars();
    void AddCount();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    Ref<Label> _starCountText;
    int _starCount = 0;
    Ref<SceneObject> _star;
    Ref<RectTransform> _glint;
    Ref<SceneObject> _shine;  // sweeps over it; both may be missing
    std::optional<Sequence> sequence;
    bool _animating = false;
};
