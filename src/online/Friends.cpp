// Inviting friends, and what their coming brings.

#include <algorithm>
#include <iterator>

#include "core/ServerTime.h"
#include "core/TelemetryManager.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "native/SocialNetwork.h"
#include "online/InviteBonus.h"
#include "online/MultiplayerManager.h"
#include "online/RequestError.h"
#include "race/GameManager.h"
#include "ui/NewsListManager.h"
#include "ui/UIManager.h"

// --- Inviting them ---

static void Hide(GameScreenType popup) { UIManager::ToggleScreen(popup, false); }

static void KeepErrorOf(const WebRequest& request) { RequestError::Keep(RequestError::Of(request.Error())); }

// The ids come as one text with commas between them: "12,,34" gives 12 and 34. A cancelled, failed
// or unreadable answer gives an empty list, which TakeInvitations takes as nobody invited.
static std::vector<std::string> InvitedIds(const SocialNetwork::Result& answer) {
    auto reply = JsonNode::Parse(answer.RawText);
    if (answer.Cancelled || !answer.Error.empty() || !reply) return {};
    std::vector<std::string> ids = Split((*reply)["to"].AsText(), ",");
    // Empty parts would be counted as friends.
    std::erase(ids, "");
    return ids;
}

// Notes that somebody was invited, which GetInviteBonus asks for later. Then it goes one of two
// ways: a selected bonus level is opened and started, otherwise the ids go to the server.
static void TakeInvitations(const std::vector<std::string>& ids) {
    if (ids.empty()) return;
    Preferences::SetInt("HasInvited", 1);
    Preferences::SetText("LastInviteTimestamp", ServerTime::Now().Format());
    Preferences::Save();
    const auto& level = LevelLineupManager::data().SelectedRecord();
    int count = static_cast<int>(ids.size());
    if (level && level->IsBonus()) {  // inviting somebody opens it
        TelemetryManager::EventInvitingBonus(count);
        level->LevelCollected.Shared = true;
        Hide(GameScreenType::PopupUnlockBonusLevels);
        return GameManager::ExecuteCommand(GameCommand::PlaySpecificLevel);
    }
    Hide(GameScreenType::PopupInviteFriends);
    TelemetryManager::EventInviting(count);
    WebForm form;
    // Two ids become the fields IDs[0] and IDs[1].
    for (std::size_t i = 0; i < ids.size(); ++i) form.Add("IDs[" + ToText(static_cast<int>(i)) + "]", ids[i]);
    MultiplayerManager::mb->StartRoutine(
        MultiplayerManager::MPRequest("post_invites", form, nullptr, KeepErrorOf));
}

void MultiplayerManager::ButtonFBInvite() {
    UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    bool isLinked = HasFB && SocialNetwork::Current().IsInitialized();
    // When a login is needed first, this call ends here, and OpenInvitePopupASAP calls the method
    // again once the player is logged in.
    if (!isLinked && SocialNetwork::Current().NeedsLogInToShare()) {
        FBConnect();
        mb->StartRoutine(OpenInvitePopupASAP());
        return;
    }
    SocialNetwork::Current().InviteFriends(Translated("FBInviteTitle"), Translated("FBFriendSelectorTitle"),
                                           [](const SocialNetwork::Result& answer) {
                                               // An empty list does nothing, so the loading popup
                                               // also goes away after a cancelled or failed
                                               // invitation.
                                               TakeInvitations(InvitedIds(answer));
                                               Hide(GameScreenType::PopupLoading);
                                               bool isByHand = !SocialNetwork::Current().NeedsLogInToShare();
                                               // Where no login is needed, the popup closes even if
                                               // no ids came back.
                                               if (isByHand) Hide(GameScreenType::PopupInviteFriends);
                                           });
}

// Looks every 0.3 seconds, without a limit, until the player is logged in with the network too.
// _isInviteWaiting allows one wait at a time, so repeated presses do not open several popups.
Routine MultiplayerManager::OpenInvitePopupASAP() {
    if (_isInviteWaiting) co_return;
    _isInviteWaiting = true;
    do {
        co_await Seconds(0.3);
    } while (!LoggedIn || !HasFB);
    // Cleared before the call, since ButtonFBInvite may have to start a new wait, which would end
    // at once with the flag still set.
    _isInviteWaiting = false;
    ButtonFBInvite();
}

// --- What their coming brings ---

static constexpr int InvBonusNum = static_cast<int>(std::size(InvBonusAmmount)) - 1;  // friends who pay

// Pays for the friends who are new since the last payment. Entry i of InvBonusAmmount belongs to
// the i-th friend, and entry 0 is not paid out. With 2 paid and 3 new, entries 3, 4 and 5 are
// added up, as far as the table goes.
static void PayInvitations(const JsonNode& reply) {
    // Both numbers come from the server and lead into the table, so they are kept within its
    // bounds.
    int paid = std::clamp(reply["bonus_received"].AsInt(), 0, InvBonusNum);
    int coming = std::clamp(reply["bonus_new"].AsInt(), 0, InvBonusNum);
    if (coming == 0) return;
    int coins = 0;
    for (int i = paid + 1; i <= std::min(paid + coming, InvBonusNum); ++i) coins += InvBonusAmmount[i];
    std::string news = Fill(Translated("News:InviteBonusCoins"), {ToText(coins)});
    NewsListManager::Push(news, NewsListItemType::prize, GameScreenType::Levels, "", "");
    // The last entry is reached: GetInviteBonus stops asking from now on.
    if (paid + coming >= InvBonusNum) Preferences::SetInt("HasInvitedEveryone", 1);
    DataManager::SetCoins(DataManager::Coins() + coins);
    DataManager::Flush();
    TelemetryManager::EventInviting(coming);
}

// Asks only if this player has invited somebody and the table is not yet used up. PayInvitations
// runs on the reply; one that cannot be read is kept as a server error.
void MultiplayerManager::GetInviteBonus() {
    if (Preferences::GetInt("HasInvitedEveryone") != 0 || Preferences::GetInt("HasInvited") != 1) return;
    auto answered = [](const WebRequest& request) {
        if (!ServerReply::Read(request.Text(), PayInvitations)) RequestError::Keep(RequestError::BadServer());
    };
    mb->StartRoutine(MPRequest("get_invite_bonus", {}, answered, KeepErrorOf));
}
