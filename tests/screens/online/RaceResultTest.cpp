// The results of races against others: who won, what it brings, and the ways on.

#include <gtest/gtest.h>

#include "ads/SDKManager.h"
#include "bike/BikeStateData.h"
#include "bike/GameReplay.h"
#include "core/ServerTime.h"
#include "data/BikeData.h"
#include "data/BoostState.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "rewards/DailyMissionData.h"
#include "screens/online/VersusPostGame.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

namespace {

using Online = MultiplayerManager;

// Carries a player through a whole race: Own sets what he has, Race leads him to the start and
// Finish to the result. Finish also sets the path of the result screen, so TextOf, IsShown and the
// buttons below it work after that call.
class RaceResult : public testing::Test {
protected:
    explicit RaceResult(AdsDouble::Answer ads = AdsDouble::Answer::Never) : _online(ads) {}

    bool Until(const std::function<bool()>& holds, float seconds = 60) {
        return _online.Until(holds, seconds);
    }

    // So many cups and points, and the server knows it.
    void Own(int amount) {
        // Starts from the server's record to keep its other fields. Both sides must get the same
        // amount, since an answer of the server replaces what the game has counted.
        auto player = _online.OnServer();
        player.Cups = player.WeekCups = player.Points = amount;
        _server.Change(Device::UniqueId(), player);
        Online::SetCups(amount);
        RankManager::Integral = amount;
    }

    void Race(bool isRanked) {
        _online.OpenGarage(isRanked);
        _online.FindOpponent(isRanked);
        _online.StartRace();
        _game.Wait(1);
    }
    // Ends it with the player so many seconds ahead of his opponent; none: he gives up.
    void Finish(bool isRanked, std::optional<double> ahead) {
        auto result = isRanked ? GameScreenType::RankPostGame : GameScreenType::MultiplayerPostGame;
        // The opponent's time is set from the clock at this moment: with 1.64 he needs 1.64
        // seconds longer, with -0.5 he arrived half a second ago. Who gives up meets an opponent
        // who has already arrived.
        Online::EnemyReplayData->AdjustedTime = GameManager::TimeElapsed() + ahead.value_or(-0.5);
        if (ahead) {
            GameManager::PlayerJustFinished();
        } else {
            // Giving up goes straight to the result, without a finish and so without a time for
            // the player.
            UIManager::SwitchScreen(result);
        }
        ASSERT_TRUE(_game.Until([&] { return UIManager::currentScreenType == result; }, 5));
        _screen = std::string(NameOf(result)) + "/";
        _game.Wait(1.6f);  // until the last button has come
    }
    std::string TextOf(const std::string& path) {
        Ref<SceneObject> object = Scene::Find(_screen + path);
        // Hidden and missing give an empty text, which differs from any amount that is shown.
        return object ? object->Get<Label>()->Text() : "";
    }
    bool IsShown(const std::string& path) { return bool(Scene::Find(_screen + path)); }
    Ref<VersusPostGame> Screen() { return UIManager::GetCurrentScreen()->Get<VersusPostGame>(); }
    static int Owned(bool isRanked) { return isRanked ? RankManager::Integral : Online::Cups(); }
    int Told(const std::string& action) { return static_cast<int>(_server.Requests(action).size()); }

    // The two references below point into this member, so it has to be declared, and thereby
    // built, before them.
    OnlineGame _online;
    Journey& _game = _online.Game;
    GameServerDouble& _server = _online.Server;
    std::string _screen;
};

// The parameter tells whether the race is ranked: points then take the place of cups, with screens
// and requests of their own.
class RaceResultOfBothModes : public RaceResult, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(, RaceResultOfBothModes, testing::Bool(),
                         [](const auto& test) { return test.param ? "Ranked" : "Cups"; });

// How the player did.
struct End {
    // Becomes part of the test's name, so letters and digits are all it may hold.
    const char* Name;
    // Seconds ahead of the opponent, as Finish takes them; without a value the player gives up.
    std::optional<double> Ahead;
    const char* Ribbon;
    int Coins;
};
class RaceResultOfEveryEnd : public RaceResult, public testing::WithParamInterface<std::tuple<bool, End>> {};
INSTANTIATE_TEST_SUITE_P(, RaceResultOfEveryEnd,
                         testing::Combine(testing::Bool(), testing::Values(End{"Won", 1.64, "Winner", 50},
                                                                           End{"Lost", -0.5, "Loser", 10},
                                                                           End{"Draw", 0.0, "Draw", 10},
                                                                           End{"Out", {}, "Loser", 10})),
                         [](const auto& test) {
                             return (std::get<0>(test.param) ? "Ranked" : "Cups") +
                                    std::string(std::get<1>(test.param).Name);
                         });

// The same, but with advertisements that do come.
class RaceResultAmongAds : public RaceResult {
protected:
    RaceResultAmongAds() : RaceResult(AdsDouble::Answer::Comes) {}
};

}  // namespace

TEST(RaceOutcome, CountsTimesAsTheyAreWritten) {
    struct Case {
        double player, opponent;
        // 1 if the player wins, -1 if he loses, 0 for a draw.
        int outcome;
    };
    // Times are compared in hundredths: 41.234 is written as 41.23 and draws with it, while 41.24
    // is beaten. An opponent's time of zero or less means that he has not finished, so 41 beats it
    // and a player without a time draws with it.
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
TEST_P(RaceResultOfEveryEnd, BringsWhatItShows) {
    constexpr int owned = 100;
    const auto& [isRanked, end] = GetParam();
    Own(owned);
    Race(isRanked);
    Finish(isRanked, end.Ahead);
    _game.Picture("result");

    for (const char* ribbon : {"Winner", "Loser", "Draw"})
        EXPECT_EQ(IsShown("InfoPanelPlayer/Body/" + std::string(ribbon)), std::string(ribbon) == end.Ribbon);
    EXPECT_EQ(TextOf("InfoPanelPlayer/Body/Coins/Text"), "+" + ToText(end.Coins));
    EXPECT_EQ(IsShown("InfoPanelPlayer/Body/NotFinished"), !end.Ahead);
    // An optional without a value is less than any number and equal to none, so giving up is
    // neither a win nor a draw here.
    bool isWon = end.Ahead > 0, isDraw = end.Ahead == 0;
    std::string stakes = isDraw ? "0" : TextOf("InfoPanelPlayer/Body/Cups/Text");
    EXPECT_EQ(IsShown("InfoPanelPlayer/Body/Cups"), !isDraw);
    // Read while the result is still shown, because the payment comes with leaving it.
    int coins = DataManager::Coins();

    _server.Milliseconds = 500;  // its answer replaces what is counted here
    // Losing the focus, confirming and going home each settle the race. All three follow one
    // another here, and the payment and the count of races below must still be those of one.
    Screen()->OnFocus(false);
    Screen()->ConfirmGame();
    _game.Tap(_screen + "Bottom/Corner/Home");
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
    EXPECT_FALSE(GameManager::initialized);
    EXPECT_EQ(DataManager::Coins() - coins, end.Coins);
    // The panel's text has a sign, which is cut off to compare amounts: substr(1) for "+N" or
    // "-N", and substr(0) for the "0" of a draw. The direction is checked separately below.
    EXPECT_EQ("+" + ToText(std::abs(Owned(isRanked) - owned)), "+" + stakes.substr(!isDraw));
    EXPECT_EQ(Owned(isRanked) > owned, isWon);
    EXPECT_EQ(isRanked ? RankManager::raceCount : Online::NumGames, 1);

    // Cups are told after a draw, too, and as those of a loss; points aren't. Lost rides count if ranked.
    Online::SetCups(1);
    // One is an amount the race can't have led to, so the wait further down can tell when the
    // server's answer has replaced it.
    RankManager::Integral = 1;
    _server.Milliseconds = 0;
    std::string update = isRanked ? "cups_update_ranked" : "cups_update";
    // A ranked draw tells nothing and a ranked win or loss sends both an update and a ride. In
    // cups the update is sent in any case, the ride after a win alone.
    int updates = isRanked && isDraw ? 0 : 1, rides = isWon || (isRanked && !isDraw) ? 1 : 0;
    // The result of the wait is left aside: the exact counts are checked next, which also finds a
    // request too many.
    Until([&] { return Told(update) >= updates && static_cast<int>(_server.Rides().size()) >= rides; });
    EXPECT_EQ(_server.Rides().size(), static_cast<std::size_t>(rides));
    ASSERT_EQ(Told(update), updates);
    // After a ranked draw there is no update, so no answer could replace the amount set above.
    if (updates == 0) return;
    EXPECT_NE(_server.Requests(update)[0].Body.find(isWon ? "\"isWin\":true" : "\"isWin\":false"),
              std::string::npos);
    EXPECT_TRUE(Until([&] { return Owned(isRanked) != 1; }));
    EXPECT_EQ(Owned(isRanked) > owned, isWon);
}

TEST_P(RaceResultOfBothModes, LeadsToTheNextRace) {
    bool isRanked = GetParam();
    Own(100);
    Race(isRanked);
    Finish(isRanked, 1.64);
    int coins = DataManager::Coins();
    // The two modes keep their opponents in different places. The address is enough, as the test
    // just asks whether it is another one.
    auto opponent = [&]() -> const void* {
        if (isRanked) return RankManager::currentOpponent.get();
        return Online::CurrentOpponent.get();
    };
    const void* beaten = opponent();
    auto goOn = [&] {
        // The delay keeps the search open long enough to see the waiting state and to press other
        // buttons during it.
        _server.Milliseconds = 100;
        _game.Tap(_screen + "LevelButton");
        EXPECT_TRUE(IsShown("Wait"));
        EXPECT_FALSE(IsShown("LevelButton"));
        _game.Picture("waits");
        // While a search runs, going home and starting another one must do nothing, or two ways on
        // would be under way at once.
        Screen()->GoHome();
        Screen()->SendButton();
        EXPECT_TRUE(IsShown("Wait")) << "he waits for an answer";
        _server.Milliseconds = 0;
    };

    std::string search = isRanked ? "get_league_game_ranked" : "get_league_game";
    // The first search gets an answer that can't be read. The buttons must come back, so that the
    // player can try again or leave.
    _server.Say("<html>", search);
    goOn();
    ASSERT_TRUE(Until([&] { return IsShown("LevelButton"); }));
    EXPECT_TRUE(IsShown("Bottom/Corner/Home"));
    _game.Picture("nobody");
    UIManager::ToggleScreen(GameScreenType::PopupGenericError, false);

    _server.Say("", search);
    goOn();
    ASSERT_TRUE(
        Until([&] { return opponent() != beaten && LevelManager::loadedLevel && GameManager::AllReady; }));
    EXPECT_TRUE(GameManager::ai);
    // He pressed twice, but the race is the same: 50 coins and one race counted, one update and
    // one ride sent.
    EXPECT_EQ(DataManager::Coins() - coins, 50);
    EXPECT_EQ(isRanked ? RankManager::raceCount : Online::NumGames, 1);
    EXPECT_TRUE(Until([&] { return _server.Rides().size() == 1; }, 5));
    EXPECT_EQ(Told(isRanked ? "cups_update_ranked" : "cups_update"), 1);
    if (isRanked) return;
    auto cups = Scene::Find("MultiplayerPreGame/UIPanel/InfoPanel/Player/Cups/Text")->Get<Label>();
    EXPECT_EQ(cups->Text(), "100") << "he sees them rise";
    // The pre-race panel begins with the old cups and counts up to the new ones, so it takes a
    // while until both agree.
    EXPECT_TRUE(Until([&] { return cups->Text() == ToText(Owned(false)); }, 5));
}

// He needn't wait for an opponent: what the server says later doesn't bother him in the garage.
TEST_F(RaceResult, LetsHimUpgradeInstead) {
    Own(5);
    Race(false);
    Finish(false, -0.5);
    // The search for the first opponent has already been counted, so the later wait looks for one
    // more than this.
    int coins = DataManager::Coins(), asked = Told("get_league_game");
    _server.Milliseconds = 100;
    _server.Say("<html>", "get_league_game");
    _game.Tap(_screen + "LevelButton");
    _game.Tap(_screen + "Bottom/Garage");
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
    // The search had locked the buttons; left that way, the garage couldn't be used.
    EXPECT_FALSE(GameManager::LockButtons);
    EXPECT_FALSE(GameManager::player->IsShown()) << "the race stands still behind the garage";
    _server.Milliseconds = 0;
    ASSERT_TRUE(Until([&] { return Told("get_league_game") > asked && Told("cups_update") == 1; }));
    // Never holds, so it just lets three seconds pass, in which a late answer could wrongly change
    // the screen or open an error.
    Until([] { return false; }, 3);
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupGenericError));
    _game.Picture("garage");
    EXPECT_EQ(DataManager::Coins() - coins, 10);
    EXPECT_EQ(Online::NumGames, 1);
    EXPECT_EQ(DailyMissionData::Instance().taskProgress["Complete_10_Multiplayer"], 1);
    EXPECT_EQ(Told("post_a_game"), 0);

    _server.Say("", "get_league_game");
    Race(false);
    EXPECT_TRUE(GameManager::player->IsShown());
    // Counts hidden objects too, so a rider left over from the race behind the garage would be
    // found.
    EXPECT_EQ(Scene::FindAllWithTag("Player", true).size(), 1u) << "the old one is gone";
}

// The fifth rider comes with 500 cups, and is announced once.
TEST_F(RaceResult, CupsBringARider) {
    auto isAnnounced = [] { return UIManager::IsScreenActive(GameScreenType::PopupBikeUnlocked); };
    const std::string popup = "PopupBikeUnlocked/Panel/";
    // Ten cups short of the rider, so a single win is enough.
    Own(490);
    Race(false);
    Finish(false, 1.64);
    _game.Tap(_screen + "Bottom/Corner/Home");
    ASSERT_TRUE(_game.Until(isAnnounced, 3));
    _game.Wait(0.5f);
    _game.Picture("rider");
    EXPECT_EQ(Scene::Find(popup + "Plate/Title")->Get<Label>()->Text(), "Needle");
    _game.Tap(popup + "ShareButton");
    EXPECT_NE(Device::CopiedText().find("ch4"), std::string::npos);
    _game.Tap(popup + "GarageButton");
    _game.Wait(0.5f);
    _game.Picture("garage");
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage") << "no popup of home's follows him there";
    // Home is where the announcement appears, so coming back there is the test for a second one.
    UIManager::SwitchScreen(GameScreenType::Levels);
    EXPECT_FALSE(isAnnounced());
}

// Who has lost his last cups has nothing left that the server could take.
TEST_F(RaceResult, TheLossOfTheLastCupsIsNotTold) {
    Own(5);
    Race(false);
    Finish(false, -0.5);
    // The case needs a loss greater than what he owns; the cups then stop at 0 and don't go below.
    EXPECT_GT(Online::CurrentOpponent->CupsTrackLose, 5);
    _game.Tap(_screen + "Bottom/Corner/Home");
    EXPECT_EQ(Online::Cups(), 0);
    Until([] { return false; }, 3);
    EXPECT_EQ(Told("cups_update"), 0);
}

// The race goes on behind the pause. Only as an opponent for others, such a ride is no good.
TEST_P(RaceResultOfBothModes, CountAfterAPause) {
    // The names of the screens for race and pause begin with the mode, as in "RankPause" and
    // "MultiplayerPause".
    std::string mode = GetParam() ? "Rank" : "Multiplayer";
    Own(100);
    Race(GetParam());
    _game.Tap(mode + "Game/PauseButton");
    _game.Wait(0.5f);
    _game.Tap(mode + "Pause/Resume");
    _game.Wait(0.5f);
    Finish(GetParam(), 1.64);
    _game.Tap(_screen + "Bottom/Corner/Home");
    int owned = Owned(GetParam());
    EXPECT_GT(owned, 100);
    auto onServer = [&] { return GetParam() ? _online.OnServer().Points : _online.OnServer().Cups; };
    EXPECT_TRUE(Until([&] { return onServer() == owned; }, 5));
    // The result is told, as the check above shows, but the ride itself isn't sent.
    EXPECT_TRUE(_server.Rides().empty());
}

// Who closes the game on the result, or has no connection then, keeps what he has won, and what he has lost.
TEST_P(RaceResultOfBothModes, AreToldBeforeTheNextLogIn) {
    const std::string update = GetParam() ? "cups_update_ranked" : "cups_update";
    auto onServer = [&] { return GetParam() ? _online.OnServer().Points : _online.OnServer().Cups; };
    Own(100);
    // A win and then a loss in the same game: the second pass starts from what the first has left
    // on the server.
    for (double ahead : {1.64, -0.5}) {
        Race(GetParam());
        Finish(GetParam(), ahead);
        int before = onServer(), told = Told(update);
        _server.Status = 500;
        // Losing the focus settles the race, as closing the game would. The amount changes here at
        // once, while the server refuses the update.
        Scene::SetFocus(false);
        int owned = Owned(GetParam());
        EXPECT_EQ(owned > before, ahead > 0);
        ASSERT_TRUE(Until([&] { return Told(update) > told; }));
        Until([] { return false; }, 1);
        EXPECT_EQ(onServer(), before);

        // Drops what is in memory and reads the stored values again, so the untold race must have
        // been written by now.
        Preferences::Reload();
        // A damaged entry stands before the good one. It must be passed over without being sent,
        // and without keeping the race behind it from being told.
        Preferences::SetText("UntoldRaces", "damaged 1 1," + Preferences::GetText("UntoldRaces"));
        _server.Status = 200;
        Online::LoggedIn = false;
        Online::MPConnect();
        ASSERT_TRUE(Until([] { return Online::LoggedIn; }));
        // The untold race has to reach the server before the log-in fetches the player. In the
        // other order the old amount would come back and undo the win or the loss.
        EXPECT_EQ(onServer(), owned);
        EXPECT_EQ(Owned(GetParam()), owned);
        // Two more than before: the refused update and its repetition.
        EXPECT_EQ(Told(update), told + 2);
        EXPECT_EQ(Told("damaged"), 0);
        Scene::SetFocus(true);
        _game.Tap(_screen + "Bottom/Corner/Home");
    }
}

TEST_F(RaceResult, ShowsTheOpponentsTimeWhenHeArrives) {
    // With the period still running, the three wins set below keep counting towards a part.
    Online::UpgradePartsValidUntil = ServerTime::Now() + TimeSpan::Hours(1);
    Online::SetWinsInARow(3);
    Race(false);
    Finish(false, 8);
    // The result comes up while the opponent is still riding, so his time is held back until he
    // would have arrived.
    EXPECT_EQ(TextOf("InfoPanelOpponent/Body/Time"), "--.--");
    _game.Picture("rides");
    _game.Wait(5);
    EXPECT_EQ(TextOf("InfoPanelOpponent/Body/Time"), ToFixed(Online::EnemyReplayData->AdjustedTime, 2));
    EXPECT_TRUE(IsShown("Claim")) << "the fourth win in a row pays a part";
    _game.Picture("part");
    UIManager::SwitchScreen(GameScreenType::MultiplayerPostGame);
    EXPECT_EQ(Online::NumWinsInARow(), 4) << "shown again, it is the same race";
}

TEST_F(RaceResult, ANewRankLeadsToItsChest) {
    // Just below the next rank, so that one win reaches it and its chest takes the place of the
    // next race.
    Own(290);
    Race(true);
    Finish(true, 1.64);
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
    // Without an advertisement at hand the next race would begin at once, and the test would prove
    // nothing.
    ASSERT_TRUE(sdk.IsInterstitialVideoReady());
    Race(false);
    Finish(false, 1.64);
    // One way on is already counted, which makes the next the second and so the one with an
    // advertisement.
    sdk.InterAdCount = 1;
    std::size_t shows = _game.Ads.Shows.size();
    _game.Tap(_screen + "LevelButton");
    ASSERT_TRUE(Until([&] { return UIManager::IsScreenActive(GameScreenType::PopupAdTips); }));
    // Both are called while the advertisement is due. They must be ignored, or the player would
    // end up elsewhere with a race beginning behind him.
    Screen()->GoHome();
    Screen()->GoGarage();
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::MultiplayerPostGame) << "he is on his way";
    ASSERT_TRUE(Until([&] { return UIManager::currentScreenType == GameScreenType::MultiplayerPreGame; }));
    EXPECT_EQ(_game.Ads.Shows.size(), shows + 1);
    EXPECT_TRUE(sdk.isShowInterAd);
    EXPECT_EQ(Online::NumGames, 1);
}

// Some riders bring a share more. The panel leaves out what he finds on the way, the payment doesn't.
TEST_P(RaceResultOfBothModes, CountTheRidersBonus) {
    bool isRanked = GetParam();
    constexpr int needle = 5;  // brings a quarter more
    // The lock is found by position from zero and the choice by number from one, hence the
    // difference of one.
    BikeLineupManager::data().ChangeBikeLockDev(false, needle - 1);
    BikeLineupManager::data().SetSelectedByID(needle);
    Own(100);
    Race(isRanked);
    for (auto type : {BoostState::BoostType::Nitro, BoostState::BoostType::Revive})
        BoostState::GetBoost(type).UsedInLevel = true;
    // The win's 50 coins and these 20 make the "+70" on the panel; the boosts marked as used don't
    // alter it.
    PickupManager::CoinsCollected = 20;
    Finish(isRanked, 1.64);
    _game.Picture("result");
    EXPECT_EQ(TextOf("InfoPanelPlayer/Body/Coins/Text"), "+70");
    EXPECT_TRUE(
        TextOf("InfoPanelPlayer/Body/Bonus").starts_with(isRanked ? "Rider bonus +17 " : "Rider bonus +12 "));
    int coins = DataManager::Coins();
    _game.Tap(_screen + "Bottom/Corner/Home");
    // In both modes the payment takes the quarter from all 70 coins, so he gets 87 even where the
    // panel said 12.
    EXPECT_EQ(DataManager::Coins() - coins, 70 + 17);
}
