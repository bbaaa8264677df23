#pragma once

#include "core/SingletonInstance.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"
#include "ui/IUIManager.h"

enum class AlertType { None, Normal, Warning, Error };

// Short notes over the current screen, which fade by themselves.
class AlertManager : public SingletonInstance<AlertManager> {
public:
    Action<const std::string&, AlertType> SetMessage;  // whoever shows them
    void Call(const std::string& msg, AlertType alert) { SetMessage(msg, alert); }
};

// One note.
class AlertView : public Component {
public:
    void SetMessage(const std::string& msgText);  // a long one stays longer
    void SetMessageType(AlertType alertType);
    bool HasFaded() const { return !_sequence || !_sequence->IsRunning(); }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void FitWidth();
    void UpdateMessageAlpha(float value);

    Ref<Label> _messageTextField;
    Ref<Image> _background;
    Color _normalColor, _warningColor, _errorColor;
    float _minMessageAlpha = 0;  // of the background
    float _maxMessageAlpha = 0.5f;
    float _messageAlpha = 0;
    float _messageFadeInDuration = 0.5f;
    float _messageFadeOutDuration = 0.1f;
    float _messageDuration = 0.5f;
    bool _isFading = false;
    std::optional<Sequence> _sequence;
};

// The notes that are shown: five at most, the newest below. Each keeps its place until all have faded. A change of
// screens takes away those before it.
class AlertSetView : public Component, public IUIManager {
public:
    void SetMessage(const std::string& msgText, AlertType alertType);
    void ClearMessages();
    void Changed(GameScreenType type) override;

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Template> Prefab;
    Ref<SceneObject> _alertTransform;  // their parent
    struct Message {
        Ref<SceneObject> Alert;
        int Frame;
        bool HasFaded() const;
    };
    void ClearOldMessages() { ClearThoseBefore(_changedIn); }
    void ClearThoseBefore(int frame);

    std::vector<Message> _msg;
    int _changedIn = 0;  // the frame of the last change of screens
};
