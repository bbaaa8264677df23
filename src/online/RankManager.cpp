/*
 * Keeps the points, rank and section of ranked races and finds opponents by them. GetRankGame
 * works out rank, maps and section, sends them to the server, lets ValidateOpponent check the
 * answer and then has the opponent's ride loaded. CountRace enters the outcome into the same
 * shared state, which the next search starts from, and lets RankRewardManager open a chest. Init
 * has to run before a record is read, since it sets all of this back.
 */
#include "online/RankManager.h"

#include <algorithm>

#include "core/FromOutside.h"
#include "core/StartupState.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "online/GhostFallbackManager.h"
#include "online/OpponentSearch.h"
#include "online/RankItemManager.h"
#include "online/RankRewardManager.h"
#include "online/RequestError.h"
#include "online/RideDownload.h"
#include "ui/UIManager.h"

using Extensions::JsonDataExtensions::TryInt;

static constexpr int HighestLevel = 9, HighestSection = 10;

void RankManager::Init() {
    mb = StartupState::MB;
    raceCount = winCount = Integral = 0;
    currentLevel = requestSection = BestLevel = 1;
    currentRankType = RankType::Iron;
    RaceStart = 4;
    lastGameWin = dailyFirstEnter = false;
    RankRewardManager::Init();
    RankItemManager::Init();
}

void RankManager::ResetRank() {
    Integral = 0;
    BestLevel = 1;
}

void RankManager::ListKeys(RecordKeys& keys) {
    constexpr int most = RecordKeys::MostOwned;
    // A key that the record lacks leaves the value that Init has set. The bounds matter later: the
    // level is cast to a RankType, and points may be negative because losses are subtracted
    // without a floor.
    auto within = [&](const char* key, int& value, int least, int highest) {
        if (keys.Has(key)) keys.Within(key, value, least, highest);
    };
    within("rankCount", raceCount, 0, most);
    within("winCount", winCount, 0, most);
    within("CurrentLevel", currentLevel, 1, HighestLevel);
    within("Integral", Integral, -most, most);
    within("Section", requestSection, 1, HighestSection);
    within("RaceStart", RaceStart, 0, most);
    within("BestLevel", BestLevel, 1, HighestLevel);
    keys.IfPresent("DailyFirstEnter", dailyFirstEnter);
}

void RankManager::Save() { DataManager::Flush(); }

// --- The rank ---

int RankManager::getCurrenLevelByIntegral() {
    constexpr int pointsPerLevel = 300;
    // 0 to 299 points give level 1, 300 give 2, and from 2400 on it is 9. Without the cap 2700
    // points would give 10, beyond the highest rank.
    if (Integral >= 0) currentLevel = std::min(Integral / pointsPerLevel + 1, HighestLevel);
    GetRankTypeByLevel();
    return currentLevel;
}

// Relies on the values of RankType running in step with the levels, from Iron at 1.
void RankManager::GetRankTypeByLevel() { currentRankType = static_cast<RankType>(currentLevel); }

void RankManager::GetMapByRankType() {
    switch (currentRankType) {
        case RankType::Iron: mapLimit = 1; break;
        case RankType::Bronze:
        case RankType::Silver: mapLimit = 2; break;
        case RankType::Gold: mapLimit = 3; break;
        // All ranks above gold.
        default: mapLimit = 4;
    }
}

double RankManager::getWinRate() { return raceCount == 0 ? 0 : static_cast<double>(winCount) / raceCount; }

int RankManager::getSectionByRaceCount() {
    constexpr int novicesWins = 3, racesToRise = 10;
    if (raceCount == 0) return 1;
    // The rate of 0.5 lies between the two thresholds of getSectionByWinRate, so for a beginner
    // only the last race decides: up after a win, down otherwise, and never up beyond section 3.
    if (winCount <= novicesWins) return getSectionByWinRate(0.5, 3);
    // If the fourth win came when 6 races had been counted, RaceStart is 6 and the limit of 6
    // holds up to a count of 16; from 17 on it is the highest section.
    bool isRising = raceCount >= RaceStart && raceCount <= RaceStart + racesToRise;
    return getSectionByWinRate(getWinRate(), isRising ? 6 : HighestSection);
}

int RankManager::getSectionByWinRate(double rate, int limit) {
    int& section = requestSection;
    bool isWithin = section >= 1 && section <= limit;
    if (lastGameWin && rate > 0.45 && isWithin && section < limit) {
        ++section;
    } else if (!lastGameWin && rate < 0.55 && isWithin && section >= 2) {
        --section;
    }
    return section;
}

void RankManager::CountRace(int outcome) {
    const RankOpponent opponent = currentOpponent ? *currentOpponent : RankOpponent();
    if (outcome > 0) {
        lastGameWin = true;
        // The race itself isn't counted yet here, as raceCount rises only at the end.
        if (++winCount == 4) RaceStart = raceCount;
        Integral += opponent.IntegralWin;
        // Has to follow the points, because the level is worked out from them.
        RankRewardManager::UnlockReached();
    } else if (outcome < 0) {
        lastGameWin = false;
        Integral -= opponent.IntegralLose;
    }
    // A draw comes here, too: it counts as a race but leaves points and lastGameWin alone.
    ++raceCount;
    Log::Info("ranked race " + ToText(raceCount) + ": " + ToText(winCount) + " won, " + ToText(Integral) +
              " points, section " + ToText(requestSection));
    Save();
}

// --- One opponent ---

std::shared_ptr<LevelRecord> RankOpponent::Level() const {
    // Both "12" and "12_RP" lead to the level "12_RP"; a name that is no number leads to "0_RP".
    int track = ParseInt(ReplaceAll(Track, "_RP", "")).value_or(0);
    return LevelLineupManager::data().GetRankLevelByName(ToText(track) + "_RP");
}

void RankOpponent::Play() {
    if (!Done) return;
    // shared_from_this needs an opponent that is held by a shared_ptr, as ValidateOpponent makes
    // them.
    RankManager::currentOpponent = shared_from_this();
    OpponentSearch::Race(Level(), RaceType::Rank, GameScreenType::RankPreGame);
}

// --- Finding him ---

void RankManager::GetRankGame(Action<bool> resultCallback) {
    // The order counts: this sets the rank type from which GetMapByRankType takes the map limit.
    getCurrenLevelByIntegral();
    GetMapByRankType();
    OpponentSearch search;
    search.Method = "get_league_game_ranked";
    search.Fields.Set("Section", getSectionByRaceCount());
    search.Fields.Set("rank_dif", mapLimit);
    search.Fields.Set("map_Version", mapVersion);
    search.Accept = [](const JsonNode& reply) {
        std::shared_ptr<RankOpponent> opponent;
        if (!ValidateOpponent(reply, opponent)) return false;
        // Set only for an answer that has passed the checks; a refused one leaves the previous
        // opponent in place. LoadRide uses the pointer without a test, so it may run only after
        // this.
        currentOpponent = opponent;
        return true;
    };
    search.LoadRide = [](Action<bool> callback) {
        return GetRankFile(currentOpponent->file_url, currentOpponent->Ride, callback);
    };
    search.TellWhatIsWrong = &RankManager::HandleRankGameFailure;
    OpponentSearch::Begin(search, resultCallback);
}

bool RankManager::ValidateOpponent(const JsonNode& reply, std::shared_ptr<RankOpponent>& opponent) {
    // Cleared first, so that the caller gets no opponent from an answer that is refused.
    opponent = nullptr;
    const JsonNode& person = reply["friends"][0];
    const JsonNode& challenge = person["challenge"];
    auto offered = std::make_shared<RankOpponent>();
    bool isSound = OpponentSearch::Read(reply, *offered);
    offered->file_url = challenge["ride_url"].AsText();
    offered->Integral = TryInt(person["cups"], -1);
    offered->IntegralWin = TryInt(challenge["integral_win"], -1);
    offered->IntegralLose = TryInt(challenge["integral_lose"], -1);
    for (int points : {offered->Integral, offered->IntegralWin, offered->IntegralLose})
        isSound = isSound && FromOutside::IsAmount(points);
    // An unknown bike is told by the ID -1, not by a null pointer. Bike and track must both exist
    // here, or the race couldn't be set up.
    bool isKnown = BikeLineupManager::data().GetBikeByID(offered->BikeID)->ID() != -1 &&
                   LevelLineupManager::data().GetRankLevelByName(offered->Track + "_RP");
    if (!isSound || !isKnown) return false;
    opponent = offered;
    return true;
}

void RankManager::HandleRankGameFailure(const ServerReply& reply) {
    // Code 0 is taken to mean that no answer came at all, so the player is told about the
    // connection.
    RequestError::Show(reply.Code == 0 ? Translated("Please Connect to the internet")
                                       : RequestError::Of(reply.Code));
}

Routine RankManager::GetRankFile(std::string fileUrl, std::string fileName, Action<bool> callBack) {
    // Held here because a new search may replace currentOpponent during the download; the
    // substitute ride must still be for the opponent that was asked for.
    std::shared_ptr<RankOpponent> opponent = currentOpponent;
    return RideDownload::Run(
        fileUrl, DataManager::AssemblePath(fileName, RaceType::Rank),
        [opponent] { return opponent && GhostFallbackManager::GetRankFallbackGhost(*opponent); }, callBack);
}
