// The results of races against others: who won, what it brings, and the ways on.

#include <gtest/gtest.h>

#include <thread>

#include "app/ServerTime.h"
#include "bike/BikeStateData.h"
#include "bike/GameReplay.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "garage/GarageBehaviour.h"
#include "level/LevelManager.h"
#include "native/SDKManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/screens/VersusPostGame.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "support/GameServerDouble.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

using Online = MultiplayerManager;

// Each test gets a fresh server double and a game of its own, and goes through Own, Race and End
// in that order where it needs them. End sets _screen, the prefix of the paths that TextOf and
// IsShown look up, so both mean something only after it.
class RaceResult : public testing::Test {
protected:
    void SetUp() override {
        _game.Start();
        ASSERT_TRUE(Until([] { return Online::LoggedIn; }));
    }

    // Replies take real time, in which the game goes on.
    bool Until(const std::function<bool()>& holds, float seconds = 60) {
        return _game.Until(
            [&] {
                // A millisecond of real time goes by at each check; without it the game's seconds
                // could run out before a reply has had time to come.
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return holds();
            },
            seconds);
    }

    // So many cups and points, and the server knows it.
    void Own(int amount) {
        // The server's record and the game's own counts must agree before a race, since the tests
        // measure the gain from this amount. Cups and points get the same one, so it serves both
        // kinds of race.
        auto player = _server.PlayerOf(Device::UniqueId());
        player.Cups = player.WeekCups = player.Points = amount;
        _server.Change(Device::UniqueId(), player);
        Online::SetCups(amount);
        RankManager::Integral = amount;
    }

    // Meets an opponent, and stands at the start.
    void Race(bool isRanked) {
        const auto& levels = LevelLineupManager::data();
        auto level = isRanked ? levels.GetRankLevelByName("1001_RP") : levels.GetMPLevelByName("1_MP");
        ASSERT_TRUE(level);
        LevelLineupManager::data().SetSelectedRecord(level);
        // Empty means no answer yet, which is not the same as an answer of false: the first is
        // waited for, the second fails the test.
        std::optional<bool> found;
        GarageBehaviour::InitFriendGameEntries(Action<bool>::Free([&](bool answer) { found = answer; }),
                                               true);
        ASSERT_TRUE(Until([&] { return found.has_value(); }));
        ASSERT_TRUE(*found);
        AwaitRace();
    }
    // The command to start comes only when the level is loaded and AllReady holds.
    // LeadsToTheNextRace calls this by itself, because there the result screen has found the
    // opponent.
    void AwaitRace() {
        ASSERT_TRUE(_game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }));
        GameManager::ExecuteCommand(GameCommand::PauseOff);
    }
    // Ends it with the player so many seconds ahead of his opponent; none: he doesn't arrive.
    void End(bool isRanked, std::optional<double> ahead) {
        // The ride needs some length first, as the opponent's time is reckoned from it. At 1
        // second on the clock, 1.64 ahead gives him 2.64 and -0.5 gives him 0.5; without a value
        // he gets 0.5 too, but PlayerJustFinished isn't called.
        _game.Wait(1);
        Online::EnemyReplayData->AdjustedTime = GameManager::TimeElapsed() + ahead.value_or(-0.5);
        // Asks whether there is a value, not whether it differs from zero: a draw is 0.0 and still
        // finishes.
        if (ahead) GameManager::PlayerJustFinished();
        _game.Wait(0.2f);
        UIManager::SwitchScreen(isRanked ? GameScreenType::RankPostGame
                                         : GameScreenType::MultiplayerPostGame);
        _screen = isRanked ? "RankPostGame/" : "MultiplayerPostGame/";
        _game.Wait(1.6f);
    }
    std::string TextOf(const std::string& path) {
        Ref<SceneObject> object = Scene::Find(_screen + path);
        return object ? object->Get<Label>()->Text() : "";
    }
    bool IsShown(const std::string& path) { return bool(Scene::Find(_screen + path)); }
    Ref<VersusPostGame> Screen() { return UIManager::GetCurrentScreen()->Get<VersusPostGame>(); }
    static int Owned(bool isRanked) { return isRanked ? RankManager::Integral : Online::Cups(); }
    static int Races(bool isRanked) { return isRanked ? RankManager::raceCount : Online::NumGames; }
    int Told(const std::string& action) { return static_cast<int>(_server.Requests(action).size()); }

    // Declared first, the server is there before the game and outlives it; _name too must come
    // before _game, which is built from it.
    GameServerDouble _server;
    std::string _name =
        std::string("result-") + testing::UnitTest::GetInstance()->current_test_info()->name();
    Journey _game{_name};
    std::string _screen;
};

class RaceResultAmongAds : public RaceResult {
protected:
    // Set in the constructor, because SetUp starts the game and the double must know its answer by
    // then.
    RaceResultAmongAds() { _game.Ads.Loads = AdsDouble::Answer::Comes; }
};

}  // namespace

// Two decimals decide: 41.23 and 41.234 are both written 41.23 and make a draw, while 41.24 is
// slower by one step. A time of zero or below stands for not arriving, so it loses to a real time
// and draws with another such.
TEST(RaceOutcome, CountsTimesAsTheyAreWritten) {
    struct Case {
        double player, opponent;
        int outcome;
    };
    for (const Case& one : {Case{41.23, 41.234, 0},
                            {41.23, 41.24, 1},
                            {41.24, 41.23, -1},
                            {41, 50, 1},
                            {41, -1, 1},
                            {41, 0, 1},
                            {-1, -1, 0},
                            {-1, 0, 0},
                            {-1, 1, -1},
                            {-1, 41, -1}})
        EXPECT_EQ(VersusPostGame::OutcomeOf(one.player, one.opponent), one.outcome)
            << one.player << " against " << one.opponent;
}

// What is shown, paid and told, and that it is once only.
TEST_F(RaceResult, BringsWhatItShows) {
    constexpr int owned = 100;
    struct Case {
        const char* name;
        std::optional<double> ahead;
        const char* ribbon;
        int coins, rides;
        const char* isWin;  // as cups are told; points don't change after a draw
    };
    for (bool isRanked : {false, true}) {
        // The rides follow the kind of race: isRanked counts as 1 or 0, so a lost ranked race is
        // uploaded and a lost one for cups isn't. A ranked draw tells the server nothing, while a
        // draw for cups is told as no win.
        for (const Case& one : {Case{"won", 1.64, "Winner", 50, 1, "true"},
                                {"lost", -0.5, "Loser", 10, isRanked, "false"},
                                {"draw", 0.0, "Draw", 10, 0, isRanked ? "" : "false"},
                                {"out", {}, "Loser", 10, isRanked, "false"}}) {
            std::string name = (isRanked ? "ranked-" : "cups-") + std::string(one.name);
            SCOPED_TRACE(name);
            Own(owned);
            std::string update = isRanked ? "cups_update_ranked" : "cups_update";
            std::string upload = isRanked ? "post_a_game_ranked" : "post_a_game";
            // Server and game keep counting through all eight cases, so each case measures from
            // where the one before left off.
            int told = Told(update), sent = Told(upload);
            int coins = DataManager::Coins(), races = Races(isRanked);
            Race(isRanked);
            End(isRanked, one.ahead);
            _game.Picture(name);

            for (const char* ribbon : {"Winner", "Loser", "Draw"})
                EXPECT_EQ(IsShown("InfoPanelPlayer/Body/" + std::string(ribbon)), ribbon == one.ribbon);
            EXPECT_EQ(TextOf("InfoPanelPlayer/Body/Coins/Text"), "+" + ToText(one.coins));
            EXPECT_EQ(IsShown("InfoPanelPlayer/Body/NotFinished"), !one.ahead);
            std::string stakes =
                IsShown("InfoPanelPlayer/Body/Cups") ? TextOf("InfoPanelPlayer/Body/Cups/Text") : "0";
            // An empty value is neither equal to 0 nor above it, so the case without a finish
            // expects a minus, as a loss does.
            EXPECT_EQ(stakes[0], one.ahead == 0 ? '0' : one.ahead > 0 ? '+' : '-');
            EXPECT_EQ(DataManager::Coins(), coins) << "it is paid when he goes on";

            _server.Milliseconds = 100;  // its answer replaces what is counted here
            // Three occasions to settle the race come one after the other, and the sums below must
            // still be those of one: 50 coins for a win, not 100, and one race more.
            Screen()->OnFocus(false);
            Screen()->ConfirmGame();
            _game.Tap(_screen + "Bottom/Corner/Home");
            EXPECT_EQ(UIManager::CurrentScreen(), "Levels");
            EXPECT_FALSE(GameManager::initialized);
            EXPECT_EQ(DataManager::Coins() - coins, one.coins);
            EXPECT_EQ(Owned(isRanked) - owned, ParseInt(ReplaceAll(stakes, "+", "")));
            EXPECT_EQ(Races(isRanked) - races, 1);
            _server.Milliseconds = 0;
            // Both counts are set to a wrong value, so that the last check below can hold only
            // once the server's answer has replaced them.
            Online::SetCups(1);
            RankManager::Integral = 1;
            std::string isWin = one.isWin;
            int updates = isWin.empty() ? 0 : 1;
            // Its result is left unread: the wait just ends early when enough has come, and the
            // exact counts below also catch a request too many.
            Until([&] { return Told(upload) - sent >= one.rides && Told(update) - told >= updates; }, 5);
            EXPECT_EQ(Told(upload) - sent, one.rides);
            EXPECT_EQ(Told(update) - told, updates);
            if (isWin.empty()) continue;
            EXPECT_NE(_server.Requests(update).back().Body.find("\"isWin\":" + isWin), std::string::npos);
            auto onServer = [&] {
                auto player = _server.PlayerOf(Device::UniqueId());
                return isRanked ? player.Points : player.Cups;
            };
            EXPECT_NE(onServer(), owned);
            EXPECT_TRUE(Until([&] { return Owned(isRanked) == onServer(); }, 5));
        }
    }
}

TEST_F(RaceResult, LeadsToTheNextRace) {
    for (bool isRanked : {false, true}) {
        SCOPED_TRACE(isRanked);
        Own(100);
        Race(isRanked);
        End(isRanked, 1.64);
        int coins = DataManager::Coins(), races = Races(isRanked);
        // The two kinds of opponent have different types, and only whether it is still the same
        // one matters, so a bare address is enough.
        auto opponent = [&]() -> const void* {
            if (isRanked) return RankManager::currentOpponent.get();
            return Online::CurrentOpponent.get();
        };
        const void* beaten = opponent();
        // The slow server holds the answer back long enough to see the waiting state. GoHome and
        // SendButton are called in the middle of it and must change nothing; then the server is
        // quick again.
        auto goOn = [&] {
            _server.Milliseconds = 100;
            _game.Tap(_screen + "LevelButton");
            EXPECT_TRUE(IsShown("Wait"));
            EXPECT_FALSE(IsShown("LevelButton"));
            _game.Picture(isRanked ? "ranked-waits" : "cups-waits");
            Screen()->GoHome();
            Screen()->SendButton();
            EXPECT_TRUE(IsShown("Wait")) << "he waits for an answer";
            _server.Milliseconds = 0;
        };

        std::string search = isRanked ? "get_league_game_ranked" : "get_league_game";
        // The first search gets an answer that names no opponent, so the button and the way home
        // must come back; the second search then leads to a race.
        _server.Say("<html>", search);
        goOn();
        ASSERT_TRUE(Until([&] { return IsShown("LevelButton"); }));
        EXPECT_TRUE(IsShown("Bottom/Corner/Home"));
        _game.Picture(isRanked ? "ranked-nobody" : "cups-nobody");
        UIManager::ToggleScreen(GameScreenType::PopupGenericError, false);

        _server.Say("", search);
        goOn();
        ASSERT_TRUE(Until([&] { return LevelManager::loadedLevel && opponent() != beaten; }));
        AwaitRace();
        EXPECT_TRUE(GameManager::ai);
        EXPECT_EQ(DataManager::Coins() - coins, 50);
        EXPECT_EQ(Races(isRanked) - races, 1);
        // The rides add up over both passes, one after the race for cups and two after the ranked
        // one; the updates below go by their own action and stay at one.
        EXPECT_TRUE(Until([&] { return _server.Rides().size() == 1u + isRanked; }, 5));
        EXPECT_EQ(Told(isRanked ? "cups_update_ranked" : "cups_update"), 1);
        GameManager::ExecuteCommand(GameCommand::KillLevel);
    }
}

// He needn't wait for an opponent: an answer that comes later starts no race in the garage.
TEST_F(RaceResult, LetsHimUpgradeInstead) {
    Own(100);
    Race(false);
    End(false, -0.5);
    int coins = DataManager::Coins(), asked = Told("get_league_game");
    _server.Milliseconds = 100;
    _game.Tap(_screen + "LevelButton");
    _game.Tap(_screen + "Bottom/Garage");
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
    EXPECT_FALSE(GameManager::LockButtons);
    EXPECT_FALSE(GameManager::player->IsShown()) << "the race stands still behind the garage";
    _server.Milliseconds = 0;
    ASSERT_TRUE(Until([&] { return Told("get_league_game") > asked && Told("cups_update") == 1; }));
    // A condition that never holds lets the full three seconds pass, time enough for a late answer
    // to show its effect.
    Until([] { return false; }, 3);
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
    _game.Picture("garage");
    EXPECT_EQ(DataManager::Coins() - coins, 10);
    EXPECT_EQ(Online::NumGames, 1);
    EXPECT_EQ(Told("post_a_game"), 0);

    Race(false);
    EXPECT_TRUE(GameManager::player->IsShown());
    EXPECT_EQ(Scene::FindAllWithTag("Player", true).size(), 1u) << "the old one is gone";
}

TEST_F(RaceResult, AWinAfterAPauseStaysOnThisDevice) {
    for (bool isRanked : {false, true}) {
        Own(100);
        Race(isRanked);
        // After this command in the middle of the race a win still adds to what the player owns
        // here, but the server must hear none of it.
        GameManager::ExecuteCommand(GameCommand::HandleMPPause);
        End(isRanked, 1.64);
        _game.Tap(_screen + "Bottom/Corner/Home");
        EXPECT_GT(Owned(isRanked), 100);
        Until([] { return false; }, 3);
        for (const char* action : {"post_a_game", "cups_update", "post_a_game_ranked", "cups_update_ranked"})
            EXPECT_EQ(Told(action), 0) << action;
    }
}

TEST_F(RaceResult, ShowsTheOpponentsTimeWhenHeArrives) {
    Online::UpgradePartsValidUntil = ServerTime::Now() + TimeSpan::Hours(1);
    Online::SetWinsInARow(3);
    Race(false);
    // Five seconds ahead puts the opponent's arrival in the future: End lets about 1.8 seconds
    // pass, so he still rides and has no time; the 4 seconds below take the clock past his
    // arrival.
    End(false, 5);
    EXPECT_EQ(TextOf("InfoPanelOpponent/Body/Time"), "--.--");
    _game.Picture("rides");
    _game.Wait(4);
    EXPECT_EQ(TextOf("InfoPanelOpponent/Body/Time"), ToFixed(Online::EnemyReplayData->AdjustedTime, 2));
    EXPECT_TRUE(IsShown("Claim")) << "the fourth win in a row pays a part";
    _game.Picture("part");
    UIManager::SwitchScreen(GameScreenType::MultiplayerPostGame);
    EXPECT_EQ(Online::NumWinsInARow(), 4) << "shown again, it is the same race";
}

TEST_F(RaceResult, ANewRankLeadsToItsChest) {
    Own(290);
    Race(true);
    End(true, 1.64);
    _game.Tap(_screen + "LevelButton");
    EXPECT_EQ(UIManager::CurrentScreen(), "RankReward");
    EXPECT_FALSE(GameManager::initialized);
    EXPECT_EQ(Told("get_league_game_ranked"), 1) << "no race begins behind it";
    _game.Wait(1);
    _game.Picture("chest");
}

// Every second way on shows an advertisement first; the next race begins after it.
TEST_F(RaceResultAmongAds, TheNextRaceWaitsForAnAdvertisement) {
    SDKManager& sdk = SDKManager::Instance();
    ASSERT_TRUE(sdk.IsInterstitialVideoReady());
    Race(false);
    End(false, 1.64);
    // Puts the count where the next way on is the one with an advertisement.
    sdk.InterAdCount = 1;
    std::size_t shows = _game.Ads.Shows.size();
    _game.Tap(_screen + "LevelButton");
    ASSERT_TRUE(Until([&] { return UIManager::IsScreenActive(GameScreenType::PopupAdTips); }));
    Screen()->GoHome();
    Screen()->GoGarage();
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::MultiplayerPostGame) << "he is on his way";
    ASSERT_TRUE(Until([&] { return UIManager::currentScreenType == GameScreenType::MultiplayerPreGame; }));
    EXPECT_EQ(_game.Ads.Shows.size(), shows + 1);
    EXPECT_TRUE(sdk.isShowInterAd);
    EXPECT_EQ(Online::NumGames, 1);
}
