/*
 * Plays the game server on this machine: it takes requests over HTTP, answers them and keeps
 * players, rides and matches in memory. Answer writes each request down, then gives the body
 * prepared with Say or lets Reply work one out. A race goes in steps: Offer hands out an opponent
 * and a match number, Keep stores the ride that is sent in, and CountRace settles the match by its
 * number. Requests can come while the test looks on, so both sides go through _lock; the functions
 * behind Reply count on Answer holding it.
 */
#include "support/GameServerDouble.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <nlohmann/json.hpp>

#include "engine/base/Digest.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

using nlohmann::json;

static constexpr const char* Riders[] = {"Ada",  "Bruno", "Cleo",  "Dario", "Enya", "Femke", "Goran", "Hila",
                                         "Ines", "Jonte", "Kasia", "Lupo",  "Mika", "Noor",  "Oleg",  "Pia"};
static constexpr int RiderCount = std::size(Riders);

GameServerDouble::GameServerDouble(int port) {
    // Key and rides have to be there before Start, as requests may come from then on. The shipped
    // rides are names only, 1_MP to 10_MP and 1001_RP to 1010_RP; Choose reads the rest when it
    // first needs it.
    _key = json::parse(Resources::Text("GameServer")).at("Key");
    for (int number : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}) {
        _shipped.push_back({ToText(number) + "_MP"});
        _shipped.push_back({ToText(number + 1000) + "_RP"});
    }
    auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        Answer(request, response);
    };
    _server.Post("/kva/.*", answer).Get("/kva/.*", answer);
    _address = _server.Start(port) + "/kva/";
    setenv("DIRTWING_SERVER", _address.c_str(), 1);
}

GameServerDouble::~GameServerDouble() {
    // Lets go of answers that still wait out their delay, so that Stop need not sit through it.
    Milliseconds = 0;
    _server.Stop();
    unsetenv("DIRTWING_SERVER");
}

void GameServerDouble::Say(const std::string& body, const std::string& action) {
    std::lock_guard lock(_lock);
    _said[action] = body;
}

std::vector<GameServerDouble::Request> GameServerDouble::Requests() {
    std::lock_guard lock(_lock);
    return _requests;
}

std::vector<GameServerDouble::Request> GameServerDouble::Requests(const std::string& action) {
    std::vector<Request> requests = Requests();
    std::erase_if(requests, [&](const Request& request) { return request.Action != action; });
    return requests;
}

GameServerDouble::Player GameServerDouble::PlayerOf(const std::string& uid) {
    std::lock_guard lock(_lock);
    // An unknown uid gets an empty player here, who then stands in the leaderboard too.
    return _players[uid];
}

void GameServerDouble::Change(const std::string& uid, const Player& player) {
    std::lock_guard lock(_lock);
    // Replaces the whole record, so start from a copy that PlayerOf gave, or the other values are
    // lost.
    _players[uid] = player;
}

std::vector<GameServerDouble::Ride> GameServerDouble::Rides() {
    std::lock_guard lock(_lock);
    return _sent;
}

// --- Seasons ---

long long GameServerDouble::Now() const { return Time ? Time.load() : std::time(nullptr); }

long long GameServerDouble::SeasonEnd() const {
    constexpr long long day = 86400, week = 7 * day, aSunday = 3 * day;  // 1970 began on a Thursday
    // At 1000000 one whole week has passed since that Sunday, so the end is 2 * 604800 + 259200 =
    // 1468800. The very second of an end already belongs to the next week.
    return ((Now() - aSunday) / week + 1) * week + aSunday;
}

void GameServerDouble::BeginSeason() {
    // A different end, later or earlier, starts a new season: WeekCups and Points begin again,
    // Cups and AllPoints stay.
    if (std::exchange(_seasonEnd, SeasonEnd()) == SeasonEnd()) return;
    for (auto& [uid, player] : _players) player.WeekCups = player.Points = 0;
}

// --- Requests ---

// JSON and forms alike; of a name that comes again, the newest counts.
static std::map<std::string, std::string> FieldsOf(const httplib::Request& request) {
    std::map<std::string, std::string> fields;
    for (const auto& [name, value] : request.params) fields[name] = value;
    for (const auto& [name, part] : request.files) fields[name] = part.content;
    // A body that is no JSON throws nothing here and is simply no object. Values that are not text
    // become it, so a true turns into the "true" that CountRace compares with.
    json body = json::parse(request.body, nullptr, false);
    if (body.is_object())
        for (const auto& [name, value] : body.items())
            fields[name] = value.is_string() ? value.get<std::string>() : value.dump();
    return fields;
}

bool GameServerDouble::IsSigned(const Fields& fields) {
    auto get = [&](const char* name) { return fields.contains(name) ? fields.at(name) : std::string(); };
    std::string account = get("FBID");
    // Looked up with find, so that a request with a wrong signature leaves no player behind.
    // Without an account, sent or known, a 0 is signed in its place.
    auto player = _players.find(get("UID"));
    if (account.empty() && player != _players.end()) account = player->second.Account;
    return get("MarkIV") == Sha1Hex(get("Mark") + get("UID") + (account.empty() ? "0" : account) + _key);
}

void GameServerDouble::Answer(const httplib::Request& request, httplib::Response& response) {
    using std::chrono::milliseconds, std::chrono::steady_clock;
    // Short naps instead of one long sleep, because the destructor may set the delay to 0
    // meanwhile. The lock is taken only afterwards, so a slow answer does not hold up the test.
    for (auto asked = steady_clock::now(); steady_clock::now() - asked < milliseconds(Milliseconds);)
        std::this_thread::sleep_for(milliseconds(1));
    std::lock_guard lock(_lock);
    // The path loses its "/kva/", so /kva/rides/1_MP is noted as rides/1_MP. Each Mark is kept,
    // though FieldsOf lets only one count.
    Request noted{request.path.substr(5), request.body, request.get_header_value("Content-Type"), {}};
    for (std::size_t i = 0; i < request.get_param_value_count("Mark"); ++i)
        noted.Marks.push_back(request.get_param_value("Mark", i));
    _requests.push_back(noted);

    // A copy, so that a 403 or 404 from Reply holds for this answer alone. With another status
    // than 200, Reply is not asked and nothing is counted.
    int status = Status;
    std::string said = !_said[noted.Action].empty() ? _said[noted.Action] : _said[""];
    if (status == 200 && said.empty()) said = Reply(noted.Action, request, status);
    response.status = status;
    response.set_content(said, "application/json");
}

std::string GameServerDouble::Reply(const std::string& action, const httplib::Request& request, int& status) {
    if (action == "country") return R"({"country":"DE"})";
    if (action.starts_with("rides/")) {
        // Rides are given out without a signature. A name that nobody has goes on to the check
        // below.
        std::string name = action.substr(6);
        for (const Ride& ride : _sent)
            if (ride.Name == name) return ride.Bytes;
        for (const Ride& ride : _shipped)
            if (ride.Name == name) return Files::Read(Resources::StreamingPath(name + ".bytes")).value_or("");
    }
    Fields fields = FieldsOf(request);
    if (!IsSigned(fields)) {
        status = fields.contains("Mark") ? 403 : 404;
        return "";
    }
    BeginSeason();
    std::string uid = fields["UID"];
    Player& player = _players[uid];
    if (fields.contains("FBID")) player.Account = fields["FBID"];
    bool isNamed = !player.Name.empty() && player.Name != "Rider";  // as the game calls those without a name
    // A name is taken from each request until there is a real one; after that only name_change
    // replaces it.
    if (!isNamed || action == "name_change") player.Name = fields["name"];

    if (action == "server_time") return json{{"ServerTime", Now()}}.dump();
    if (action == "get_weekly_time") return json{{"weekly_time", SeasonEnd()}}.dump();
    if (action == "sync_player" || action == "name_change") return "{}";
    // rankScore holds the points of this season, and rankScore_last_week those that outlast the
    // seasons.
    if (action == "get_user_info")
        return json{{"PlayerID", "P-" + uid.substr(0, 8)},
                    {"cups", player.Cups},
                    {"cups_weekly", player.WeekCups},
                    {"rankScore", player.Points},
                    {"rankScore_last_week", player.AllPoints},
                    {"name", player.Name},
                    {"ServerTime", Now()}}
            .dump();
    if (action == "get_league_game") return Offer(player, uid, false);
    if (action == "get_league_game_ranked") return Offer(player, uid, true);
    if (action == "cups_update") return CountRace(player, fields, false);
    if (action == "cups_update_ranked") return CountRace(player, fields, true);
    if (action == "post_a_game" || action == "post_a_game_ranked") {
        Keep(request, fields, uid, action == "post_a_game_ranked");
        return "{}";
    }
    if (action == "post_invites") {
        for (const auto& [name, id] : fields) player.Invited += name.starts_with("IDs[");
        return "{}";
    }
    if (action == "get_invite_bonus") {
        // With 3 invited and none paid the first answer is 0 received and 3 new, the next one 3
        // and 0.
        int paid = std::exchange(player.Paid, player.Invited);
        return json{{"bonus_received", paid}, {"bonus_new", player.Invited - paid}}.dump();
    }
    if (action.starts_with("get_leaderboard") || action.starts_with("get_integral"))
        return Leaderboard(player, action, fields["Type"]);
    status = 404;
    return "";
}

// --- Races ---

void GameServerDouble::Keep(const httplib::Request& request, const Fields& fields, const std::string& uid,
                            bool isRanked) {
    if (!request.has_file("RideFile")) return;
    // The ending makes the track equal to the name of a shipped ride, which Choose compares it
    // with. Bike and time are not filled in here.
    _sent.push_back({fields.at("RideFileName"), request.get_file_value("RideFile").content, uid,
                     fields.at("Track") + (isRanked ? "_RP" : "_MP")});
}

// How hard a ranked track is, from 1 to 4.
static int Hardness(const std::string& track) {
    int number = std::atoi(track.c_str());
    // atoi stops at the underscore: 1004_RP gives 1004 and so 2. The first and the last of the
    // ranked tracks are the hardest.
    return number <= 1001 || number >= 1010 ? 4 : number <= 1003 ? 1 : number <= 1006 ? 2 : 3;
}

// One track after the other; the newest ride of another player goes before the one that ships with the game.
const GameServerDouble::Ride& GameServerDouble::Choose(Player& player, const std::string& uid,
                                                       bool isRanked) {
    std::vector<Ride*> fitting;
    // With 0 points only hardness 1 is allowed, that is 1002 and 1003; at 600 points 2 is added,
    // and from 1800 on everything fits. The list must not be empty, as the remainder below divides
    // by its size.
    int hardest = isRanked ? player.Points / 600 + 1 : 4;
    for (Ride& ride : _shipped)
        if (ride.Name.ends_with(isRanked ? "_RP" : "_MP") && (!isRanked || Hardness(ride.Name) <= hardest))
            fitting.push_back(&ride);
    Ride* chosen = fitting[static_cast<std::size_t>(player.Races++) % fitting.size()];
    std::string track = chosen->Name;
    for (Ride& ride : _sent)
        if (ride.Track == track && ride.Rider != uid) chosen = &ride;
    // Read once and kept in the ride. The first byte stands before the packed data and is left
    // out.
    if (chosen->BikeID == 0) {
        std::string bytes =
            chosen->Bytes.empty() ? *Files::Read(Resources::StreamingPath(track + ".bytes")) : chosen->Bytes;
        json ride = json::parse(Gunzip(std::string_view(bytes).substr(1)).value());
        chosen->BikeID = ride["BikeID"];
        chosen->Time = ride["AdjustedTime"];
        chosen->Track = track;
    }
    return *chosen;
}

std::string GameServerDouble::Offer(Player& player, const std::string& uid, bool isRanked) {
    const Ride& ride = Choose(player, uid, isRanked);
    int id = static_cast<int>(_matches.size()) + 1;
    // Worked out from the number, so runs repeat: match 1 brings 17 or costs 13, match 2 brings 24
    // or costs 16. A ranked win counts three times, 51 for match 1.
    Match& match = _matches[id] = {10 + id * 7 % 21, 10 + id * 3 % 11, false};
    if (isRanked) match = {match.Win * 3, match.Lose, false};
    std::string name = ride.Rider.empty() ? Riders[id % RiderCount] : _players[ride.Rider].Name;
    json challenge{{"bikeID", ride.BikeID}, {"ride", ride.Name},
                   {"time", ride.Time},     {"track", ride.Track.substr(0, ride.Track.find('_'))},
                   {"pk_id", id},           {"ride_url", _address + "rides/" + ride.Name}};
    challenge[isRanked ? "integral_win" : "track_cups_win"] = match.Win;
    challenge[isRanked ? "integral_lose" : "track_cups_lose"] = match.Lose;
    json opponent{{"id", "rider-" + ToText(id)},
                  {"name", name},
                  {"picture", ""},
                  {"cups", (isRanked ? player.Points : player.Cups) + id * 13 % 50},
                  {"challenge", challenge}};
    return json{{"friends", json::array({opponent})}}.dump();
}

std::string GameServerDouble::CountRace(Player& player, const Fields& fields, bool isRanked) {
    auto match = _matches.find(std::atoi(fields.at("pk_id").c_str()));
    // The first report closes the match, so a repeated one fails like an unknown number and counts
    // nothing.
    if (match == _matches.end() || std::exchange(match->second.IsOver, true)) return R"({"status":"FAIL"})";
    int change = fields.at("isWin") == "true" ? match->second.Win : -match->second.Lose;
    // Each total stops at 0 by itself: a loss of 13 turns 40 cups into 27, and 5 weekly cups into
    // 0.
    auto count = [&](int& points) { points = std::max(points + change, 0); };
    if (isRanked) {
        count(player.Points);
        count(player.AllPoints);
        return json{{"status", "OK"}, {"integral", player.Points}}.dump();
    }
    count(player.Cups);
    count(player.WeekCups);
    return json{{"status", "OK"}, {"cups", player.Cups}, {"cups_weekly", player.WeekCups}}.dump();
}

std::string GameServerDouble::Leaderboard(const Player& player, const std::string& action,
                                          const std::string& type) {
    bool isWeekly = action.ends_with("_weekly"), isCups = action.starts_with("get_leaderboard");
    auto pointsOf = [&](const Player& one) {
        return isCups ? (isWeekly ? one.WeekCups : one.Cups) : (isWeekly ? one.Points : one.AllPoints);
    };
    json rows = json::array();
    // The player is known by address, so `player` must be the entry in _players and not a copy.
    for (const auto& [uid, one] : _players)
        rows.push_back({{"me", &one == &player ? 1 : 0},
                        {"name", one.Name},
                        {"cups", pointsOf(one)},
                        {"picture", ""},
                        {"fbid", one.Account}});
    int strangers = type == "local" ? 5 : RiderCount * 4;
    for (int i = 0; i < strangers; ++i)
        rows.push_back({{"me", 0},
                        {"name", Riders[i % RiderCount]},
                        {"cups", (i + 1) * (isWeekly ? 9 : 31)},
                        {"picture", ""},
                        {"fbid", "rider-" + ToText(i)}});
    // Stable, so with equal cups the players stay before the strangers, who were added after them.
    std::stable_sort(rows.begin(), rows.end(),
                     [](const json& a, const json& b) { return a["cups"] > b["cups"]; });
    int rank = 0;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]["rank"] = i + 1;
        if (rows[i]["me"] == 1) rank = static_cast<int>(i) + 1;
    }
    // count_down is the moment the season ends, not the seconds left.
    return json{{"self_rank", rank}, {"count_down", SeasonEnd()}, {"friends", rows}}.dump();
}
