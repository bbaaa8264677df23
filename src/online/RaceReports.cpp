#include "online/RaceReports.h"

#include <algorithm>
#include <set>
#include <sstream>

#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"

static constexpr const char* Preference = "UntoldRaces";
static constexpr std::size_t MostKept = 20;

// Each as "cups_update 12 1": the action, the match, and whether he has won.
static std::vector<std::string> Untold() {
    std::vector<std::string> reports = Split(Preferences::GetText(Preference), ",");
    std::erase_if(reports, [](const std::string& report) { return !report.starts_with("cups_update"); });
    return reports;
}

static bool IsUntold(const std::string& report) {
    std::vector<std::string> reports = Untold();
    return std::ranges::find(reports, report) != reports.end();
}

static void Keep(const std::vector<std::string>& reports) {
    Preferences::SetText(Preference, Join(reports, ","));
    Preferences::Save();
}

// The server's numbers are what counts.
static void TakePoints(const JsonNode& answer) {
    if (answer["status"].AsText().find("OK") == std::string::npos) return;
    if (answer.Has("integral")) {
        RankManager::Integral = ServerReply::Whole(answer, "integral");
        MultiplayerManager::SetRankScore(RankManager::Integral);
    } else {
        MultiplayerManager::SetCups(ServerReply::Whole(answer, "cups"));
        MultiplayerManager::SetWeekCups(ServerReply::Whole(answer, "cups_weekly"));
    }
}

// A second log-in may come before the first one has had its answers.
static std::set<std::string> underway;

static Routine Send(std::string report) {
    if (underway.contains(report)) {
        std::function<bool()> isAnswered = [report] { return !underway.contains(report); };
        co_await Until(isAnswered);
        co_return;
    }
    if (!IsUntold(report)) co_return;  // another round has told it meanwhile
    std::string action;
    int match = 0;
    bool isWin = false;
    std::istringstream(report) >> action >> match >> isWin;
    RequestFields fields;
    if (action == "cups_update") fields.Set("isWin", isWin);  // each action has an order of its own
    fields.Set("pk_id", match);
    fields.Set("isWin", isWin);
    underway.insert(report);
    std::shared_ptr<ServerReply> reply = GameServer::Ask(action, fields);
    co_await ServerReply::Arrival(reply);
    underway.erase(report);
    if (reply->Body.empty()) co_return;
    std::vector<std::string> others = Untold();
    std::erase(others, report);
    Keep(others);
    ServerReply::Read(reply->Body, TakePoints);
}

// Where this one is answered, those that weren't before are told, too: else the server's numbers would take
// back what they have brought.
static Routine SendWithEarlier(std::string report) {
    co_await Send(report);
    if (!IsUntold(report)) co_await RaceReports::TellAgain();
}

void RaceReports::Tell(bool isRanked, int match, bool isWin) {
    std::string report =
        (isRanked ? "cups_update_ranked " : "cups_update ") + ToText(match) + (isWin ? " 1" : " 0");
    std::vector<std::string> reports = Untold();
    if (reports.size() == MostKept) reports.erase(reports.begin());
    reports.push_back(report);
    Keep(reports);
    if (Engine::IsQuitting()) return;  // nobody would hear the answer
    MultiplayerManager::mb->StartRoutine(SendWithEarlier(report));
}

Routine RaceReports::TellAgain() {
    for (const std::string& report : Untold()) co_await Send(report);
}
