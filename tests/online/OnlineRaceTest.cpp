// Races against others, from the log-in to the leaderboard, against a server of our own.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

#include "app/ServerTime.h"
#include "bike/BikeControl.h"
#include "bike/GameReplay.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "level/LevelManager.h"
#include "online/MultiplayerLoadingBehaviour.h"
#include "online/MultiplayerManager.h"
#include "online/OpponentSearch.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/RequestError.h"
#include "race/GameManager.h"
#include "support/GameServerDouble.h"
#include "support/Journey.h"

namespace {

class OnlineRace : public testing::Test {
protected:
    void SetUp() override {
        _game.Start();
        ASSERT_TRUE(Until([] { return MultiplayerManager::LoggedIn; }));
    }

    // Replies take real time, in which the game goes on.
    bool Until(const std::function<bool()>& holds) {
        return _game.Until(
            [&] {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return holds();
            },
            60);
    }
    using Search = void (*)(Action<bool>);
    bool Finds(Search search) {
        std::optional<bool> found;
        search(Action<bool>::Free([&](bool answer) { found = answer; }));
        EXPECT_TRUE(Until([&] { return found.has_value(); }));
        return found.value_or(false);
    }
    void RideFor(float seconds) {
        ASSERT_TRUE(_game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }));
        EXPECT_TRUE(GameManager::ai);
        EXPECT_GT(MultiplayerManager::EnemyReplayData->Replay.Frames.size(), 500u);
        GameManager::playerControl->Unfreeze();
        GameManager::ExecuteCommand(GameCommand::PauseOff);
        _game.Wait(seconds);
    }
    GameServerDouble::Player OnServer() { return _server.PlayerOf(Device::UniqueId()); }

    GameServerDouble _server;
    // The tests run side by side, each with a player of its own.
    Journey _game{std::string("online-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
};

}  // namespace

TEST_F(OnlineRace, IsFoundRiddenAndCounted) {
    EXPECT_EQ(MultiplayerManager::PlayerName(), "Rider");
    ASSERT_TRUE(Finds(MultiplayerManager::GetLeagueGameCandidates));
    auto opponent = MultiplayerManager::LeagueCandidateOpponents[0];
    opponent->Done = true;
    opponent->Play();
    EXPECT_EQ(MultiplayerManager::CurrentOpponent, opponent);
    RideFor(2);

    std::string answer;
    MultiplayerManager::MPPostGame(ToText(MPOpponent::TrackNumber(opponent->Track)), 1, "41.23", 0, 0,
                                   Action<std::string>::Free([&](std::string text) { answer = text; }));
    MultiplayerManager::MPUpdateCups(opponent->PK_id, true);
    LevelManager::KillLevel();
    ASSERT_TRUE(Until([&] { return !answer.empty() && MultiplayerManager::Cups() > 0; }));
    EXPECT_EQ(answer, "ok");
    EXPECT_EQ(MultiplayerManager::Cups(), opponent->CupsTrackWin);
    EXPECT_EQ(MultiplayerManager::WeekCups(), opponent->CupsTrackWin);
    ASSERT_EQ(_server.Rides().size(), 1u);
    EXPECT_EQ(_server.Rides()[0].Track, opponent->Track + "_MP");

    std::string ride = Gunzip(std::string_view(_server.Rides()[0].Bytes).substr(1)).value_or("");
    EXPECT_GT(ReplayData::FromJson(ride).Replay.Frames.size(), 90u);

    bool isReady = false;
    MultiplayerManager::GetLeaderboard(LeaderboardTypes::GLOBAL, "get_leaderboard", "leaderboard", "",
                                       Action<>::Free([&] { isReady = true; }));
    ASSERT_TRUE(Until([&] { return isReady; }));
    auto me = MultiplayerManager::Leaderboard.GetGlobal().GetMe("leaderboard", "");
    ASSERT_TRUE(me);
    EXPECT_EQ(me->Cups, opponent->CupsTrackWin);
    EXPECT_EQ(me->Rank, MultiplayerManager::Rank);
}

TEST_F(OnlineRace, RankedBringsPointsUntilTheSeasonEnds) {
    auto player = OnServer();
    player.Points = 290;
    _server.Change(Device::UniqueId(), player);
    RankManager::Integral = 290;
    ASSERT_TRUE(Finds(RankManager::GetRankGame));
    auto opponent = RankManager::currentOpponent;
    opponent->Done = true;
    opponent->Play();
    RideFor(2);

    RankManager::CountRace(1);
    EXPECT_EQ(RankManager::Integral, 290 + opponent->IntegralWin);
    EXPECT_TRUE(RankRewardManager::IsUnlocked(7)) << "the first chest";
    RankManager::Integral = 0;  // the server knows better
    std::string answer;
    RankManager::RankPostGame(opponent->Track, 1, "41.23", 0, 0,
                              Action<std::string>::Free([&](std::string text) { answer = text; }));
    RankManager::RankUpdateIntegral(opponent->PK_id, true);
    ASSERT_TRUE(Until([&] { return !answer.empty() && RankManager::Integral > 0; }));
    EXPECT_EQ(answer, "ok");
    EXPECT_EQ(RankManager::Integral, 290 + opponent->IntegralWin);
    EXPECT_EQ(MultiplayerManager::RankScore(), RankManager::Integral);
    ASSERT_EQ(_server.Rides().size(), 1u);
    EXPECT_EQ(_server.Rides()[0].Track, opponent->Track + "_RP");

    DateTime end = ServerTime::ServerSundayTime;
    EXPECT_GT(end, ServerTime::Now());
    _server.Time += 8 * 86400;
    RankManager::GetSundayTime();
    ASSERT_TRUE(Until([&] { return ServerTime::ServerSundayTime > end; }));
    RankRewardManager::ResetReward();
    EXPECT_EQ(RankManager::Integral, 0);
    EXPECT_FALSE(RankRewardManager::IsUnlocked(7));
    RankManager::RankUpdateIntegral(opponent->PK_id, true);
    EXPECT_TRUE(Until([&] { return _server.Requests("cups_update_ranked").size() == 2; }));
    EXPECT_EQ(RankManager::Integral, 0);
}

// Whatever the server does, the player hears what is wrong, or races against a ride that ships with the game.
TEST_F(OnlineRace, FailsInAWayThatThePlayerUnderstands) {
    struct Case {
        const char* what;
        int status;
        std::string offer, ride;  // what it says in place of the right thing
        bool isFound;
        int requests;
        std::string sentence;
    };
    const std::string offer = R"({"friends":[{"id":"1","name":"Ada","picture":"","cups":5,"challenge":{)"
                              R"("bikeID":1,"ride":"NAME","time":30,"track":"13","track_cups_win":9,)"
                              R"("integral_win":9,"integral_lose":9,"track_cups_lose":9,"pk_id":1,)"
                              R"("ride_url":"URL"}}]})";
    auto offering = [&](const std::string& name, const std::string& url) {
        return ReplaceAll(ReplaceAll(offer, "NAME", name), "URL", url);
    };
    const std::string ride = _server.Address() + "rides/any", bad = RequestError::BadServer();
    const Case cases[] = {
        {"an error of the server", 500, "", "", false, 1, bad},
        {"nonsense", 200, "<html>", "", false, 2, bad},
        {"nobody", 200, R"({"friends":[]})", "", false, 2, bad},
        {"a ride outside its folder", 200, offering("../../gamedata", ride), "x", false, 2, bad},
        {"a ride that isn't there", 200, offering("gone", _server.Address() + "nowhere"), "", false, 1, bad},
        {"an address in the open", 200, offering("open", "http://example.org/x"), "", false, 1,
         RequestError::Offline()},
        {"a damaged ride", 200, offering("damaged", ride), "\x1f\x8b nonsense", true, 1, ""},
        {"a ride too large", 200, offering("large", ride), std::string(9 << 20, 'x'), false, 1,
         RequestError::Offline()},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        std::size_t before = _server.Requests("get_league_game").size();
        _server.Status = one.status;
        _server.Say(one.offer, "get_league_game");
        _server.Say(one.ride, "rides/any");
        MultiplayerLoadingBehaviour::ErrorMessage = "";
        EXPECT_EQ(Finds(MultiplayerManager::GetLeagueGameCandidates), one.isFound);
        EXPECT_EQ(MultiplayerLoadingBehaviour::ErrorMessage, one.sentence);
        EXPECT_EQ(_server.Requests("get_league_game").size() - before,
                  static_cast<std::size_t>(one.requests));
    }
    EXPECT_EQ(RideDownload::Running, 0);
}
