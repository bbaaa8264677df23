// Whom the player races against for cups.

#include "core/FromOutside.h"
#include "core/extensions/TextExtensions.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "level/LevelManager.h"
#include "online/GhostFallbackManager.h"
#include "online/MultiplayerManager.h"
#include "online/OpponentSearch.h"
#include "online/RequestError.h"
#include "ui/UIManager.h"

using Extensions::JsonDataExtensions::TryFloat;
using Extensions::JsonDataExtensions::TryInt;

// --- One opponent ---

int MPOpponent::TrackNumber(const std::string& track) {
    return std::max(ParseInt(ReplaceAll(track, "_MP", "")).value_or(0), 0);
}

std::shared_ptr<LevelRecord> MPOpponent::Level() const {
    const LevelData& levels = LevelLineupManager::data();
    int track = TrackNumber(Track);
    auto level = levels.GetMPLevelByName(ToText(track) + "_MP");
    return level ? level : levels.GetMPLevelByName(ToText(FoldedNumber(track)) + "_MP");
}

void MPOpponent::Play() {
    if (!Done) return;
    MultiplayerManager::CurrentOpponent = shared_from_this();
    if (auto level = Level()) {
        level->RaceType = RaceType::Multiplayer;
        LevelLineupManager::data().SetSelectedRecord(level);
    }
    LevelManager::LoadLevel();
    UIManager::SwitchScreen(GameScreenType::MultiplayerPreGame);
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, true);
}

// --- Finding him ---

void MultiplayerManager::GetLeagueGameCandidates(Action<bool> resultCallback) {
    OpponentSearch search;
    search.Method = "get_league_game";
    auto bike = BikeLineupManager::data().GetSelected();
    search.Fields.Set("BikeID", bike ? bike->ID() : -1);
    if (bike && bike->Upgrades) search.Fields.Set("upgrades", bike->Upgrades->GetJSON().Print());
    search.Accept = [](const JsonNode& reply) {
        LeagueCandidateOpponents = {nullptr};
        return ValidateOpponent(reply, LeagueCandidateOpponents[0]);
    };
    search.LoadRide = [](Action<bool> callback) {
        const MPOpponent& opponent = *LeagueCandidateOpponents[0];
        return LoadRide(opponent.ride_url, opponent.Ride, callback);
    };
    search.TellWhatIsWrong = &MultiplayerManager::HandleLeagueGameFailure;
    OpponentSearch::Begin(search, resultCallback);
}

bool MultiplayerManager::ValidateOpponent(const JsonNode& reply, std::shared_ptr<MPOpponent>& opponent) {
    opponent = nullptr;
    const JsonNode& person = reply["friends"][0];
    const JsonNode& challenge = person["challenge"];
    auto offered = std::make_shared<MPOpponent>();
    offered->FBID = person["id"].AsText();
    offered->Name = FromOutside::PlayerName(person["name"].AsText());
    offered->Picture = person["picture"].AsText();
    offered->Cups = TryInt(person["cups"], -1);
    offered->BikeID = TryInt(challenge["bikeID"], -1);
    offered->Ride = challenge["ride"].AsText();
    offered->Time = TryFloat(challenge["time"], -1);
    offered->Track = challenge["track"].AsText();
    offered->CupsTrackWin = TryInt(challenge["track_cups_win"], -1);
    offered->CupsTrackLose = TryInt(challenge["track_cups_lose"], -1);
    offered->ride_url = challenge["ride_url"].AsText();
    offered->PK_id = TryInt(challenge["pk_id"], -1);

    bool hasAll = !offered->FBID.empty() && !offered->Name.empty() && person.Has("picture") &&
                  FromOutside::IsFileName(offered->Ride) && !offered->Track.empty() &&
                  !offered->ride_url.empty() && offered->Time >= 0 && offered->PK_id != -1;
    for (int number : {offered->Cups, offered->BikeID, offered->CupsTrackWin, offered->CupsTrackLose})
        hasAll = hasAll && FromOutside::IsAmount(number);
    if (!hasAll || !offered->Level()) return false;
    opponent = offered;
    return true;
}

void MultiplayerManager::HandleLeagueGameFailure(const ServerReply& reply) {
    RequestError::Show(RequestError::Of(reply.Code));
}

Routine MultiplayerManager::LoadRide(std::string fileUrl, std::string fileName, Action<bool> callback) {
    return RideDownload::Run(fileUrl, DataManager::AssemblePath(fileName, false),
                             &GhostFallbackManager::GetFallbackGhost, callback);
}

void MultiplayerManager::GetRide(const std::string& fileUrl, const std::string& fileName,
                                 Action<bool> callback) {
    if (!FromOutside::IsFileName(fileName)) return callback(false);
    mb->StartRoutine(LoadRide(fileUrl, fileName, callback));
}

// Close to the player's own league.
void MultiplayerManager::RandomLevelSelection() {
    RandomLevel = Random::Range(std::max(MPLevel - 2, 1), std::min(MPLevel + 2, 30) + 1);
}
