// The way from home to ranked races and the leaderboards, against a server of our own.

#include <gtest/gtest.h>

#include <set>

#include "core/ServerTime.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "online/MultiplayerManager.h"
#include "online/RankItemManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/RequestError.h"
#include "screens/home/FooterButtons.h"
#include "screens/online/MultiplayerLeaderboardsBehaviour.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

namespace {

// Each test begins on the home screen of a player who may enter ranked races. Server and game come
// from OnlineGame; points, stars and season are static, so a test that changes them must think of
// what it leaves for its own later steps.
class Lobby : public testing::Test, protected OnlineGame {
protected:
    void SetUp() override {
        // The season's end comes from the server. Without it the season tests would compare with
        // an empty date, so nothing goes on before it has arrived.
        ASSERT_TRUE(Until([] { return ServerTime::ServerSundayTime != DateTime(); }));
        Game.Wait(2.2f);
        DataManager::RaceCount = 1;
        DataManager::SetStars(20);
        DataManager::RankModeSeen = true;
        // Leaves home and comes back, so that its footer is shown anew with the race, the stars
        // and the flag set above.
        Show(GameScreenType::Settings);
        Show(GameScreenType::Levels);
    }

    void Show(GameScreenType screen) {
        UIManager::SwitchScreen(screen);
        Game.Wait(1);
    }
    void Press(Key key) {
        // Down and up need frames between them, or the game might not see the key change at all.
        for (bool isDown : {true, false}) {
            Input::Simulate(key, isDown);
            Game.Wait(0.2f);
        }
    }
    // Sets the points directly and then unlocks what they reach; setting Integral alone would
    // leave the chests as they were.
    void Earn(int points) {
        RankManager::Integral = points;
        RankRewardManager::UnlockReached();
    }
    static std::string Text(const std::string& path) {
        Ref<SceneObject> object = Scene::Find(path);
        // A missing object gives a text instead of a crash, so a test can also expect "(hidden)".
        return object ? object->Get<Label>()->Text() : "(hidden)";
    }
    // The row of the list that shows this text; none if it is out of sight.
    static std::string Row(const std::string& list, const std::string& label, const std::string& text) {
        Ref<SceneObject> content = Scene::Find(list + "/Content");
        for (int i = 0; content && i < content->ChildCount(); ++i) {
            // Cells are renamed by their position to give each a path of its own. Such a path
            // names the cell and not its content: once the list is refilled the same path may show
            // another row, so look it up again then.
            content->Child(i).SetName("Row" + std::to_string(i));
            std::string path = list + "/Content/Row" + std::to_string(i);
            // A part of the text is enough and the first match wins: "2" would also find "12" if
            // that row came earlier.
            if (Text(path + "/" + label).find(text) != std::string::npos) return path;
        }
        return "";
    }
    static std::string Rank(const std::string& name) { return Row("RankReward/Panel/List", "Level", name); }
    bool IsListed(const std::string& name, const std::string& points) {
        // The list arrives from the server and may still be replaced, so the row is searched
        // afresh on every try instead of keeping its path.
        return Until([&] {
            std::string row = Row("Leaderboard/Body/Panel/List", "Panel/Name", name);
            return !row.empty() && Text(row + "/Panel/Points") == points;
        });
    }
};

}  // namespace

// The server may have failed when the game began.
TEST_F(Lobby, APressTriesToLogInAgain) {
    // Puts the game back to where a failed log-in leaves it; the two switches of screen then let
    // the footer show its lock.
    MultiplayerManager::LoggedIn = MultiplayerManager::CanPlay = false;
    Show(GameScreenType::Settings);
    Show(GameScreenType::Levels);
    Game.Tap("Levels/Footer/Ranked");
    Game.Wait(0.3f);
    Game.Picture("locked");
    EXPECT_EQ(Text("Levels/Footer/Ranked/Bubble/Text"), "Go online to race other riders");
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels");
    // Nothing is pressed again here: the press that showed the bubble must also have begun the
    // log-in that removes the lock.
    EXPECT_TRUE(Until([] { return !Scene::Find("Levels/Footer/Ranked/Lock"); }, 5));
    MultiplayerManager::LoggedIn = false;
    // The second way to recover: the footer's own check logs in without a press.
    Scene::FindComponent<FooterBehaviour>()->CheckIfOnline();
    EXPECT_TRUE(Until([] { return MultiplayerManager::LoggedIn; }, 5));
    Game.Tap("Levels/Footer/Ranked");
    EXPECT_EQ(UIManager::CurrentScreen(), "RankReward");
}

TEST(LobbyWithoutServer, APressFindsItAgain) {
    // Stands before the game so that it already fails at the first request, and outlives the game
    // at the end. The fixture is of no use here, as its SetUp waits for an answer that wouldn't
    // come.
    GameServerDouble server;
    server.Status = 503;
    Journey game("lobby-offline");
    game.Start();
    game.Wait(2.2f);
    DataManager::RaceCount = 1;
    DataManager::SetStars(20);
    for (auto screen : {GameScreenType::Settings, GameScreenType::Levels}) {
        UIManager::SwitchScreen(screen);
        game.Wait(1);
    }
    game.Tap("Levels/Footer/Leaderboard");
    game.Picture("leaderboard");
    ASSERT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupGenericError));
    game.Tap("PopupGenericError/ErrorPanel/CloseButton");
    server.Status = 200;
    game.Tap("Levels/Footer/Leaderboard");
    EXPECT_TRUE(game.Until([] {
        // The answer comes in real time while the game's frames may run faster, so every try
        // leaves the server a moment.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return MultiplayerManager::LoggedIn;
    }));
}

TEST_F(Lobby, EachChestIsOpenedOnce) {
    Earn(310);
    Show(GameScreenType::Settings);
    Show(GameScreenType::Levels);
    EXPECT_EQ(Text("Levels/Footer/Ranked/Open/Note"), "Bronze");
    Game.Tap("Levels/Footer/Ranked");
    Game.Wait(0.6f);
    Game.Picture("bronze");
    EXPECT_EQ(Text("RankReward/Stage/Level"), "Bronze");
    EXPECT_EQ(Text("RankReward/Season/Dates/Text"), "3.3-3.10");
    // Just days and hours are compared, as the rest of the text runs on while the test waits. With
    // 4 days and 16 hours left, the season is in its third day.
    EXPECT_EQ(Text("RankReward/Season/Time/Text").substr(0, 6), "D-4 16");

    Game.Tap(Rank("Gold") + "/Hint");
    Game.Wait(0.3f);
    EXPECT_EQ(Text(Rank("Gold") + "/Awards/One/Amount"), "3");
    Game.Picture("what-is-in-it");

    // Taken before the chest is opened, to tell the moment of the prize from the moment of
    // collecting it.
    int coins = DataManager::Coins();
    std::string bronze = Rank("Bronze");
    Game.Tap(bronze + "/Ready/Open");
    Game.Wait(0.6f);
    Game.Picture("chest");
    Game.Wait(1.5f);
    Game.Picture("prize");
    EXPECT_EQ(Text("RankReward/Reward/Panel/Single/Amount"), "300");
    EXPECT_EQ(Text("RankReward/Coins/Text"), std::to_string(coins)) << "he hasn't collected it yet";
    Game.Tap("RankReward/Reward/Panel/Buttons/Collect");
    Game.Wait(0.8f);
    Game.Picture("collected");
    EXPECT_FALSE(Scene::Find("RankReward/Reward"));
    EXPECT_FALSE(Scene::Find(bronze + "/Ready"));
    EXPECT_TRUE(Scene::Find(bronze + "/Received"));
    Game.Wait(2.5f);
    // The purse is shown for the payment and goes away by itself afterwards.
    EXPECT_FALSE(Scene::Find("RankReward/Coins"));

    DataManager::LoadData();  // as the next start does
    // Reading the stored data again proves that the coins, the points and the opened chest were
    // saved, not merely changed in memory.
    EXPECT_EQ(DataManager::Coins(), coins + 300);
    EXPECT_EQ(RankManager::Integral, 310);
    EXPECT_FALSE(RankRewardManager::hasRewardNotGet());
    // With a name set, the race button leads straight to the garage; without one a popup would ask
    // for it and stand in the way of the Back button.
    MultiplayerManager::SetPlayerName("Ida");
    Game.Tap("RankReward/Race");
    Game.Wait(1);
    Game.Tap("Garage/Back");
    Game.Wait(1);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::RankReward) << "the garage leads back here";
    Game.Tap("RankReward/Back");
    Game.Wait(1);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
    EXPECT_FALSE(Scene::Find("RankReward"));
}

TEST_F(Lobby, ShowsPartsAndPairsOfPrizes) {
    Earn(650);
    Show(GameScreenType::RankReward);
    Game.Tap(Rank("Silver") + "/Ready/Open");
    Game.Wait(2);
    Game.Picture("parts");
    // Parts aren't collected like coins: their button leads to a list, and closing that list also
    // closes the prize.
    EXPECT_FALSE(Scene::Find("RankReward/Reward/Panel/Buttons/Collect"));
    Game.Tap("RankReward/Reward/Panel/Buttons/Parts");
    Game.Wait(1);
    Game.Picture("parts-listed");
    Game.Tap("WheelPartReward/Panel/Ok");
    Game.Wait(0.5f);
    EXPECT_FALSE(Scene::Find("RankReward/Reward")) << "they have been seen";

    Earn(1204);
    Show(GameScreenType::Levels);
    Show(GameScreenType::RankReward);
    Game.Picture("platinum");
    // A path that isn't empty means that the row is in sight, so the list must have moved to where
    // the ranks above the player can be seen.
    for (const char* rank : {"King", "Guru", "Master", "Diamond"}) EXPECT_NE(Rank(rank), "") << rank;
    Game.Tap(Rank("Platinum") + "/Ready/Open");
    Game.Wait(2);
    Game.Picture("pair");
    EXPECT_EQ(Text("RankReward/Reward/Panel/Prizes/First/Amount"), "600");
    EXPECT_EQ(Text("RankReward/Reward/Panel/Prizes/Second/Amount"), "3");
    EXPECT_FALSE(Scene::Find("RankReward/Reward/Panel/Single"));
    // Space presses what lies on top, here the prize. If the key also reached the screen below,
    // the player would leave it, which the check on the current screen would show.
    Press(Key::Space);
    EXPECT_FALSE(Scene::Find("RankReward/Reward"));
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::RankReward) << "keys are for what lies on top";

    RankRewardManager::PopupReward(4);
    Game.Wait(2);
    // The first Escape closes the prize and the second leaves the screen; one press must not do
    // both.
    Press(Key::Escape);
    EXPECT_FALSE(Scene::Find("RankReward/Reward"));
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::RankReward);
    Press(Key::Escape);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);

    Show(GameScreenType::RankReward);
    Game.Tap("RankReward/Race");
    Game.Wait(0.5f);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Garage);
    EXPECT_TRUE(Scene::Find("PopupNameInput")) << "nobody races without a name";
}

TEST_F(Lobby, NoChestIsOverlooked) {
    // Points climb past one rank after another without a chest being opened in between. All four
    // must still be ready at the end, not just the last.
    for (int points : {650, 910, 1204, 1510}) Earn(points);
    Show(GameScreenType::RankReward);
    for (const char* rank : {"Silver", "Gold", "Platinum", "Diamond"})
        EXPECT_TRUE(Scene::Find(Rank(rank) + "/Ready")) << rank;
}

// The list uses its cells again and again.
TEST_F(Lobby, ABubbleStaysWithItsChest) {
    Earn(310);
    Show(GameScreenType::RankReward);
    Game.Tap(Rank("Silver") + "/Hint");
    Game.Wait(0.3f);
    EXPECT_EQ(Scene::Find(Rank("Silver") + "/Awards")->LocalScale().x, 1);
    Scene::Find("RankReward/Panel/List")
        ->Get<RecyclingList>()
        ->RefillCellsWithStartIndexAndItemCount(0, RankItemManager::Count());
    Game.Wait(0.3f);
    Game.Picture("scrolled");
    for (const char* rank : {"King", "Guru", "Master", "Diamond"}) {
        Ref<SceneObject> bubble = Scene::Find(Rank(rank) + "/Awards");
        // A bubble counts as closed if it is hidden or has shrunk to nothing.
        EXPECT_TRUE(!bubble || bubble->LocalScale().x == 0) << rank;
    }
}

TEST_F(Lobby, DevelopersSeeTheNumbersAndBeginAnew) {
    Earn(310);
    RankManager::raceCount = 4;
    RankManager::winCount = 3;
    RankManager::requestSection = 2;
    MultiplayerManager::useDebug = true;
    // The flag matters while the screen is being shown. It is taken back at once, so that it
    // doesn't change the rest of the test, and the numbers stay.
    Show(GameScreenType::RankReward);
    MultiplayerManager::useDebug = false;
    const std::pair<const char*, const char*> numbers[] = {
        {"Section", "2"}, {"WinRate", "0.75"}, {"Points", "310::"}};
    for (const auto& [name, text] : numbers)
        EXPECT_EQ(Text(std::string("RankReward/ForDevelopers/") + name), text);

    // Other builds hide the panel that it stands on.
    SceneObject& reset = Scene::Find("Debug")->Find("Overlay/OtherPanelDebug/ResetRank")->Copy();
    Game.Wait(0.1f);
    reset.Get<Button>()->Press();
    DataManager::LoadData();  // as the next start does
    EXPECT_EQ(RankManager::Integral, 0);
    EXPECT_EQ(RankManager::raceCount, 0);
    EXPECT_FALSE(RankRewardManager::IsUnlocked(7));
}

// Also when the server doesn't know the new season yet.
TEST_F(Lobby, ASeasonBeginsOnce) {
    // The first pass has a server whose answer about the week can't be read, the second one that
    // knows it. The passes share one game, so the second begins in the season that the first has
    // reached.
    for (bool isKnown : {false, true}) {
        SCOPED_TRACE(isKnown);
        Earn(310);
        Show(GameScreenType::RankReward);
        EXPECT_EQ(RankManager::Integral, 310) << "this season isn't over";
        DateTime end = ServerTime::ServerSundayTime;
        Server.Say(isKnown ? "" : "<html>", "get_weekly_time");
        // Eight days go past the end each time. From 4 days 16 hours left, it is 3 days 16 hours
        // before the next end, "D-3"; eight more days leave 2 days 16 hours, "D-2". The dates move
        // on by a week each time, to 3.10 and then 3.17.
        Server.Time += 8 * 86400;
        ServerTime::UpdateServerTime();
        // The screen is already open, so the reset has to come from the new clock and not from
        // entering the screen.
        ASSERT_TRUE(Until([] { return RankManager::Integral == 0; }));
        EXPECT_FALSE(RankRewardManager::IsUnlocked(7));
        EXPECT_EQ(Text("RankReward/Stage/Level"), "Iron");
        EXPECT_EQ(Text("RankReward/Season/Dates/Text"), isKnown ? "3.17-3.24" : "3.10-3.17");
        EXPECT_EQ(Text("RankReward/Season/Time/Text").substr(0, 3), isKnown ? "D-2" : "D-3");
        // Until is expected to fail when the week is unknown: within that second the date must
        // stay as it was, though the season has already been changed by the clock.
        EXPECT_EQ(Until([&] { return ServerTime::ServerSundayTime > end; }, isKnown ? 60 : 1), isKnown);

        Earn(320);
        // Points of the new season must survive coming back to the screen. In the first pass the
        // server's date arrives late, after the second round, for a season that has already begun;
        // taking it as another new one would clear the 320 points.
        for (int i = 0; i < 3; ++i) {
            Show(GameScreenType::Levels);
            Show(GameScreenType::RankReward);
            EXPECT_EQ(RankManager::Integral, 320);
            EXPECT_TRUE(RankRewardManager::IsUnlocked(7));
            if (i == 1) Server.Say("", "get_weekly_time");
        }
        EXPECT_TRUE(Until([&] { return ServerTime::ServerSundayTime > end; }));
        EXPECT_EQ(RankManager::Integral, 320);
    }
}

// The clock stands still while the game is in the background, and may be set right later.
TEST_F(Lobby, ASeasonBeginsOnceByALateClock) {
    DateTime end = ServerTime::ServerSundayTime;
    Show(GameScreenType::RankReward);
    Show(GameScreenType::Levels);
    Earn(310);
    Server.Time += 15 * 86400;
    // Asks for the season's end alone, so the date jumps ahead while the game's own clock is still
    // late. The season must begin by that date.
    RankManager::GetSundayTime();
    ASSERT_TRUE(Until([&] { return ServerTime::ServerSundayTime > end; }));
    Show(GameScreenType::RankReward);
    EXPECT_EQ(RankManager::Integral, 0);
    Earn(320);
    for (int i = 0; i < 3; ++i) {
        Show(GameScreenType::Levels);
        Show(GameScreenType::RankReward);
        EXPECT_EQ(RankManager::Integral, 320);
        // Now the clock catches up as well and passes the old end. That is the same change of
        // season seen a second time, and must not cost the 320 points.
        if (i == 1) ServerTime::UpdateServerTime();
    }
    EXPECT_TRUE(Until([&] { return ServerTime::Now() > end; }));
    // Leaves some frames for a wrong reset to show itself after the clock has been set.
    Game.Wait(0.1f);
    EXPECT_EQ(RankManager::Integral, 320);
}

// Whoever began to play on its last day wins nothing in advance.
TEST_F(Lobby, AShortFirstSeasonEnds) {
    DateTime end = ServerTime::ServerSundayTime;
    // Normally this date lies seven days before the end. Ten hours make a season that is far
    // shorter, and it must end like any other instead of being held for seven full days.
    RankRewardManager::lastSunday = end - TimeSpan::Hours(10);
    Show(GameScreenType::RankReward);
    Earn(310);
    Show(GameScreenType::Levels);
    Server.Time += 7 * 86400;
    RankManager::GetSundayTime();
    ASSERT_TRUE(Until([&] { return ServerTime::ServerSundayTime > end; }));
    Show(GameScreenType::RankReward);
    EXPECT_EQ(RankManager::Integral, 0);
}

TEST_F(Lobby, ASeasonThatPassedUnseenCounts) {
    Earn(310);
    // Seven days before the end would mean the present season; fourteen mean that one has ended
    // since the player was last here.
    RankRewardManager::lastSunday = ServerTime::ServerSundayTime - TimeSpan::Days(14);
    // Takes away what the game knows about the season, and the server's next answer is no help, so
    // the game can't decide yet and must keep the points.
    ServerTime::ServerSundayTime = {};
    Server.Say("<html>", "get_weekly_time");
    Show(GameScreenType::RankReward);
    Game.Picture("unknown-season");
    EXPECT_EQ(RankManager::Integral, 310) << "nobody knows whether it is over";
    EXPECT_EQ(Text("RankReward/Season/Time/Text"), "(hidden)");
    Server.Say("", "get_weekly_time");
    Show(GameScreenType::Levels);
    Show(GameScreenType::RankReward);
    EXPECT_TRUE(Until([] { return RankManager::Integral == 0; }));
    // The stored date has moved to the start of the present season. If it stayed behind, the next
    // visit would clear the points again.
    EXPECT_EQ(RankRewardManager::lastSunday, ServerTime::ServerSundayTime - TimeSpan::Days(7));
    EXPECT_EQ(Text("RankReward/Season/Dates/Text"), "3.3-3.10");
}

TEST_F(Lobby, LeaderboardsShowWhatIsChosen) {
    MultiplayerManager::SetRankScore(40);
    // The player's row must show the rider chosen here. With 40 points he stands behind Enya's 45,
    // thus on place 2.
    BikeLineupManager::data().SetSelectedByID(2);
    Game.Tap("Levels/Footer/Leaderboard");
    ASSERT_TRUE(IsListed("Enya", "45"));
    std::string own = Row("Leaderboard/Body/Panel/List", "Panel/Place", "2");
    EXPECT_TRUE(Scene::Find(own + "/Panel/Highlight"));
    EXPECT_EQ(Scene::Find(own + "/Panel/Frame/Default")->Get<Image>()->Sprite, BikeLineupManager::GetIcon(2))
        << "the player's row shows another rider";
    Game.Wait(0.3f);
    Game.Picture("friends");
    EXPECT_TRUE(Scene::Find("Leaderboard/Period/Second/On/Text")) << "ranked races have seasons";
    // Opening the leaderboard asks once, even though several toggles are set up on the way.
    EXPECT_EQ(Server.Requests("get_integral_weekly").size(), 1u);
    EXPECT_EQ(Text("Leaderboard/Time/Text").substr(0, 6), "D-4 16");

    // The last two come too fast after one another: the right list follows by itself.
    const struct {
        // Points and cups have the same numbers for Pia, so these can't tell which of both lists
        // is shown; the labels of the periods and the cup in her row, checked after the loop, do
        // that.
        const char *toggle, *name, *points;
    } lists[] = {{"Riders/Second", "Pia", "576"},
                 {"Period/First", "Pia", "1,984"},
                 {"Points/First", "Pia", "1,984"},
                 {"Period/Second", "Pia", "576"}};
    for (const auto& list : lists) {
        Game.Tap(std::string("Leaderboard/") + list.toggle);
        EXPECT_TRUE(IsListed(list.name, list.points)) << list.toggle;
    }
    Game.Picture("world");
    EXPECT_FALSE(Scene::Find("Leaderboard/Period/Second/On/Text")) << "but cups don't";
    EXPECT_TRUE(Scene::Find("Leaderboard/Period/Second/On/Weekly"));
    EXPECT_TRUE(Scene::Find("Leaderboard/Period/First/Off/Total"));
    std::string best = Row("Leaderboard/Body/Panel/List", "Panel/Name", "Pia");
    EXPECT_TRUE(Scene::Find(best + "/Panel/Cup"));
    EXPECT_TRUE(Scene::Find(best + "/Panel/Medal"));

    // A place beyond the list stands below it, and names can't do tricks.
    Server.Say(R"({"self_rank":614,"count_down":1,"friends":[{"name":"<size=900>Big","cups":7,"rank":1}]})",
               "get_leaderboard");
    Game.Tap("Leaderboard/Period/First");
    // The angle brackets are taken out, so the label gets plain text and not an order to grow.
    EXPECT_TRUE(IsListed("size=900Big", "7"));
    EXPECT_EQ(Text("Leaderboard/Body/You/Place"), "614");
    // Place 614 isn't among the riders sent, so the player appears in the row below and not a
    // second time in the list.
    EXPECT_EQ(Row("Leaderboard/Body/Panel/List", "Panel/Name", "Rider"), "");
    Game.Picture("far-away");
    std::set<std::string> asked;
    for (const auto& request : Server.Requests())
        if (request.Action.starts_with("pictures/")) {
            // insert gives false for a name that is already in the set, so a picture asked for
            // twice fails here, even if the server had none the first time.
            EXPECT_TRUE(asked.insert(request.Action).second) << "they have none: " << request.Action;
        }
    Game.Tap("Leaderboard/Back");
    Game.Wait(0.5f);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Leaderboard));
    EXPECT_TRUE(Scene::Find("Levels/Footer"));
}

// Nobody has to wait for it, and who has gone isn't bothered any more.
TEST_F(Lobby, LeaderboardsLeadBackWhileTheServerHangs) {
    Server.Status = 500;
    // A minute is far longer than the test stays on the screen, so both ways back are tried while
    // the request is still open.
    Server.Milliseconds = 60000;
    for (bool byKey : {true, false}) {
        Game.Tap("Levels/Footer/Leaderboard");
        Game.Wait(0.5f);
        ASSERT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
        if (byKey) {
            Press(Key::Escape);
        } else {
            Game.Picture("waits");
            Game.Tap("Leaderboard/Back");
        }
        EXPECT_EQ(UIManager::CurrentScreen(), "Levels");
    }
    Server.Milliseconds = 0;
    // Both requests have arrived by now. Half a second is left for their errors, which must not
    // open a popup over home.
    ASSERT_TRUE(Until([&] { return Server.Requests("get_integral_weekly").size() == 2; }));
    Game.Wait(0.5f);
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels");
}

TEST_F(Lobby, ABrokenServerIsToldInASentence) {
    const struct {
        int status, milliseconds;
        std::string body, sentence;
    } cases[] = {{0, 0, "", RequestError::Offline()},  // nobody listens
                 {500, 0, "", RequestError::BadServer()},
                 {200, 300, "<html>", RequestError::Offline()},
                 {200, 0, "{}", RequestError::Offline()}};
    for (const auto& one : cases) {
        // Status, delay, body and address have to be set before the leaderboard opens, because
        // opening it sends the request.
        Server.Status = one.status;
        Server.Milliseconds = one.milliseconds;
        Server.Say(one.body);
        // Status 0 stands for a server that can't be reached: the game is sent to a port where
        // nobody listens, and the double isn't asked at all.
        setenv("DIRTWING_SERVER", one.status ? Server.Address().c_str() : "http://127.0.0.1:1/", 1);
        UIManager::ToggleScreen(GameScreenType::Leaderboard, true);
        Game.Wait(0.5f);
        if (one.milliseconds) Game.Picture("slow");
        ASSERT_TRUE(Until([] { return UIManager::IsScreenActive(GameScreenType::PopupGenericError); }));
        Game.Wait(0.4f);
        // An error status is told as the server's fault. An answer that can't be used, be it a web
        // page or an empty object, is told like a missing connection.
        EXPECT_EQ(Text("PopupGenericError/ErrorPanel/InfoText"), one.sentence);
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
        if (one.status == 500) Game.Picture("server-error");
        Game.Tap("PopupGenericError/ErrorPanel/CloseButton");
        Game.Wait(0.3f);
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupGenericError));
        Game.Tap("Leaderboard/Back");
        Game.Wait(0.3f);
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Leaderboard));
    }
}

TEST(Leaderboard, TellsAFarPlaceRoughly) {
    // Places up to 999 are exact. The steps begin one above the round number: 10000 is still
    // "999+" and 10001 is "10k+". Beyond 99000 it stays at "99k+", however large the place, and
    // zero or less is unknown.
    const std::pair<int, const char*> cases[] = {{-1, "unknown"}, {0, "unknown"},  {1, "1"},
                                                 {999, "999"},    {1000, "999+"},  {10000, "999+"},
                                                 {10001, "10k+"}, {20000, "10k+"}, {20001, "20k+"},
                                                 {99000, "90k+"}, {99001, "99k+"}, {1 << 30, "99k+"}};
    for (const auto& [rank, text] : cases)
        EXPECT_EQ(MultiplayerLeaderboardsBehaviour::ShowRankInterval(rank), text) << rank;
}
