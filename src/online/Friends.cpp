// Inviting friends, and the leaderboards where one meets them.

#include <algorithm>
#include <iterator>

#include "core/FromOutside.h"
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

static std::vector<std::string> InvitedIds(const SocialNetwork::Result& answer) {
    auto reply = JsonNode::Parse(answer.RawText);
    if (answer.Cancelled || !answer.Error.empty() || !reply) return {};
    std::vector<std::string> ids = Split((*reply)["to"].AsText(), ",");
    std::erase(ids, "");
    return ids;
}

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
    for (std::size_t i = 0; i < ids.size(); ++i) form.Add("IDs[" + ToText(static_cast<int>(i)) + "]", ids[i]);
    MultiplayerManager::mb->StartRoutine(
        MultiplayerManager::MPRequest("post_invites", form, nullptr, KeepErrorOf));
}

void MultiplayerManager::ButtonFBInvite() {
    UIManager::ToggleScreen(GameScreenType::PopupLoading, true);
    bool isLinked = HasFB && SocialNetwork::Current().IsInitialized();
    if (!isLinked && SocialNetwork::Current().NeedsLogInToShare()) {
        FBConnect();
        mb->StartRoutine(OpenInvitePopupASAP());
        return;
    }
    SocialNetwork::Current().InviteFriends(Translated("FBInviteTitle"), Translated("FBFriendSelectorTitle"),
                                           [](const SocialNetwork::Result& answer) {
                                               TakeInvitations(InvitedIds(answer));
                                               Hide(GameScreenType::PopupLoading);
                                               bool isByHand = !SocialNetwork::Current().NeedsLogInToShare();
                                               if (isByHand) Hide(GameScreenType::PopupInviteFriends);
                                           });
}

Routine MultiplayerManager::OpenInvitePopupASAP() {
    if (_isInviteWaiting) co_return;
    _isInviteWaiting = true;
    do {
        co_await Seconds(0.3);
    } while (!LoggedIn || !HasFB);
    _isInviteWaiting = false;
    ButtonFBInvite();
}

// --- What their coming brings ---

static constexpr int InvBonusNum = static_cast<int>(std::size(InvBonusAmmount)) - 1;  // friends who pay

static void PayInvitations(const JsonNode& reply) {
    int paid = std::clamp(reply["bonus_received"].AsInt(), 0, InvBonusNum);
    int coming = std::clamp(reply["bonus_new"].AsInt(), 0, InvBonusNum);
    if (coming == 0) return;
    int coins = 0;
    for (int i = paid + 1; i <= std::min(paid + coming, InvBonusNum); ++i) coins += InvBonusAmmount[i];
    std::string news = Fill(Translated("News:InviteBonusCoins"), {ToText(coins)});
    NewsListManager::Push(news, NewsListItemType::prize, GameScreenType::Levels, "", "");
    if (paid + coming >= InvBonusNum) Preferences::SetInt("HasInvitedEveryone", 1);
    DataManager::SetCoins(DataManager::Coins() + coins);
    DataManager::Flush();
    TelemetryManager::EventInviting(coming);
}

void MultiplayerManager::GetInviteBonus() {
    if (Preferences::GetInt("HasInvitedEveryone") != 0 || Preferences::GetInt("HasInvited") != 1) return;
    auto answered = [](const WebRequest& request) {
        if (!ServerReply::Read(request.Text(), PayInvitations)) RequestError::Keep(RequestError::BadServer());
    };
    mb->StartRoutine(MPRequest("get_invite_bonus", {}, answered, KeepErrorOf));
}

// --- The leaderboards ---

void MultiplayerManager::GetLeaderboard(LeaderboardTypes type, const std::string& method,
                                        const std::string& model, const std::string& cupType,
                                        Action<> callback) {
    if (!Leaderboard.Of(type).IsTimeForNew()) return callback();
    RequestFields fields;
    fields.Set("Type", type == LeaderboardTypes::GLOBAL ? "global" : "local");
    fields.Set("PlayerID", PlayerID);
    static std::array<int, 2> questions{};
    int& newest = questions[static_cast<std::size_t>(type)];
    int question = ++newest;
    auto answered = [=, &newest](bool isSuccess, const std::string&, int code, const std::string& body, int) {
        if (question != newest) return;  // he has chosen another list meanwhile
        auto fail = [](const std::string& sentence) {
            if (!UIManager::IsScreenActive(GameScreenType::Leaderboard)) return;  // he didn't wait for it
            Hide(GameScreenType::PopupLoading);
            RequestError::Show(sentence);
        };
        if (!isSuccess) {
            Log::Error("the leaderboard can't be loaded: " + FromOutside::Failure(code, body));
            return fail(RequestError::Of(code));
        }
        bool isRead = ServerReply::Read(body, [&](const JsonNode& reply) {
            if (reply["friends"].Type() != JsonNode::Kind::List) throw std::runtime_error("it has no list");
            Rank = reply["self_rank"].AsInt();
            ServerTime::RefreshLeaderboardTime =
                FromOutside::Moment(reply["count_down"]).value_or(DateTime());
            Leaderboard.Of(type).NewList(reply["friends"], type, model, cupType);
        });
        if (!isRead) return fail(RequestError::Offline());
        callback();
    };
    mb->StartRoutine(HttpRequest(method, fields, answered));
}
