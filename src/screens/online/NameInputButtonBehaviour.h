#pragma once

#include "engine/ui/Button.h"

// The player's name and picture, as others see them. A press asks for another name.
class NameInputButtonBehaviour : public Component {
public:
    void SetButton();
    void SetPicture();
    void OnBtnPress();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    std::vector<Ref<Button>> _buttons;
    Ref<Label> _userName;
    Ref<Image> _userImage;
    Ref<SceneObject> _parent;  // under which the name was shown last
};
