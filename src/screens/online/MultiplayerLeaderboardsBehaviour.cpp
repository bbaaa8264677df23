/*
 * Shows a leaderboard and keeps asking the server for the one that is chosen. The choice lies in
 * two places: the pair in leaderboard says what counts and since when, and SelectedType says whose
 * list it is. A toggle changes one of them and ends in Ask, which shows a fitting list that is
 * already there, or clears the rows, and sends the request. The reply comes back through
 * ShowReply, and OnFrame asks once more if it brought a list that doesn't fit.
 */
#include "screens/online/MultiplayerLeaderboardsBehaviour.h"

#include "core/ServerTime.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "screens/online/LeaderboardEntryBehaviour.h"
#include "ui/BackKey.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<LeaderboardTabBehaviour>;
template struct Registered<MultiplayerLeaderboardsBehaviour>;

// --- The list ---

void LeaderboardTabBehaviour::Describe(Fields& fields) {
    fields("loopVerticalScrollRect", loopVerticalScrollRect);
}

void LeaderboardTabBehaviour::Show(LeaderboardTypes type) {
    LeaderboardList& boards = MultiplayerManager::Leaderboard;
    int count = (type == LeaderboardTypes::LOCAL ? boards.GetLocal() : boards.GetGlobal()).GetLength();
    // Only the number of rows is handed over, and the list begins again at its first row each
    // time.
    loopVerticalScrollRect->RefillCellsWithStartIndexAndItemCount(0, count);
}

void LeaderboardTabBehaviour::Clear() { loopVerticalScrollRect->ClearCells(); }

// --- The screen ---

void MultiplayerLeaderboardsBehaviour::Describe(Fields& fields) {
    fields("Leaderboard", Leaderboard);
    fields("_globalToggle", _globalToggle);
    fields("_localToggle", _localToggle);
    fields("_mulitiplayerToggle", _mulitiplayerToggle);
    fields("_integralToggle", _integralToggle);
    fields("_generalToggle", _generalToggle);
    fields("_weeklyToggle", _weeklyToggle);
    fields("_leagueIcon", _leagueIcon);
    fields("_leagueNumber", _leagueNumber);
    fields("_countdownText", _countdownText);
    fields("_seasonText", _seasonText);
    fields("_honorText", _honorText);
    fields("_weeklyText", _weeklyText);
    fields("_generalText", _generalText);
    fields("_yourPosition", _yourPosition);
    fields("_yourRank", _yourRank);
    fields("_yourName", _yourName);
    fields("_yourCups", _yourCups);
    fields("_yourCupsImg", _yourCupsImg);
    fields("_yourIntegralImg", _yourIntegralImg);
}

void MultiplayerLeaderboardsBehaviour::OnCreate() {
    using Self = MultiplayerLeaderboardsBehaviour;
    _mulitiplayerToggle->Changed.Add(Action<bool>(this, &Self::ToggleMultiplayer));
    _integralToggle->Changed.Add(Action<bool>(this, &Self::ToggleIntegral));
    _generalToggle->Changed.Add(Action<bool>(this, &Self::ToggleGeneral));
    _weeklyToggle->Changed.Add(Action<bool>(this, &Self::ToggleWeekly));
    _localToggle->Changed.Add(Action<bool>(this, &Self::ToggleLocal));
    _globalToggle->Changed.Add(Action<bool>(this, &Self::ToggleGlobal));
    TrySetSprite(_leagueIcon, UIManager::GetLevelBadgeSprite(MultiplayerManager::MPLevel, false));
    TrySetSprite(_leagueNumber, UIManager::GetLevelNumberSprite(MultiplayerManager::MPLevel, false));
    // The player's own row stays hidden until ShowYou finds a record for it.
    TrySetActive(_yourPosition, false);
    UIManager::ToggleScreen(GameScreenType::PopupClearAd, false);
}

// It opens with the friends and their ranked points of this week.
void MultiplayerLeaderboardsBehaviour::OnEnable() {
    // While this is set, AskAgain does nothing, so the first four handlers below only fill in the
    // pair. ToggleLocal then sends the single request, "get_integral_weekly", and Ask clears the
    // flag. The two handlers for whose list it is must stay last, or the request would go out with
    // the pair of the last visit.
    firstOpen = true;
    for (const auto& toggle : {_localToggle, _integralToggle, _weeklyToggle}) toggle->SetQuietly(true);
    for (const auto& toggle : {_globalToggle, _mulitiplayerToggle, _generalToggle}) toggle->SetQuietly(false);
    ToggleMultiplayer(_mulitiplayerToggle->IsOn());
    ToggleIntegral(_integralToggle->IsOn());
    ToggleGeneral(_generalToggle->IsOn());
    ToggleWeekly(_weeklyToggle->IsOn());
    ToggleLocal(_localToggle->IsOn());
    ToggleGlobal(_globalToggle->IsOn());
}

// Who doesn't want to wait for a server that hangs can go: the back button lies above the loading popup.
void MultiplayerLeaderboardsBehaviour::OnDisable() {
    // ShowReply drops a reply once the screen is hidden, so the popup has to be closed here.
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
}

void MultiplayerLeaderboardsBehaviour::OnFrame() {
    bool isWaiting = UIManager::IsScreenActive(GameScreenType::PopupLoading);
    // The return also skips the countdown and the repeated request, as the screen is being left.
    if (Input::BackPressed() && !BackKey::IsOnTop(Object()) && isWaiting)  // which lets no key through
        return UIManager::ToggleScreen(GameScreenType::Leaderboard, false);
    ShowCountdown();
    const LeaderboardList& boards = MultiplayerManager::Leaderboard;
    bool isDue = boards.List[static_cast<std::size_t>(boards.SelectedType)].IsTimeForNew();
    // Ask clears _isOutdated, so a list that doesn't fit leads to one more request and not to one
    // in each frame.
    if (_isOutdated && isDue) Ask(boards.SelectedType);
}

// --- What is chosen ---

void MultiplayerLeaderboardsBehaviour::ToggleMultiplayer(bool isOn) {
    // A toggle that goes off reports here too. Only the one that goes on may change the pair, or a
    // change would ask twice.
    if (!isOn) return;
    // Set before AskAgain, because the request is built from it.
    leaderboard[0] = "leaderboard";
    AskAgain();
    NamePeriods(false);
}

void MultiplayerLeaderboardsBehaviour::ToggleIntegral(bool isOn) {
    if (!isOn) return;
    leaderboard[0] = "integral";
    AskAgain();
    NamePeriods(true);
}

// Both sets of labels lie on the same toggles, so one is hidden whenever the other is shown.
void MultiplayerLeaderboardsBehaviour::NamePeriods(bool isRanked) const {
    for (const auto* texts : {&_seasonText, &_honorText})
        for (const auto& text : *texts) TrySetSceneObjectActive(text, isRanked);
    for (const auto* texts : {&_weeklyText, &_generalText})
        for (const auto& text : *texts) TrySetSceneObjectActive(text, !isRanked);
}

void MultiplayerLeaderboardsBehaviour::ToggleGeneral(bool isOn) {
    if (!isOn) return;
    leaderboard[1] = "";
    AskAgain();
}

void MultiplayerLeaderboardsBehaviour::ToggleWeekly(bool isOn) {
    if (!isOn) return;
    leaderboard[1] = "_weekly";
    AskAgain();
}

void MultiplayerLeaderboardsBehaviour::ToggleLocal(bool isOn) {
    if (isOn) Ask(LeaderboardTypes::LOCAL);
}

void MultiplayerLeaderboardsBehaviour::ToggleGlobal(bool isOn) {
    if (isOn) Ask(LeaderboardTypes::GLOBAL);
}

// Passes the new pair on to whichever list is chosen: of the two handlers, the one whose toggle is
// off returns at once.
void MultiplayerLeaderboardsBehaviour::AskAgain() {
    if (firstOpen) return;
    ToggleLocal(_localToggle->IsOn());
    ToggleGlobal(_globalToggle->IsOn());
}

// --- The lists ---

bool MultiplayerLeaderboardsBehaviour::IsWanted(const LeaderboardRecordList& board) const {
    // A stored list may have been fetched for another pair, so it must match both halves of the
    // present one. An empty list doesn't count as known either, and is asked for again.
    return board.GetLength() > 0 && board.Counts(leaderboard[0], leaderboard[1]);
}

void MultiplayerLeaderboardsBehaviour::Ask(LeaderboardTypes type) {
    using Self = MultiplayerLeaderboardsBehaviour;
    LeaderboardList& boards = MultiplayerManager::Leaderboard;
    bool isLocal = type == LeaderboardTypes::LOCAL, isKnown = IsWanted(boards.Of(type));
    // The local list is always waited for. The global one is waited for only if there is nothing
    // fitting to show meanwhile; otherwise the known rows stay in use until the reply replaces
    // them.
    if (isLocal || !isKnown) UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    // ShowReply compares a reply with this, so it has to be set before the request goes out.
    boards.SelectedType = type;
    if (isKnown) {
        Leaderboard->Show(type);
    } else {  // it may fail: what counts something else would mislead
        Leaderboard->Clear();
        TrySetActive(_yourPosition, false);
    }
    // Cleared ahead of the request, so that it can't wipe out what ShowReply finds.
    _isOutdated = false;
    MultiplayerManager::GetLeaderboard(
        type, "get_" + leaderboard[0] + leaderboard[1], leaderboard[0], leaderboard[1],
        isLocal ? Action<>(this, &Self::ShowLocalReply) : Action<>(this, &Self::ShowGlobalReply));
    firstOpen = false;
}

void MultiplayerLeaderboardsBehaviour::ShowReply(LeaderboardTypes type) {
    LeaderboardList& boards = MultiplayerManager::Leaderboard;
    // After a change from local to global, a late local reply ends here and leaves the popup to
    // the global one. Only the type is compared; whether the pair fits too is settled by IsWanted
    // below.
    if (boards.SelectedType != type || !Object().IsShown()) return;
    Leaderboard->Show(type);
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    _isOutdated = !IsWanted(boards.Of(type));
    ShowYou(type);
}

// The player's own place, if it is beyond the list.
void MultiplayerLeaderboardsBehaviour::ShowYou(LeaderboardTypes type) {
    LeaderboardList& boards = MultiplayerManager::Leaderboard;
    auto me = (type == LeaderboardTypes::LOCAL ? boards.GetLocal() : boards.GetGlobal())
                  .GetMe(leaderboard[0], leaderboard[1]);
    // Up to LastPlace the row stays hidden, and so it does at rank 0. A rank below 0 shows it,
    // with "unknown" for the place.
    TrySetActive(_yourPosition, me && (me->Rank > LeaderboardEntryBehaviour::LastPlace || me->Rank < 0));
    // The row is hidden by now, so its old texts may stay.
    if (!me) return;
    TrySetText(_yourRank, ShowRankInterval(me->Rank));
    TrySetText(_yourName, me->Name);
    TrySetText(_yourCups, ToText(me->Cups));
    bool countsCups = leaderboard[0] == "leaderboard";
    TrySetSceneObjectActive(_yourCupsImg, countsCups);
    TrySetSceneObjectActive(_yourIntegralImg, !countsCups);
}

// Exact up to 999, then in steps: 1000 to 10000 give "999+", and above 99000 it is "99k+". Between
// them the rank is rounded down to ten thousands, and the -1 keeps a full ten thousand in the step
// below: 20000 gives 19999 / 10000 * 10 = 10, so "10k+", while 20001 gives "20k+".
std::string MultiplayerLeaderboardsBehaviour::ShowRankInterval(int rank) {
    if (rank <= 0) return Translated("unknown");
    if (rank < 1000) return ToText(rank);
    if (rank <= 10000) return "999+";
    if (rank > 99000) return "99k+";
    return ToText((rank - 1) / 10000 * 10) + "k+";
}

// --- The end of the week ---

void MultiplayerLeaderboardsBehaviour::ShowCountdown() const {
    using namespace qvt::core::extensions::DateTimeExtensions;
    if (!_countdownText) return;
    const DateTime& end = ServerTime::RefreshLeaderboardTime;
    // A default DateTime means that no end is known, and the countdown is hidden as it is for the
    // lists of all time.
    bool isShown = leaderboard[1] == "_weekly" && end != DateTime();
    // The parent is switched, so that whatever surrounds the text goes with it.
    TrySetActive(_countdownText->Object().Parent(), isShown);
    if (!isShown) return;
    TimeSpan left = ZeroOrMore(end - ServerTime::Now());
    // The whole days are written separately, so only the rest goes into the time: 2 days and 5
    // hours give "D-2" and a span of 5 hours.
    TimeSpan ofToday{left.Ticks % TimeSpan::Days(1).Ticks};
    TrySetText(_countdownText, "D-" + ToText(left.Days()) + " " + ToShortTimeStringWithDays(ofToday));
}
