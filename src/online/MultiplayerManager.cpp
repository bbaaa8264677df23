// How the player logs in to the game server, and how his name is changed there.

#include "online/MultiplayerManager.h"

#include "core/FromOutside.h"
#include "core/StartupState.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "native/NodraNativeUtil.h"
#include "native/SocialNetwork.h"
#include "online/RaceReports.h"
#include "online/RequestError.h"
#include "ui/UIManager.h"

void MultiplayerManager::Init() {
    // Comes first because MPConnect and the steps after it start their routines on this object.
    mb = StartupState::MB;
    HasFB = Preferences::GetInt("HasFB") == 1;
    if (HasFB) FBID = Preferences::GetText("FBID", "0");
    UpdateMPID();
    SetPlayerName(Preferences::GetText("PlayerName"));
    if (HasFB) GetInviteBonus();
    NumWins = Preferences::GetInt("NumWins");
    NumGames = Preferences::GetInt("NumGames");
    MPLevel = Preferences::GetInt("MPLevel");
    SetCupsWoAchie(Preferences::GetInt("Cups"));
    // Has to follow the loading of the stored cups, so that both numbers start out equal.
    CupsBefore = Cups();
    callbackDelegate.AddOnce(&MultiplayerManager::ChangeCanPlayState);
}

// Each log-out makes the player a new one.
void MultiplayerManager::UpdateMPID() {
    // The number of resets is a part of both ids, so one device can be several players in turn:
    // "AN-0-" and its own id at first, "AN-1-" and the same id after a reset. An id that is
    // already stored goes before the one built here.
    std::string resets = ToText(Preferences::GetInt("MPNumReset"));
    MPID = Preferences::GetText("MPID", "AN-" + resets + "-" + Device::UniqueId());
    ThirdMPID =
        Preferences::GetText("ThirdMPID", "KVA-" + resets + "-" + NodraNativeUtil::Instance().getAndroidId());
}

// --- Logging in to the game server ---

void MultiplayerManager::MPStartup() {
    UpdateMPID();
    // Who is logged in already needs no request; the listeners get their answer at once. With an
    // account the way leads through FBConnect, which comes to MPConnect when the network has him
    // logged in.
    if (LoggedIn) {
        callbackDelegate(true);
    } else if (HasFB) {
        FBConnect();
    } else {
        MPConnect();
    }
}

// Starts the log-in, which goes on in steps: when sync_player has succeeded, AskForProfile runs,
// and LoginCallback takes its answer. If sync_player fails, that is only logged; LoggedIn isn't
// touched and callbackDelegate stays silent.
void MultiplayerManager::MPConnect() {
    RequestFields profile;
    profile.Set("PlayerID", PlayerID);
    auto synchronized = [](bool isSuccess, const std::string&, int code, const std::string& body, int) {
        if (!isSuccess)
            return Log::Error("the player can't be synchronized: " + FromOutside::Failure(code, body));
        mb->StartRoutine(AskForProfile());
    };
    mb->StartRoutine(HttpRequest("sync_player", profile, synchronized));
    Preferences::Save();
}

// First the server hears how the last races have ended: it counts his points.
Routine MultiplayerManager::AskForProfile() {
    // Asking for the profile sooner could bring back points without those races, and LoginCallback
    // would store them as the player's own.
    co_await RaceReports::TellAgain();
    RequestFields home;
    home.Set("country", Device::Region);
    co_await HttpRequest("get_user_info", home, &MultiplayerManager::LoginCallback);
}

void MultiplayerManager::LoginCallback(bool isSuccess, const std::string&, int code, const std::string& body,
                                       int) {
    if (!isSuccess) {
        Log::Error("the log-in failed: " + FromOutside::Failure(code, body));
        return RequestError::Keep(RequestError::BadServer());
    }
    bool isRead = ServerReply::Read(body, [](const JsonNode& reply) {
        // An empty id in the reply leaves the present one in place, and the same goes for the name
        // below.
        if (std::string id = reply["PlayerID"].AsText(); !id.empty()) PlayerID = id;
        SetCups(ServerReply::Whole(reply, "cups"));
        SetWeekCups(ServerReply::Whole(reply, "cups_weekly"));
        SetRankScore(ServerReply::Whole(reply, "rankScore"));
        SetWeekRankScore(ServerReply::Whole(reply, "rankScore_last_week"));
        if (std::string name = FromOutside::PlayerName(reply["name"].AsText()); !name.empty())
            SetPlayerName(name);
        DataManager::LoginServerTime =
            FromOutside::Moment(reply["ServerTime"]).value_or(DateTime(9999, 12, 31, 23, 59, 59));
    });
    if (!isRead) return;
    // Set before the signal, so that the listeners already find him logged in.
    LoggedIn = true;
    callbackDelegate(true);
}

// --- The account at the social network ---

// What the network knows of him: his first name, unless he has chosen one.
static void TakeNameFrom(const SocialNetwork::Result& answer) {
    auto person = JsonNode::Parse(answer.RawText);
    // After an error, or with text that isn't JSON, both the id and the name stay as they were.
    if (!answer.Error.empty() || !person) return;
    MultiplayerManager::FBID = SocialNetwork::Current().UserId();
    std::string stored = Preferences::GetText("PlayerName");
    std::string name = FromOutside::PlayerName((*person)["first_name"].AsText());
    // The translated default name counts as none, so it gives way to the first name just as an
    // empty one does.
    if (!name.empty() && (stored.empty() || stored == Translated("UI:Name")))
        MultiplayerManager::SetPlayerName(name);
}

void MultiplayerManager::FBConnect() {
    SocialNetwork& network = SocialNetwork::Current();
    // Both ways lead to ConnectAccount: directly if the network is ready, else as the callback of
    // its start.
    if (network.IsInitialized()) return ConnectAccount();
    network.Init(&MultiplayerManager::ConnectAccount);
}

void MultiplayerManager::ConnectAccount() {
    SocialNetwork& network = SocialNetwork::Current();
    if (network.IsLoggedIn()) {
        UIManager::ToggleScreen(GameScreenType::PopupLoading, false);  // the game server may not answer
        // The account is linked before MPConnect sends its first request, here as after a new
        // log-in below.
        LinkAccount(network.UserId());
        return MPConnect();
    }
    network.LogIn({"public_profile", "email", "user_friends"}, [](const SocialNetwork::Result& answer) {
        UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
        // A log-in that was refused or broken off ends here without a message; nothing is linked
        // and the game server isn't asked.
        if (!answer.Error.empty() || !SocialNetwork::Current().IsLoggedIn()) return;
        LinkAccount(SocialNetwork::Current().UserId());
        // MPConnect doesn't depend on this answer. If it fails, only the name from the network is
        // missing.
        SocialNetwork::Current().Get("/me?fields=first_name,last_name,email", TakeNameFrom);
        MPConnect();
    });
}

void MultiplayerManager::MPNameChange() {
    // The name is copied now, since tempName may have changed when the answer comes. The profile
    // takes it over only after the server has agreed, and it is the name that was sent.
    auto answered = [name = tempName](bool isSuccess, const std::string&, int code, const std::string& body,
                                      int) {
        if (!isSuccess) {
            Log::Error("the name can't be changed: " + FromOutside::Failure(code, body));
            RequestError::Keep(RequestError::BadServer());
            return ShowNoNetwork();
        }
        ++ChangedName;
        UIManager::ToggleScreen(GameScreenType::PopupNameInput, false);
        SetPlayerName(name);
    };
    // The fields are empty because the new name travels as the player's name of the request.
    Send("name_change", {}, tempName, answered);
}

void MultiplayerManager::ShowNoNetwork() {
    GameScreenType screen = UIManager::currentScreenType;
    // On other screens nothing happens, not even to the name popup. From the garage the player is
    // first taken to the levels and then told.
    if (screen != GameScreenType::Garage && screen != GameScreenType::Levels) return;
    UIManager::ToggleScreen(GameScreenType::PopupNameInput, false);
    if (screen == GameScreenType::Garage) UIManager::SwitchScreen(GameScreenType::Levels);
    RequestError::Show(Translated("Please Connect to the internet"));
}
