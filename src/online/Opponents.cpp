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
#include "online/GhostFallbackManager.h"
#include "online/MultiplayerManager.h"
#include "online/OpponentSearch.h"
#include "online/RequestError.h"
#include "online/RideDownload.h"
#include "ui/UIManager.h"

using Extensions::JsonDataExtensions::TryInt;

// --- One opponent ---

int MPOpponent::TrackNumber(const std::string& track) {
    // "12_MP" gives 12. Text without a number and negative numbers give 0.
    return std::max(ParseInt(ReplaceAll(track, "_MP", "")).value_or(0), 0);
}

std::shared_ptr<LevelRecord> MPOpponent::Level() const {
    const LevelData& levels = LevelLineupManager::data();
    int track = TrackNumber(Track);
    // The name is built anew from the number, so "07_MP" finds the level "7_MP". The folded number
    // is tried only if there is no such level, and the result is null if both fail.
    // GetFallbackGhost chooses its ride in the same order.
    auto level = levels.GetMPLevelByName(ToText(track) + "_MP");
    return level ? level : levels.GetMPLevelByName(ToText(FoldedNumber(track)) + "_MP");
}

void MPOpponent::Play() {
    if (!Done) return;
    // This needs an opponent who is held by a shared pointer, as those from ValidateOpponent are.
    MultiplayerManager::CurrentOpponent = shared_from_this();
    OpponentSearch::Race(Level(), RaceType::Multiplayer, GameScreenType::MultiplayerPreGame);
}

// --- Finding him ---

void MultiplayerManager::GetLeagueGameCandidates(Action<bool> resultCallback) {
    OpponentSearch search;
    search.Method = "get_league_game";
    auto bike = BikeLineupManager::data().GetSelected();
    // The search also goes out when no bike is selected, with -1 as its id and without upgrades.
    search.Fields.Set("BikeID", bike ? bike->ID() : -1);
    if (bike && bike->Upgrades) search.Fields.Set("upgrades", bike->Upgrades->GetJSON().Print());
    search.Accept = [](const JsonNode& reply) {
        // Clears the slot before the answer is judged, so a refused opponent doesn't leave the one
        // of an earlier search behind. One element must remain, because the loading and the
        // fallback both read the first.
        LeagueCandidateOpponents = {nullptr};
        return ValidateOpponent(reply, LeagueCandidateOpponents[0]);
    };
    search.LoadRide = [](Action<bool> callback) {
        // The search calls this only after Accept has returned true, so the slot holds an opponent
        // here.
        const MPOpponent& opponent = *LeagueCandidateOpponents[0];
        return LoadRide(opponent.ride_url, opponent.Ride, callback);
    };
    search.TellWhatIsWrong = &MultiplayerManager::HandleLeagueGameFailure;
    OpponentSearch::Begin(search, resultCallback);
}

bool MultiplayerManager::ValidateOpponent(const JsonNode& reply, std::shared_ptr<MPOpponent>& opponent) {
    // The caller's pointer stays null until all checks have passed, so he gets either a complete
    // opponent or none.
    opponent = nullptr;
    const JsonNode& person = reply["friends"][0];
    const JsonNode& challenge = person["challenge"];
    auto offered = std::make_shared<MPOpponent>();
    bool isSound = OpponentSearch::Read(reply, *offered);
    offered->FBID = person["id"].AsText();
    offered->ride_url = challenge["ride_url"].AsText();
    offered->Cups = TryInt(person["cups"], -1);
    offered->CupsTrackWin = TryInt(challenge["track_cups_win"], -1);
    offered->CupsTrackLose = TryInt(challenge["track_cups_lose"], -1);
    // Adds the cups to what Read has checked for both modes. A failure found earlier can't be
    // undone here.
    for (int cups : {offered->Cups, offered->CupsTrackWin, offered->CupsTrackLose})
        isSound = isSound && FromOutside::IsAmount(cups);
    // An opponent whose track has no level here, under its own number or the folded one, is
    // refused, and the search may then ask for another.
    if (!isSound || offered->FBID.empty() || !offered->Level()) return false;
    opponent = offered;
    return true;
}

void MultiplayerManager::HandleLeagueGameFailure(const ServerReply& reply) {
    RequestError::Show(RequestError::Of(reply.Code));
}

// The name becomes a path here without a check, so callers must have made one: Read does it for a
// search, GetRide for a direct call. The fallback takes no parameter and works on the first of
// LeagueCandidateOpponents.
Routine MultiplayerManager::LoadRide(std::string fileUrl, std::string fileName, Action<bool> callback) {
    return RideDownload::Run(fileUrl, DataManager::AssemblePath(fileName, false),
                             &GhostFallbackManager::GetFallbackGhost, callback);
}

void MultiplayerManager::GetRide(const std::string& fileUrl, const std::string& fileName,
                                 Action<bool> callback) {
    // A name that is refused is answered with false at once, and no routine starts.
    if (!FromOutside::IsFileName(fileName)) return callback(false);
    mb->StartRoutine(LoadRide(fileUrl, fileName, callback));
}

// Close to the player's own league.
void MultiplayerManager::RandomLevelSelection() {
    // The bounds are two levels to either side, held between 1 and 30, with 1 added to the upper
    // one afterwards. Level 10 gives 8 and 13, level 1 gives 1 and 4, level 30 gives 28 and 31.
    RandomLevel = Random::Range(std::max(MPLevel - 2, 1), std::min(MPLevel + 2, 30) + 1);
}
