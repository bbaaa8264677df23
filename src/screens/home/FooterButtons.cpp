/*
 * Runs the buttons at the foot of the home screen: their locks, their info bubbles and the way
 * into multiplayer, ranked races and the leaderboard. The shared base opens and closes the
 * bubbles, and all buttons share one speaker, the button whose bubble was opened last. The mode
 * buttons add a lock with two reasons, terms not met or no connection, and announce a mode until
 * the player has entered it. Server time stands for being online, and the multiplayer log-in waits
 * for it.
 */
#include "screens/home/FooterButtons.h"

#include "core/ServerTime.h"
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RequestError.h"
#include "screens/home/RacesAgainstOthers.h"
#include "screens/online/PartBonusBehaviour.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<FooterBehaviour>;
template struct Registered<FooterMultiplayerBehaviour>;
template struct Registered<FooterRankBehaviour>;
template struct Registered<FooterLeaderBoardBehaviour>;

// --- The footer ---

static Routine LogInOnceOnline() {
    std::function<bool()> isOnline = [] { return ServerTime::Initialized; };
    // Waits as long as it takes, so a connection that comes late still leads to the log-in.
    co_await Until(isOnline);
    MultiplayerManager::MPStartup();
}

void FooterBehaviour::CheckIfOnline() { StartRoutine(LogInOnceOnline()); }

void FooterBehaviour::OnEnable() { PartBonusBehaviour().ValidatePartBonus(false); }

// --- A button and its bubble ---

void FooterButton::GoOnline() {
    if (!ServerTime::Initialized) return ServerTime::UpdateServerTime();  // the log-in waits for it
    // With server time there but no log-in, a press tries the log-in again.
    if (!MultiplayerManager::LoggedIn) MultiplayerManager::MPStartup();
}

void FooterButton::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_infoButton", _infoButton);
    fields("_info", _info);
    fields("_secondsUntilClose", _secondsUntilClose);
    fields("_lockImage", _lockImage);
    fields("_openImage", _openImage);
    fields("_description", _description);
}

void FooterButton::OnCreate() {
    _button->buttonDelegate = Action<>(this, &FooterButton::OnClicked);
    _infoButton->buttonDelegate = Action<>(this, &FooterButton::PressedInfo);
}

void FooterButton::ShowLock(bool isLocked) const {
    TrySetActive(_lockImage, isLocked);
    TrySetActive(_openImage, !isLocked);
}

void FooterButton::GrowInfo(float size) {
    // The step holds its own reference to the bubble and doesn't need the button. The growth
    // starts from the present scale, so a bubble that is reversed halfway doesn't jump.
    Ref<SceneObject> info = _info;
    Tween::Run(
        *info, "info",
        {.From = vec4(info->LocalScale().x), .To = vec4(size), .Seconds = 0.2f, .OnStep = [info](vec4 value) {
             info->SetLocalScale(vec3(value.x));
         }});
}

bool FooterButton::IsAnotherOpen() const {
    // A speaker whose object is no longer shown doesn't count, or its bubble would hold up the
    // others after its screen was left.
    return _speaker && _speaker.Get() != this && !_speaker->_closed && _speaker->Object().IsShown();
}

// One at a time, since they are wider than their buttons.
void FooterButton::SetOpen(bool opens) {
    if (opens && IsAnotherOpen()) {
        // A bubble that was announced gives way but is to come back, while one opened by hand just
        // closes. The inner call closes and so goes no deeper.
        _speaker->_waits = _speaker->_forceOpen;
        _speaker->SetOpen(false);
    }
    if (opens) _speaker = this;
    GrowInfo(opens ? 1.0f : 0.0f);
    // The time until closing starts over with each opening.
    _timer = 0;
    _closed = !opens;
}

void FooterButton::PressedInfo() {
    // The player's own press ends the waiting, so a bubble that was pushed aside doesn't open by
    // itself later.
    _waits = false;
    SetOpen(_closed);
}

void FooterButton::Announce() {
    _forceOpen = true;
    // If another bubble is open, this one only queues up, and OnFrame opens it once the place is
    // free.
    _waits = IsAnotherOpen();
    if (_waits) return;
    _speaker = this;
    // A tween still running would overwrite the full size set next.
    Tween::StopAll(*_info);
    _info->SetLocalScale(vec3(1));
    _closed = false;
}

void FooterButton::CloseInfo() {
    Tween::StopAll(*_info);
    _info->SetLocalScale(vec3(0));
    // Hidden by its scale alone, the bubble can stay active. Clearing both flags below also takes
    // back an announcement, so nothing reopens it.
    _closed = true;
    _forceOpen = _waits = false;
}

void FooterButton::OnFrame() {
    // If A is announced and the player opens B, A closes and waits. When B's time is up, A opens
    // again, and as it is still forced open, it then stays.
    if (_waits && !IsAnotherOpen()) {
        _waits = false;
        SetOpen(true);
    }
    // An announced bubble has no time limit: it stays until a press or CloseInfo.
    if (_closed || _forceOpen) return;
    _timer += Time::Delta;
    if (_timer > _secondsUntilClose) SetOpen(false);
}

std::string FooterButton::FillStars(const std::string& key, int stars) {
    // The text's first place takes the number, the second the star, which is drawn at 150% before
    // the size goes back to 100%.
    return Fill(Translated(key), {ToText(stars), "<size=150%><sprite name=\"STAR\"><size=100%> "});
}

// --- Modes ---

void FooterModeButton::Describe(Fields& fields) {
    FooterButton::Describe(fields);
    fields("_bubble", _bubble);
    fields("_bubbleText", _bubbleText);
    fields("_infoTitle", _infoTitle);
    fields("_note", _note);
    fields("_terms", _terms);
    fields("_offline", _offline);
}

void FooterModeButton::OnEnable() {
    bool isLocked = IsLocked();
    TrySetText(_infoTitle, Translated(isLocked ? "Locked" : "UI:Unlocked"));
    // Has to come before Announce, since it clears the flag that Announce sets.
    CloseInfo();
    if (isLocked) {
        TellWhyLocked();
    } else if (!WasSeen()) {
        TrySetText(_description, Translated(UnlockedKey()));
        Announce();
    }
    ShowState();
    TrySetActive(_info, true);
    // The lock can change while the screen is open, for instance when the log-in comes through.
    MultiplayerManager::callbackDelegate.AddOnce(Action<bool>(this, &FooterModeButton::EnableMPButton));
}

void FooterModeButton::OnDisable() {
    MultiplayerManager::callbackDelegate.Remove(Action<bool>(this, &FooterModeButton::EnableMPButton));
}

// The value passed is ignored, because ShowState asks for everything afresh.
void FooterModeButton::EnableMPButton(bool) { ShowState(); }

void FooterModeButton::TellWhyLocked() {
    // A mode that is earned but still locked can only lack the connection. Without server time
    // that is named first, even if the terms aren't met either.
    bool isOffline = !ServerTime::Initialized || HasEarned();
    TrySetText(_description, isOffline ? Translated("MultiplayerWithoutInternet") : LockedText());
}

void FooterModeButton::PressedLocked() {
    // The connection may have changed since the screen opened, so the reason is worked out again
    // before the bubble shows it.
    TellWhyLocked();
    GoOnline();
    PressedInfo();
}

void FooterModeButton::ShowState() {
    bool isLocked = IsLocked();
    ShowLock(isLocked);
    // Exactly one of the two reasons is active, whether or not the mode is locked.
    TrySetActive(_terms, !HasEarned());
    TrySetActive(_offline, HasEarned());
    int count = isLocked ? 0 : BubbleCount();
    // A count of 0 or less hides the bubble, and a locked mode counts as 0.
    TrySetActive(_bubble, count > 0);
    TrySetText(_bubbleText, ToText(count));
    TrySetText(_note, Note());
}

// --- Races against others ---

bool FooterMultiplayerBehaviour::IsLocked() const { return MultiplayerManager::IsLocked(); }
bool FooterMultiplayerBehaviour::HasEarned() const { return MultiplayerManager::HasReachedLevel(); }
bool FooterMultiplayerBehaviour::WasSeen() const { return DataManager::MultiplayerSeen; }
std::string FooterMultiplayerBehaviour::LockedText() const {
    return Translated("Complete SingleMode 4-1 to unlock！");
}

// The parts that can still be won in this period.
int FooterMultiplayerBehaviour::BubbleCount() const { return 2 - MultiplayerManager::UpgradePartsRecieved; }

std::string FooterMultiplayerBehaviour::Note() const {
    return Fill(Translated("{0} cups"), {NumberExtensions::PrettyString(MultiplayerManager::Cups())});
}

void FooterMultiplayerBehaviour::OnMultiplayerClicked() {
    if (IsLocked()) return PressedLocked();
    // Set only on entering, so the announcement returns with each visit until the player goes in.
    DataManager::MultiplayerSeen = true;
    CloseInfo();
    RacesAgainstOthers::GoToMultiplayer();
}

// --- Ranked races ---

bool FooterRankBehaviour::IsLocked() const { return MultiplayerManager::IsRankLocked(); }
bool FooterRankBehaviour::HasEarned() const {
    // Having just as many stars as needed is enough.
    return DataManager::Stars() >= MultiplayerManager::StarsToUnlock;
}
bool FooterRankBehaviour::WasSeen() const { return DataManager::RankModeSeen; }
std::string FooterRankBehaviour::LockedText() const {
    return FillStars("RankModeUnlock", MultiplayerManager::StarsToUnlock);
}
// Shows a 1 until the ranked races have been entered.
int FooterRankBehaviour::BubbleCount() const { return RankManager::dailyFirstEnter ? 0 : 1; }
std::string FooterRankBehaviour::Note() const {
    // Called ahead of reading currentRankType, and its result isn't used here. The name of that
    // rank then serves as the key for the translation.
    RankManager::getCurrenLevelByIntegral();
    return Translated(std::string(Utils::GetEnumElementName(RankManager::currentRankType)));
}

void FooterRankBehaviour::OnRankClicked() {
    if (IsLocked()) return PressedLocked();
    DataManager::RankModeSeen = true;
    CloseInfo();
    // The bubble's count goes only if the way into the ranked races really opened.
    if (RacesAgainstOthers::GoToRanked()) RankManager::dailyFirstEnter = true;
}

// --- The leaderboard ---

void FooterLeaderBoardBehaviour::Describe(Fields& fields) {
    // The base's fields must be described as well, since its OnCreate uses both buttons.
    FooterButton::Describe(fields);
    fields("_starsToUnlock", _starsToUnlock);
}

bool FooterLeaderBoardBehaviour::LeaderBoardLocked() const { return DataManager::Stars() < _starsToUnlock; }

void FooterLeaderBoardBehaviour::OnEnable() {
    // The bubble always tells the terms, also once they are met. This button announces nothing, so
    // its bubble opens by a press alone.
    TrySetText(_description, FillStars("LeaderBoardUnlock", _starsToUnlock));
    ShowLock(LeaderBoardLocked());
    CloseInfo();
    TrySetActive(_info, true);
}

void FooterLeaderBoardBehaviour::OnLeaderBoardClicked() {
    // A locked leaderboard only opens or closes its bubble. Once unlocked it needs server time,
    // and without it the press asks for that and shows the offline message. The player then has to
    // press again.
    if (LeaderBoardLocked()) return PressedInfo();
    if (ServerTime::Initialized) return UIManager::ToggleScreen(GameScreenType::Leaderboard);
    GoOnline();
    RequestError::Show(RequestError::Offline());
}
