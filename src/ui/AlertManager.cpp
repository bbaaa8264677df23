/*
 * Shows short messages as notes that fade by themselves. A call to the manager goes to the action
 * that the set installs when enabled; the set creates a note from its template, and the note runs
 * its own sequence of fading in, waiting and fading out. The set lists its notes from oldest to
 * newest with the frame each was made in, which decides what a change of screens removes.
 */
#include "ui/AlertManager.h"

#include <algorithm>

#include "core/StartupState.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "ui/UIManager.h"

template struct Registered<AlertView>;
template struct Registered<AlertSetView>;

// --- One note ---

void AlertView::Describe(Fields& fields) {
    fields("_messageTextField", _messageTextField);
    fields("_background", _background);
    fields("_normalColor", _normalColor);
    fields("_warningColor", _warningColor);
    fields("_errorColor", _errorColor);
    fields("_minMessageAlpha", _minMessageAlpha);
    fields("_maxMessageAlpha", _maxMessageAlpha);
    fields("_messageFadeInDuration", _messageFadeInDuration);
    fields("_messageFadeOutDuration", _messageFadeOutDuration);
    fields("_messageDuration", _messageDuration);
}

void AlertView::SetMessageType(AlertType alertType) {
    switch (alertType) {
        case AlertType::Normal: _background->Tint = _normalColor; break;
        case AlertType::Warning: _background->Tint = _warningColor; break;
        case AlertType::Error: _background->Tint = _errorColor; break;
        case AlertType::None: break;
    }
    // The colours bring an alpha of their own, so the current one is put back; otherwise the
    // background would jump in the middle of a fade.
    _background->Tint.a = _messageAlpha;
}

void AlertView::SetMessage(const std::string& msgText) {
    constexpr float secondsPerSign = 0.04f;
    _messageTextField->SetText(msgText);
    FitWidth();
    // With the default of 0.5 seconds, 10 signs need 0.4 and change nothing, while 50 signs need 2
    // and lengthen the stay.
    float needed = static_cast<float>(SignCount(msgText)) * secondsPerSign;
    if (needed <= _messageDuration) return;
    _messageDuration = needed;
    // The running sequence was built with the old duration, so it is started afresh.
    if (IsRunning()) OnEnable();
}

// As wide as its text, so that it hides no more than it must; what is too long for the template wraps.
void AlertView::FitWidth() {
    Ref<RectTransform> own = Get<RectTransform>();
    // The border is what the note has beyond its label. With a note of 300 and a label of 260 it
    // is 40: a text of 100 makes the note 140 wide, one of 400 leaves it at 300.
    float border = own->Size().x - _messageTextField->Get<RectTransform>()->Size().x;
    own->SetSize({std::min(own->Size().x, _messageTextField->PreferredSize().x + border), own->Size().y});
}

void AlertView::OnEnable() {
    // Two sequences at once would both write the alpha.
    if (_sequence) _sequence->Kill();
    _sequence.emplace(Object());
    auto update = [this](vec4 value) { UpdateMessageAlpha(value.x); };
    vec4 hidden(_minMessageAlpha), shown(_maxMessageAlpha);
    // The fade in is left out if the note is already partly visible, so a restart does not make it
    // vanish and come in again.
    if (_messageAlpha == _minMessageAlpha)
        _sequence->Value(hidden, shown, _messageFadeInDuration, Ease::QuadOut, update);
    _sequence->Wait(_messageDuration)
        .Call([this] { _isFading = true; })
        .Value(shown, hidden, _messageFadeOutDuration, Ease::QuadOut, update)
        .Call([this] {
            // This must come before the flag is cleared: while fading, the text gets 0 as well,
            // but afterwards it would be back at half strength with the default values.
            UpdateMessageAlpha(0);
            _isFading = false;
        })
        .Start();
    UpdateMessageAlpha(_messageAlpha);
}

void AlertView::OnDisable() { _sequence->Kill(); }

// The text comes in half visible already, and leaves with its background.
void AlertView::UpdateMessageAlpha(float value) {
    _messageAlpha = value;
    _background->Tint.a = value;
    // With a maximum of 0.5 the text goes from 0.5 to 1 as the background comes in from 0 to 0.5;
    // while fading out both have the same value.
    _messageTextField->Tint.a = _isFading ? value : 1 - _maxMessageAlpha + value;
}

// --- All of them ---

void AlertSetView::Describe(Fields& fields) {
    fields("Prefab", Prefab);
    fields("_alertTransform", _alertTransform);
}

void AlertSetView::OnEnable() {
    _msg.clear();
    // There is one receiver: the set enabled last replaces the one before it.
    AlertManager::Instance().SetMessage =
        Action<const std::string&, AlertType>(this, &AlertSetView::SetMessage);
    UIManager::AddListener(this);
}

void AlertSetView::SetMessage(const std::string& msgText, AlertType alertType) {
    constexpr std::size_t MostAlerts = 5;
    if (std::ranges::all_of(_msg, &Message::HasFaded)) ClearMessages();
    // A sixth note pushes out the oldest, even if that is still visible.
    if (_msg.size() >= MostAlerts) {
        if (_msg.front().Alert) _msg.front().Alert->Destroy();
        _msg.erase(_msg.begin());
    }
    if (!Prefab) return;
    SceneObject& alert = Prefab->Create(_alertTransform.Get());
    alert.SetLocalPosition(vec3(0));
    alert.SetLocalScale(vec3(1));
    alert.MoveToLast();
    _msg.push_back({alert, Time::FrameCount});
    if (Ref<AlertView> view = alert.Get<AlertView>()) {
        view->SetMessage(msgText);
        view->SetMessageType(alertType);
    }
}

bool AlertSetView::Message::HasFaded() const {
    // A note whose object or view is gone counts as faded, so it cannot hold up the clearing of
    // the rest.
    Ref<AlertView> view = ComponentOf<AlertView>(Alert);
    return !view || view->HasFaded();
}

// The limit itself is not cleared, so one is added to include the notes of this frame.
void AlertSetView::ClearMessages() { ClearThoseBefore(Time::FrameCount + 1); }

void AlertSetView::ClearThoseBefore(int frame) {
    std::erase_if(_msg, [frame](const Message& message) {
        if (message.Frame >= frame) return false;
        if (message.Alert) message.Alert->DestroyNow();
        return true;
    });
}

void AlertSetView::Changed(GameScreenType) {
    if (!StartupState::MB) return;
    _changedIn = Time::FrameCount;
    Action<> clear(this, &AlertSetView::ClearOldMessages);
    // Several changes in one frame leave a single clearing. It compares with the frame of the
    // change, not with the one it runs in: after a change in frame 100, a note from 99 goes and
    // one from 100 stays.
    StartupState::MB->CancelCallback(clear);
    StartupState::MB->DelayToNextFrame(clear);
}
