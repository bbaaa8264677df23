// What the game server hears of races against others.

#include "data/BikeData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "online/MultiplayerManager.h"
#include "online/RaceReports.h"
#include "online/RequestError.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

// Ride and opponent are taken at the call: a moment later the level may be gone, or the next race begun.
void MultiplayerManager::MPPostGame(const std::string& track, int result, const std::string& time,
                                    int cupsWin, int cupsLose, Action<std::string> FinishCallback) {
    WebForm form;
    std::string name, ride;
    // The ride is attached only if it could be saved; the result is sent without it otherwise.
    if (GameManager::SaveGameMP(name, ride)) {
        form.AddFile("RideFile", ride, "RideFile.dat");
        form.Add("RideFileName", name);
    }
    auto bike = BikeLineupManager::data().GetSelected();
    // A copy, so that the form can be filled without asking again whether there is an opponent; if
    // there is none, the default values are sent.
    const MPOpponent opponent = CurrentOpponent ? *CurrentOpponent : MPOpponent();
    form.Add("FriendID", opponent.FBID);
    form.Add("BikeID", ToText(bike ? bike->ID() : -1));
    if (bike && bike->Upgrades) form.Add("upgrades", bike->Upgrades->GetJSON().Print());
    form.Add("OpponentBikeID", ToText(opponent.BikeID));
    form.Add("Time", time);
    form.Add("Result", ToText(result));
    form.Add("Track", track);
    form.Add("CupsWin", ToText(cupsWin));
    form.Add("CupsLose", ToText(cupsLose));

    // The form is complete before the routine starts, so nothing of the race is needed later.
    // FinishCallback hears "ok" for a request that succeeded, whatever the answer says, and
    // "notok" after the error has been kept.
    mb->StartRoutine(MPRequest(
        "post_a_game", form, [FinishCallback](const WebRequest&) { FinishCallback("ok"); },
        [FinishCallback](const WebRequest& request) {
            Log::Error("the ride can't be sent: " + request.Error());
            RequestError::Keep(RequestError::Of(request.Error()));
            FinishCallback("notok");
        }));
}

// The false makes it an unranked report: match 57, lost, is kept as "cups_update 57 0" until it is
// answered.
void MultiplayerManager::MPUpdateCups(int pkID, bool isWin) { RaceReports::Tell(false, pkID, isWin); }

void MultiplayerManager::QuitGame() {
    // The race may have left time slowed or stopped; the next screen shall run at normal speed.
    Time::Scale = 1;
    UIManager::SwitchScreen(GameScreenType::MultiplayerPostGame);
}
