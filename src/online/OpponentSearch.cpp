/*
 * Runs the search for an opponent, one at a time: asks the server, lets the mode judge the answer
 * through Accept, then loads the ride of whoever was accepted. The modes hand in their differences
 * as functions, so the second try, the cancelling and the order of steps are shared. The handles
 * of the search and of its download are static, which lets Stop and Cancel reach them from
 * outside. Read and Race serve the modes before and after the search.
 */
#include "online/OpponentSearch.h"

#include "core/FromOutside.h"
#include "core/StartupState.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/LevelData.h"
#include "data/RaceOpponent.h"
#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "level/LevelManager.h"
#include "ui/UIManager.h"

using Extensions::JsonDataExtensions::TryFloat;
using Extensions::JsonDataExtensions::TryInt;

static constexpr int MostRequests = 2;

void OpponentSearch::Begin(OpponentSearch search, Action<bool> resultCallback) {
    Stop();
    // Kept beside the copy that Run gets, because Cancel must still answer after the routine has
    // been stopped.
    _callback = resultCallback;
    _search = StartupState::MB->StartRoutine(Run(std::move(search), std::move(resultCallback)));
}

void OpponentSearch::Stop() {
    _search.Stop();  // before what it waits for, else it would go on
    _ride.Stop();
}

void OpponentSearch::Cancel() {
    // A late press does nothing, so a finished search isn't answered twice. During the download
    // the search still counts as running, because it waits for it.
    if (!_search.IsRunning()) return;
    Stop();
    _callback(false);
}

// An answer that can't be used is asked for once more.
Routine OpponentSearch::Run(OpponentSearch search, Action<bool> resultCallback) {
    for (int count = 1;; ++count) {
        std::shared_ptr<ServerReply> reply = GameServer::Ask(search.Method, search.Fields);
        co_await ServerReply::Arrival(reply);
        // Stays false unless Accept is reached and agrees, so an empty or unreadable answer counts
        // as a refusal.
        bool isAccepted = false;
        if (!reply->Body.empty())
            ServerReply::Read(reply->Body,
                              [&](const JsonNode& answer) { isAccepted = search.Accept(answer); });
        if (isAccepted) {
            // From here the download holds the callback and gives the result; Run adds nothing to
            // it.
            _ride = StartupState::MB->StartRoutine(search.LoadRide(resultCallback));
            co_await _ride;
            co_return;
        }
        // An empty answer ends the search at once. One that can't be used leads to a second
        // request, and if that fails too, the search ends as well.
        if (reply->Body.empty() || count == MostRequests) {
            resultCallback(false);
            search.TellWhatIsWrong(*reply);
            co_return;
        }
        Log::Warning("the opponent can't be used; another one is asked for");
        co_await NextFrame();
    }
}

// --- Who was found ---

bool OpponentSearch::Read(const JsonNode& reply, RaceOpponent& opponent) {
    // The opponent is filled in before he is judged, so he may be half complete when the result is
    // false and mustn't be used then.
    const JsonNode& person = reply["friends"][0];
    const JsonNode& challenge = person["challenge"];
    opponent.Name = FromOutside::PlayerName(person["name"].AsText());
    opponent.Picture = person["picture"].AsText();
    opponent.Ride = challenge["ride"].AsText();
    opponent.Time = TryFloat(challenge["time"], -1);
    opponent.BikeID = TryInt(challenge["bikeID"], -1);
    opponent.Track = challenge["track"].AsText();
    opponent.PK_id = TryInt(challenge["pk_id"], -1);
    // A missing time or pk_id has become -1 and is refused here, while a time of 0 passes. The
    // ride must be a file name because a path is made from it later.
    return person.Has("id") && person.Has("picture") && !opponent.Name.empty() &&
           FromOutside::IsFileName(opponent.Ride) && opponent.Time >= 0 &&
           FromOutside::IsAmount(opponent.BikeID) && !opponent.Track.empty() && opponent.PK_id != -1 &&
           !challenge["ride_url"].AsText().empty();
}

void OpponentSearch::Race(const std::shared_ptr<LevelRecord>& track, RaceType type, GameScreenType preGame) {
    // Without a track the level selected before stays selected, and that one is loaded.
    if (track) {
        track->RaceType = type;
        LevelLineupManager::data().SetSelectedRecord(track);
    }
    LevelManager::LoadLevel();
    UIManager::SwitchScreen(preGame);
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, true);
}

// The way out while the player waits.
class CancelSearchBehaviour : public Component {
public:
    void OnCreate() override { Get<Button>()->Clicked.Add(&OpponentSearch::Cancel); }
};

template struct Registered<CancelSearchBehaviour>;
