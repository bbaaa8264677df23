/*
 * Runs the multiplayer panel, whose button follows _mpStatus. Once startup is done, OnEnable sets
 * it to CONNECTING and a routine waits for the server time. A locked panel then goes back to its
 * message, while an open one listens to MultiplayerManager::callbackDelegate, which makes the
 * button READY or LOCKED. Each change of status must be followed by SetRaceButton, which alone
 * brings it to the screen.
 */
#include "screens/online/MultiplayerPanelBehaviour.h"

#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"
#include "online/MultiplayerManager.h"
#include "ui/PointerUpHandler.h"
#include "ui/UIButtonSimpleDelegate.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;
using EngineUiExtensions::TrySetSprite;
using EngineUiExtensions::TrySetText;

template struct Registered<MultiplayerPanelBehaviour>;

void MultiplayerPanelBehaviour::Describe(Fields& fields) {
    fields("_raceButton", _raceButton);
    fields("_raceBtnImg", _raceBtnImg);
    fields("_mpText", _mpText);
    fields("btnImage", btnImage);
    fields("_winBonusPanel", _winBonusPanel);
    fields("_newMessage", _newMessage);
    fields("_cupDisplay", _cupDisplay);
    fields("_achievements", _achievements);
    fields("_leaderboard", _leaderboard);
    fields("_glint", _glint);
    fields("_cupsText", _cupsText);
    fields("_unlockAtText", _unlockAtText);
    fields("_btnText", _btnText);
    fields("_achievementNotification", _achievementNotification);
}

bool MultiplayerPanelBehaviour::CheckIfLocked() { return LevelLineupManager::data().IsMPLocked(); }

// --- Being shown ---

void MultiplayerPanelBehaviour::OnCreate() {
    _raceButton->buttonDelegate = Action<>(this, &MultiplayerPanelBehaviour::OnRaceClick);
    _achievements->Callback = _leaderboard->Callback = Action<>();
}

void MultiplayerPanelBehaviour::OnEnable() {
    TrySetActive(_achievementNotification, false);
    if (CheckIfLocked()) {
        _mpStatus = MPStatus::LOCKED_W_MESSAGE;
        ShowLocked();
    } else {
        ShowOpen();
    }
    TrySetText(_unlockAtText,
               Fill(Translated("UI:Unlocks after level"), {DataManager::MPTypeUlock() != 0 ? "14" : "5"}));
    // For a locked panel this call is needed even though OnlineCheck draws the button again: it
    // shows the message and hides the cups and the leaderboard, which CONNECTING leaves as they
    // are.
    SetRaceButton();
    if (StartupState::Initialized) OnlineCheck();
}

void MultiplayerPanelBehaviour::ShowLocked() const {
    for (const Ref<SceneObject>& part : {_winBonusPanel, _newMessage, _glint, _cupsText})
        TrySetActive(part, false);
    TrySetSceneObjectActive(_achievements, true);
    // The achievements move only once the level of button "7" is finished with at least one star;
    // otherwise they stay where they were.
    auto level = LevelLineupManager::data().GetLevelFromButtonID("7");
    if (level && level->LevelCollected.Finished && level->LevelCollected.BestStars >= 1)
        _achievements->Get<RectTransform>()->Position = {306.6f, -210.4f};
}

void MultiplayerPanelBehaviour::ShowOpen() const {
    // Until the first game has been played there is a message in place of the cups and the
    // leaderboard.
    bool isNew = MultiplayerManager::NumGames == 0;
    TrySetActive(_newMessage, isNew);
    for (const Ref<SceneObject>& part : {_winBonusPanel, _glint}) TrySetActive(part, true);
    for (const Ref<SceneObject>& part : {_cupsText, _cupDisplay}) TrySetActive(part, !isNew);
    TrySetSceneObjectActive(_leaderboard, !isNew);
    TrySetSceneObjectActive(_achievements, true);
    if (isNew) _achievements->Get<RectTransform>()->Position = {306.6f, -223.4f};
}

void MultiplayerPanelBehaviour::OnDisable() {
    // A hidden panel must not be told any more; Connected signs it up again after the next
    // OnEnable.
    MultiplayerManager::callbackDelegate.Remove(
        Action<bool>(this, &MultiplayerPanelBehaviour::EnableRaceButton));
}

// --- The button ---

void MultiplayerPanelBehaviour::SetRaceButton() {
    bool isOpen = _mpStatus == MPStatus::LOCKED || _mpStatus == MPStatus::READY;
    // The first sprite is for LOCKED and READY, the second for the other two. If the template
    // lists fewer, the image stays as it is.
    if (std::size_t look = isOpen ? 0 : 1; look < btnImage.size()) TrySetSprite(_raceBtnImg, btnImage[look]);
    if (_mpStatus != MPStatus::CONNECTING) TrySetActive(_mpText, _mpStatus == MPStatus::LOCKED_W_MESSAGE);
    if (_mpStatus == MPStatus::LOCKED_W_MESSAGE) {
        TrySetActive(_cupDisplay, false);
        TrySetSceneObjectActive(_leaderboard, false);
    }
    if (!_btnText) return;
    constexpr int pale = 180, dark = 50;
    switch (_mpStatus) {
        case MPStatus::LOCKED_W_MESSAGE: return Write("UI:Multiplayer Locked", pale, 24);
        // The size starts at 44, above the limit of 24, so OnFrame leaves it there. READY has a
        // limit of 80, and from 44 the text grows to it in 36 frames.
        case MPStatus::LOCKED: _btnText->Style.Size = 44; return Write("UI:RACE", dark, 24);
        case MPStatus::READY: return Write("UI:RACE", dark, 80);
        // Hands the present limit back, so connecting doesn't change how far the text may grow.
        case MPStatus::CONNECTING: return Write("UI:Connecting", pale, resizeSize);
    }
}

void MultiplayerPanelBehaviour::Write(const char* text, int grey, int largest) {
    constexpr float lineHeight = 1.08f;
    _btnText->SetText(Translated(text));
    _btnText->Style.Colour = Color::Bytes(grey, grey, grey);
    if (_mpStatus != MPStatus::CONNECTING) _btnText->Style.LineHeight = lineHeight;
    resizeSize = largest;
}

void MultiplayerPanelBehaviour::OnFrame() {
    // Grows by one in each frame up to the limit and never shrinks, so a lower limit only stops
    // the growth.
    if (_btnText && _btnText->Style.Size < static_cast<float>(resizeSize)) ++_btnText->Style.Size;
}

void MultiplayerPanelBehaviour::OnRaceClick() {
    // LOCKED shows the same word and sprite as READY, but a press does nothing then.
    if (_mpStatus != MPStatus::READY) return;
    std::shared_ptr<LevelRecord> level;
    if (!LevelLineupManager::data().GetRandomMPLevel(level))
        return Utils::LogError("there is no track for races against others");
    MultiplayerManager::RandomLevelSelection();
    // The track is set before the switch, so that it is already chosen when the garage opens.
    LevelLineupManager::data().SetSelectedRecord(level);
    UIManager::SwitchScreen(GameScreenType::Garage);
}

// --- Going online ---

void MultiplayerPanelBehaviour::OnlineCheck() {
    _mpStatus = MPStatus::CONNECTING;
    SetRaceButton();
    CheckIfOnline();
}

void MultiplayerPanelBehaviour::CheckIfOnline() { StartRoutine(WaitForServer()); }

// There is no time limit: until the server time is known, the button goes on saying that it is
// connecting.
Routine MultiplayerPanelBehaviour::WaitForServer() {
    std::function<bool()> isOnline = [] { return ServerTime::Initialized; };
    co_await Until(isOnline);
    Connected();
}

void MultiplayerPanelBehaviour::Connected() {
    _hasInternet = true;
    // The lock is asked for again because OnlineCheck has overwritten the status. If the panel is
    // open, it stays at CONNECTING until the delegate calls EnableRaceButton.
    if (!CheckIfLocked()) {
        MultiplayerManager::callbackDelegate.AddOnce(
            Action<bool>(this, &MultiplayerPanelBehaviour::EnableRaceButton));
        return;
    }
    _mpStatus = MPStatus::LOCKED_W_MESSAGE;
    SetRaceButton();
}

void MultiplayerPanelBehaviour::EnableRaceButton(bool value) {
    _mpStatus = value ? MPStatus::READY : MPStatus::LOCKED;
    SetRaceButton();
}
