#pragma once

#include "engine/ui/Button.h"

// A button that pays some coins for a video, once each time that it is shown. No template has it yet.
class RewardedVideoBehaviour : public Component {
public:
    static inline int Reward = 1000;

    void OnCreate() override;
    void OnEnable() override;

private:
    void OnClick();
    void SetVisible(bool isVisible);

    Ref<Button> button;
    Ref<Image> image;
    Ref<SceneObject> justAContainer;
    bool visible = true;
};
