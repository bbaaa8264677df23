/*
 * Checks what is reported about play, in two ways. Most tests put a ScriptedLibrary in place of
 * the real one, set up a Race and query the events kept in memory; two others let EventLibrary
 * write events.log and read it back as one JSON object per line. The scripted library has to be
 * declared before the Race, or it would miss what is reported while the game starts. The tests of
 * login time and of outside services need no race and move a clock or stand in for Java classes
 * instead.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "ads/SDKManager.h"
#include "analytics/EventLibrary.h"
#include "analytics/NODRAAnalyticsManager.h"
#include "analytics/TAManager.h"
#include "bike/BikeStateData.h"
#include "bike/GameReplay.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/BoostManager.h"
#include "race/Timer.h"
#include "support/Race.h"
#include "ui/UIManager.h"

namespace {

// Writes down what is reported, each event with all its properties.
class ScriptedLibrary : public EventLibrary {
public:
    // Registers itself for as long as it lives; the destructor takes the registration back, so no
    // pointer to a dead object stays behind. Declared before a Race, it is also destroyed after it
    // and still hears what is reported at the end.
    ScriptedLibrary() { Use(this); }
    ~ScriptedLibrary() override { Use(nullptr); }

    void Track(const std::string& eventName, const PropertySet& properties) override {
        // Events keeps the properties as the caller gave them, All the same event after Complete
        // has added the general ones. Tests of an event's own keys therefore use Events, those of
        // gem or installtime use All.
        Events.emplace_back(eventName, properties);
        All.emplace_back(Complete(properties));
    }
    // Both ways of setting end up in the one Player set, so this class can't show whether a value
    // was meant to be set once or each time.
    void UserSet(const PropertySet& properties) override { Player.Merge(properties); }
    void UserSetOnce(const PropertySet& properties) override { Player.Merge(properties); }

    PropertySet Last(const std::string& eventName) const {
        // Searches from the newest event back, so a test can report the same event again and look
        // at the latest. If there is none, the failure is recorded but the test runs on with an
        // empty set.
        for (auto event = Events.rbegin(); event != Events.rend(); ++event)
            if (event->first == eventName) return event->second;
        ADD_FAILURE() << "nothing was reported as " << eventName;
        return {};
    }
    int Count(const std::string& eventName) const {
        return static_cast<int>(
            std::ranges::count(Events, eventName, [](const auto& event) { return event.first; }));
    }

    std::vector<std::pair<std::string, PropertySet>> Events;
    std::vector<PropertySet> All;
    PropertySet Player;
};

// Puts a space after each key, the last one too, which is why the expected strings end in one. The
// keys come in the set's own order, so a changed order fails just as a missing key does.
std::string Keys(const PropertySet& properties) {
    std::string keys;
    for (const auto& property : properties) keys += property.first + " ";
    return keys;
}

template <class T>
T Value(const PropertySet& properties, const std::string& key) {
    const PropertyValue* value = properties.Find(key);
    // The kind must match exactly, with no conversion: asking for an int where a float is stored
    // is a failure. The test then goes on with T's default value, so a second failure may follow
    // from the first.
    if (value && std::holds_alternative<T>(*value)) return std::get<T>(*value);
    ADD_FAILURE() << key << (value ? " is of another kind" : " is missing");
    return {};
}

}  // namespace

TEST(Reports, TellOfARaceOnce) {
    ScriptedLibrary library;
    Race race;
    EXPECT_EQ(library.Count("active"), 1);
    race.Ride(0.5f);
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(race.Game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }));
    // A second report arriving during this wait would make the count 2.
    race.Game.Wait(0.2f);

    EXPECT_EQ(library.Count("stage"), 1);
    PropertySet stage = library.Last("stage");
    EXPECT_EQ(Keys(stage),
              "stage_id stage_1st_try stage_1st_pass stage_1st_day stage_7th_day stage_result stage_rate "
              "stage_time stage_retry stage_crash stage_bike stage_coin stage_prop_revive "
              "stage_prop_shield stage_prop_nitro stage_prop_1st_single ");
    EXPECT_EQ(Value<std::string>(stage, "stage_id"), GameManager::LevelRecord->ButtonID());
    EXPECT_EQ(Value<int>(stage, "stage_result"), TALevelEvents::Success);
    EXPECT_EQ(Value<int>(stage, "stage_rate"), GameManager::playerState->starsEarned);
    EXPECT_TRUE(Value<bool>(stage, "stage_1st_pass"));
    EXPECT_TRUE(Value<bool>(stage, "stage_1st_day"));
    EXPECT_EQ(Value<int>(library.Player, "star"), DataManager::Stars());

    // Reports the same level again without riding it: true makes the result Exited, and as the
    // race above was passed, this can't be a first pass any more.
    SDKManager::Instance().taManager.levelEvents.TrackStage(true);
    stage = library.Last("stage");
    EXPECT_EQ(Value<int>(stage, "stage_result"), TALevelEvents::Exited);
    EXPECT_FALSE(Value<bool>(stage, "stage_1st_pass")) << "it was passed before";
    EXPECT_EQ(Value<int>(library.All.back(), "gem"), DataManager::Coins()) << "every event tells what he has";
    EXPECT_TRUE(library.All.back().Find("installtime"));
}

TEST(Reports, TellHowLongSomebodyTriedWhoGaveUp) {
    ScriptedLibrary library;
    Race race;
    race.Ride(2);
    race.Game.Tap("Game/PauseButton");
    race.Game.Tap("Pause/Home");
    PropertySet stage = library.Last("stage");
    EXPECT_EQ(Value<int>(stage, "stage_result"), TALevelEvents::Exited);
    // The time is that of the ride, 2, and the taps through the pause menu may add no more than
    // 0.2 to it.
    EXPECT_NEAR(Value<float>(stage, "stage_time"), 2, 0.2f);
}

// The player needs 41.00 seconds, and his opponent as the table says.
TEST(Reports, KnowWhoWonARaceAgainstOthers) {
    ScriptedLibrary library;
    Race race;
    race.Ride(0.3f);
    auto& reports = SDKManager::Instance().taManager;
    MultiplayerManager::CurrentOpponent = std::make_shared<MPOpponent>();
    MultiplayerManager::CurrentOpponent->CupsTrackWin = 20;
    MultiplayerManager::CurrentOpponent->CupsTrackLose = 7;
    MultiplayerManager::EnemyReplayData = std::make_shared<ReplayData>();
    // Rounded to hundredths so that the offsets in the table start from a round value. If it were
    // 0.30, the opponent's 0.301 would be the same hundredth, while 0.32 and 0.28 would not.
    double own = std::round(GameManager::timer->PlayerTimeElapsed() * 100) / 100;
    struct Case {
        const char* what;
        bool finished;
        double opponentTime;
        int result, trophy, trophies;
    };
    // The last column is a running total, so the order of the rows matters: a win adds 20 and
    // anything else 7, giving 20, 27, 34, 54 and 61. An equal time counts as lost. An opponent's
    // time of -1 means he never arrived, which wins the race only for a player who did finish.
    for (const Case& test : std::initializer_list<Case>{
             {"faster", true, own + 0.02, 1, 1, 20},
             {"equal to the hundredth", true, own + 0.001, 2, 2, 27},
             {"slower", true, own - 0.02, 2, 2, 34},
             {"he never arrived", true, -1, 1, 1, 54},
             {"nobody arrived", false, -1, 2, 2, 61},
         }) {
        SCOPED_TRACE(test.what);
        // Nothing is ridden between the rows; the same race is reported again with another finish
        // and another opponent's time.
        GameManager::playerState->finished = test.finished;
        MultiplayerManager::EnemyReplayData->AdjustedTime = test.opponentTime;
        reports.multiplayerEvents.TrackMultiplayerRace(false);
        PropertySet report = library.Last("race");
        EXPECT_EQ(Value<int>(report, "race_result"), test.result);
        EXPECT_EQ(Value<int>(report, "race_trophy"), test.trophy);
        EXPECT_EQ(Value<int>(report, "race_trophy_num"), test.trophies);
    }
    // Reported with true, the result is 3, neither the 1 nor the 2 of the rows above.
    reports.rankModelEvents.TrackRankRace(true);
    PropertySet rank = library.Last("rank");
    EXPECT_EQ(Keys(rank),
              "rank_id rank_point rank_1st_try rank_1s_twin rank_1st_day rank_7th_day rank_result rank_time "
              "rank_bike rank_retry rank_crash rank_coin rank_prop_revive rank_prop_shield rank_prop_nitro "
              "rank_prop_1st_multi rank_trophy rank_trophy_num ");
    EXPECT_EQ(Value<int>(rank, "rank_result"), 3);
}

TEST(Reports, RememberWhichPartsHaveBeenUsed) {
    Race race;
    TAItemEvents& items = TAManager::Instance().ItemEvents;
    // The last argument decides under which bike a part is remembered. Part 3, used with false, is
    // found under bike 5; part 2, used with true, is found under bike 0 and still counts as unused
    // on bike 5.
    items.TrackItemUseEvent(5, 3, 1, false);
    items.TrackItemUseEvent(5, 2, 1, true);
    JsonNode section;
    // ListKeys serves both directions, and the RecordKeys it is given decides whether it writes or
    // reads. The object named next is never told of the two uses itself; they reach it through the
    // section.
    RecordKeys writing = RecordKeys::Writing(section);
    items.ListKeys(writing);
    TAItemEvents next;
    next.Initialize();
    RecordKeys reading = RecordKeys::Reading(section);
    next.ListKeys(reading);
    EXPECT_FALSE(next.IsPartFirstTimeUse(5, 3));
    EXPECT_FALSE(next.IsPartFirstTimeUse(0, 2));
    EXPECT_TRUE(next.IsPartFirstTimeUse(5, 2));
    EXPECT_TRUE(next.IsPartFirstTimeUse(99, 3));
    next.SetPartUsedForFirstTime(99, 3);  // no such bike: nothing happens
}

TEST(Logins, CountTheTimeAtPlay) {
    long long now = 1'709'622'489;
    // The device clock reads now afresh at each call, so adding to now is how time passes in this
    // test.
    DateTime::SetDeviceClock([&] { return DateTime::FromUnix(now); });
    TALoginEvents logins;
    logins.SetupLogin();
    constexpr int clockIsAhead = 5000;
    // Server time arrives after the login and lies 5000 seconds behind the device. Taking one
    // moment from each clock would put the total off by that much, so the difference must not show
    // up in it.
    ServerTime::Update(DateTime::FromUnix(now - clockIsAhead));
    now += 60;
    logins.CheckActiveTime(false);
    ServerTime::Invalidate();
    now += 3600;  // away
    // With true, the time since the last check is not counted and counting starts anew. The hour
    // away drops out, and the total is 60 + 60 = 120.
    logins.CheckActiveTime(true);
    ServerTime::Update(DateTime::FromUnix(now - clockIsAhead));
    now += 60;
    logins.CheckActiveTime(false);
    EXPECT_EQ(logins.GetTotalActiveTime(), 120);
}

TEST(Reports, NumberPartsAndPrices) {
    ScriptedLibrary library;
    Race race;
    auto& reports = SDKManager::Instance().taManager;
    // The two calls differ only in the last argument, and that alone moves the id from 4011 to
    // 4003.
    reports.useItemEvents.TrackBikeItemUseEvent(2, 2, 1, TAUseItemEvents::UpgradeBike, false);
    EXPECT_EQ(Value<int>(library.Last("consume"), "consume_id"), 4011);
    reports.useItemEvents.TrackBikeItemUseEvent(2, 2, 1, TAUseItemEvents::UpgradeBike, true);
    EXPECT_EQ(Value<int>(library.Last("consume"), "consume_id"), 4003);
    // 23 * 3600 + 59 * 60 + 59 = 86399, the last second of the first day, so neither the date nor
    // the 24-hour clock may roll over yet.
    EXPECT_EQ(SDKManager::ConversionTimeStamp(86'399), "1970/01/01 23:59:59");
}

// --- The file, as whoever runs the game reads it ---

namespace {

// What an event tells, each with its kind: i number, f fraction, b yes or no, t text.
const std::map<std::string, std::string> catalogue = {
    {"install", ""},
    {"active", "installtime:t"},
    {"consume", "consume_id:i consume_num:i consume_reason:i consume_bike:i"},
    {"stage",
     "stage_id:t stage_1st_try:b stage_1st_pass:b stage_1st_day:b stage_7th_day:b stage_result:i "
     "stage_rate:i stage_time:f stage_retry:i stage_crash:i stage_bike:i stage_coin:i stage_prop_revive:i "
     "stage_prop_shield:i stage_prop_nitro:i stage_prop_1st_single:b"},
    {"earn", "earn_id:i earn_reason:i earn_num:i"},
    {"earnitem", "earnitem_id:i earnitem_num:i earnitem_reason:i itembalance:i"},
    {"ad",
     "ad_type:i ad_net:i ad_click:b ad_result:b ad_reward_first:b ad_inter_first:b ad_location_re:i "
     "ad_location_in:i"},
};
// What every event tells from the start-up's "active" on.
constexpr const char* always = "lastopen:t gem:i bike:i userlevel:i star:i userlevel_h:i star_h:i ";

// As a set, the words can be compared whatever their order. The space at the end of a text can
// leave an empty word, which no reported property would ever match, so it is taken out.
std::set<std::string> Words(const std::string& text) {
    std::vector<std::string> words = Split(text, " ");
    std::set<std::string> set(words.begin(), words.end());
    set.erase("");
    return set;
}

// The kind follows from how the number is written: 2 is read as an integer and 2.0 as a fraction,
// so a fraction that happens to be whole must still be logged with its decimal point. Null, lists
// and objects become ":?", which no entry in the catalogue has.
std::string KindOf(const nlohmann::json& value) {
    return value.is_boolean()          ? ":b"
           : value.is_string()         ? ":t"
           : value.is_number_integer() ? ":i"
           : value.is_number_float()   ? ":f"
                                       : ":?";
}

}  // namespace

TEST(Reports, OfAWholeRaceFollowTheCatalogue) {
    Race race;
    race.Game.Ads.Loads = AdsDouble::Answer::Comes;
    race.Game.Ads.Say(AdKind::Rewarded, {AdNews::FailedToLoad});
    LevelLineupManager::data().GetLevelFromButtonID("4")->Unlock();  // from then on coins can be doubled
    // The booster has to be activated before the ride, as its "consume" is expected ahead of
    // "stage" in the log.
    BoostManager::AddBoost(BoostManager::BoostType::Nitro, 1, true);
    BoostManager::ActivateBoost(BoostManager::BoostType::Nitro);
    race.Ride(2);
    // Set after the ride, so whatever was picked up on the way makes no difference.
    PickupManager::CoinsCollected = 12;
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(race.Game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }));
    // The button may appear later than the screen it belongs to, so it gets a wait of its own
    // before it is tapped.
    ASSERT_TRUE(race.Game.Until([] { return bool(Scene::Find("PostGame/Double")); }, 10));
    race.Game.Wait(1);
    race.Game.Tap("PostGame/Double");
    race.Game.Wait(1);
    race.Game.Tap("PostGame/Buttons/Home");
    ASSERT_TRUE(race.Game.Until([] { return UIManager::IsScreenActive(GameScreenType::Levels); }, 10));

    std::string order;
    // A missing log reads as an empty text and gives no lines; the comparison of the order at the
    // end then fails instead of passing unnoticed.
    for (const std::string& line : Split(Files::Read(Files::Folder() + "/events.log").value_or(""), "\n")) {
        if (line.empty()) continue;
        nlohmann::json event = nlohmann::json::parse(line);
        std::string name = event["event"], reason;
        SCOPED_TRACE(line);
        ASSERT_TRUE(catalogue.contains(name));
        std::set<std::string> told;
        for (const auto& [key, value] : event["properties"].items()) {
            told.insert(key + KindOf(value));
            // Joins the reason to the name, so an "earn" with reason 13 stands in the order as
            // "earn-13" and the three payments can be told apart.
            if (key == "earn_reason") reason = "-" + value.dump();
        }
        // What is expected grows with the event: "install" has nothing, "active" only installtime,
        // and the others their own words plus installtime and the seven of always. For "earn" that
        // makes 3 + 1 + 7 = 11. The sets must be equal, so an extra property fails as well as a
        // missing one.
        std::set<std::string> expected = Words(catalogue.at(name));
        if (name != "install") expected.insert("installtime:t");
        if (name != "install" && name != "active") expected.merge(Words(always));
        EXPECT_EQ(told, expected);
        order += name + reason + " ";
    }
    EXPECT_EQ(order, "install active consume stage earn-13 ad earn-9 earn-5 ")
        << "a booster, the result, coins for a video, and those of the race";
}

TEST(Reports, AreLinesOfJson) {
    Files::SetFolder(testing::TempDir() + "reports-lines-" + std::to_string(getpid()));
    Files::DeleteFolder(Files::Folder());
    Files::MakeFolder(Files::Folder());
    EventLibrary library;
    // Three layers, the nearer one winning: a is only in the fixed ones and stays 1, b is 2 from
    // the dynamic ones, and c is 3 from the event itself. The time must come out as 1.52, though
    // the float widened to a double would print as 1.5199999 and more digits.
    library.SetSuperProperties({{"a", 1}, {"b", 1}, {"c", 1}});
    library.SetDynamicSuperProperties([] { return PropertySet{{"b", 2}, {"c", 2}}; });
    library.Track("test", {{"c", 3}, {"time", 1.52f}, {"name", std::string("say \"hi\"")}});
    std::string line = Files::Read(Files::Folder() + "/events.log").value_or("");
    EXPECT_NE(line.find(R"("properties":{"a":1,"b":2,"c":3,"time":1.52,"name":"say \"hi\""}})"),
              std::string::npos)
        << line;
    EXPECT_NE(library.DistinctId(), Device::UniqueId()) << "by that one he logs in";
    // The first value stays 1 and the second call is ignored, so adding 4 gives 5; had the 2 been
    // taken, it would be 6.
    library.UserSetOnce({{"first", 1}});
    library.UserSetOnce({{"first", 2}});
    library.UserAdd({{"first", 4}});
    EXPECT_NE(Files::Read(Files::Folder() + "/player.json").value_or("").find("5"), std::string::npos);
    Files::DeleteFolder(Files::Folder());
}

TEST(OutsideServices, AreStartedInOrderIfTheyAreThere) {
    std::string calls;
    // Makes a handler that writes down its name and only the first argument, which is why the
    // height given to "jump" doesn't appear in the expected text.
    auto note = [&](const char* name) {
        return [&calls, name](const JavaClass::Arguments& arguments) {
            calls += std::string(name) + (arguments.empty() ? "" : "(" + arguments.front() + ")") + " ";
            return std::string();
        };
    };
    // None of the Java classes exist yet, so these two calls must pass quietly. They also must not
    // count as done: the second Initialize below has to go through all the steps.
    NODRAAnalyticsManager::Initialize();
    NODRAAnalyticsManager::trackEvent("nobody", {});
    // Answers with the key it was asked for, in angle brackets, so the expected text shows which
    // setting goes into which call.
    JavaClass settings(
        "com.nodra.base.util.MainCfgUtils",
        {{"getStringObject", [](const auto& arguments) { return "<" + arguments.at(0) + ">"; }}});
    JavaClass attribution("com.nodra.analytics.Attribution", {{"setDevKey", note("key")},
                                                              {"init", note("init")},
                                                              {"setAppId", note("app")},
                                                              {"trackRichEvent", note("event")}});
    NODRAAnalyticsManager::Initialize();
    NODRAAnalyticsManager::track();
    NODRAAnalyticsManager::trackEvent("jump", {{"height", "3"}});
    NODRAAnalyticsManager::stopTrack();  // it can't: a line in the log, and on
    // Holds the order of the start: key, init, then app. Neither track nor stopTrack may leave a
    // trace here.
    EXPECT_EQ(calls, "key(<AF_DEVENV>) init(<AF_DEVENV>) app(<AF_APPID>) event(jump) ");
}
