#pragma once

#include "engine/ui/Button.h"

class FacebookNameInputButtonBehaviour;

// Asks for the name under which others see the player.
class PopupNameInputBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    bool IsAcceptable(const std::string& name) const;
    void CheckText(const std::string& text);
    void AllowSubmit(bool allow);
    void Submit();
    void Later();
    void Close();

    Ref<Button> _submitBtn;
    Ref<Button> _laterBtn;
    Ref<InputField> _inputField;
    int _lastTextLenght = 0;
    std::string _playerName;  // when it was asked
    bool _allowSubmit = false;
    bool _isWaiting = false;  // for the server
    Ref<Sprite> _confirm;
    Ref<Sprite> _fakeConfirm;  // the button still answers, with what is wrong
    Ref<Image> _submitImage;
    Ref<FacebookNameInputButtonBehaviour> _facbookButton;
};
