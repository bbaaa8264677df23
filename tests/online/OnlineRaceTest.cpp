// Races against others, from the log-in to the leaderboard, against a server of our own.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "bike/BikeControl.h"
#include "bike/GameReplay.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"
#include "native/library/w7http.h"
#include "online/MultiplayerLoadingBehaviour.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/RequestError.h"
#include "online/RideDownload.h"
#include "race/GameManager.h"
#include "support/OnlineGame.h"

namespace {

// Binds _server and _game to parts of _online, which therefore has to be declared before them.
// Finds() and RideFor() turn the game's callbacks and frames into plain steps, so that a test
// reads as search, ride, report and compare.
class OnlineRace : public testing::Test {
protected:
    bool Until(const std::function<bool()>& holds, float seconds = 60) {
        return _online.Until(holds, seconds);
    }
    using Search = void (*)(Action<bool>);
    bool Finds(Search search) {
        // Empty until the search calls back, which keeps "no answer yet" apart from the answer
        // false. A search that never answers fails the expectation below and counts as not found.
        std::optional<bool> found;
        search(Action<bool>::Free([&](bool answer) { found = answer; }));
        EXPECT_TRUE(Until([&] { return found.has_value(); }));
        return found.value_or(false);
    }
    void RideFor(float seconds) {
        ASSERT_TRUE(_game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }));
        EXPECT_TRUE(GameManager::ai);
        // The opponent's replay has to be filled by now; rides that replace a bad one must pass
        // this too.
        EXPECT_GT(MultiplayerManager::EnemyReplayData->Replay.Frames.size(), 500u);
        GameManager::playerControl->Unfreeze();
        GameManager::ExecuteCommand(GameCommand::PauseOff);
        _game.Wait(seconds);
    }
    GameServerDouble::Player OnServer() { return _online.OnServer(); }

    OnlineGame _online;
    GameServerDouble& _server = _online.Server;
    Journey& _game = _online.Game;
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
    // The level is torn down before either answer has been waited for, so what is sent must not
    // lean on it any longer.
    LevelManager::KillLevel();
    ASSERT_TRUE(Until([&] { return !answer.empty() && MultiplayerManager::Cups() > 0; }));
    EXPECT_EQ(answer, "ok");
    // This player begins with no cups, so after one win the total and the week's sum both equal
    // what the opponent was worth.
    EXPECT_EQ(MultiplayerManager::Cups(), opponent->CupsTrackWin);
    EXPECT_EQ(MultiplayerManager::WeekCups(), opponent->CupsTrackWin);
    ASSERT_EQ(_server.Rides().size(), 1u);
    EXPECT_EQ(_server.Rides()[0].Track, opponent->Track + "_MP");

    // A stored ride is one leading byte followed by a gzip stream, so the first byte is cut off.
    // An empty ride would make substr() throw; one that cannot be unpacked becomes an empty text.
    std::string ride = Gunzip(std::string_view(_server.Rides()[0].Bytes).substr(1)).value_or("");
    EXPECT_GT(ReplayData::FromJson(ride).Replay.Frames.size(), 90u);

    bool isReady = false;
    MultiplayerManager::GetLeaderboard(LeaderboardTypes::GLOBAL, "get_leaderboard", "leaderboard", "",
                                       Action<>::Free([&] { isReady = true; }));
    ASSERT_TRUE(Until([&] { return isReady; }));
    LeaderboardRecordList& world = MultiplayerManager::Leaderboard.GetGlobal();
    for (int i = 0; i < world.GetLength(); ++i) EXPECT_NE(world.GetItem(i)->Name, "");
    auto me = world.GetMe("leaderboard", "");
    ASSERT_TRUE(me);
    EXPECT_EQ(me->Cups, opponent->CupsTrackWin);
    EXPECT_EQ(me->Rank, MultiplayerManager::Rank);
}

// Else the server's next number would take back what he has won meanwhile.
TEST_F(OnlineRace, TellsOfARaceThatWasNotAnsweredWithTheNextOne) {
    int won = 0;
    // The first race ends in an error, the second is answered. The wins are added up here and set
    // by hand, so game and server must both arrive at the sum of two races.
    for (int status : {500, 200}) {
        ASSERT_TRUE(Finds(MultiplayerManager::GetLeagueGameCandidates));
        auto opponent = MultiplayerManager::LeagueCandidateOpponents[0];
        MultiplayerManager::SetCups(won += opponent->CupsTrackWin);
        _server.Status = status;
        std::size_t before = _server.Requests("cups_update").size();
        MultiplayerManager::MPUpdateCups(opponent->PK_id, true);
        ASSERT_TRUE(Until([&] { return _server.Requests("cups_update").size() > before; }));
        // Half a second for the reply to be taken in while the status still stands; only then may
        // it go back to 200, which the next search needs.
        Until([] { return false; }, 0.5f);
        _server.Status = 200;
    }
    EXPECT_TRUE(Until([&] { return OnServer().Cups == won && MultiplayerManager::Cups() == won; }, 5));
    // One update that failed, then that one again together with the new one: 1 + 2 = 3.
    EXPECT_EQ(_server.Requests("cups_update").size(), 3u);
}

TEST_F(OnlineRace, RankedBringsPointsUntilTheSeasonEnds) {
    auto player = OnServer();
    // Ten short of the second rank, which begins at 300. Server and game each keep the points, so
    // both are set.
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
    // The win carries the points past 300 into rank two. Keys run against the ranks: rank two has
    // key 7, as rank five has key 4 in RankTest.cpp.
    EXPECT_TRUE(RankRewardManager::IsUnlocked(7)) << "the first chest";
    // With the local points wiped, the value waited for below has to come from the server's
    // answer.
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
    // Eight days are more than a week, so the next end of the season lies later whatever day it is
    // today.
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

// An opponent whose ride has that name and address, in both modes.
static std::string Offering(const std::string& name, const std::string& url, const char* track = "13") {
    // The words in capitals are filled in below and differ from the lower-case keys, so replacing
    // them leaves the keys alone. The challenge carries both the track_cups and the integral
    // values, which is why one offer serves both modes.
    const std::string offer = R"({"friends":[{"id":"1","name":"Ada","picture":"","cups":5,"challenge":{)"
                              R"("bikeID":1,"ride":"NAME","time":30,"track":"TRACK","track_cups_win":9,)"
                              R"("integral_win":9,"integral_lose":9,"track_cups_lose":9,"pk_id":1,)"
                              R"("ride_url":"URL"}}]})";
    return ReplaceAll(ReplaceAll(ReplaceAll(offer, "NAME", name), "URL", url), "TRACK", track);
}

// Whatever the server does, the player hears what is wrong, or races against a ride that ships with the game.
TEST_F(OnlineRace, FailsInAWayThatThePlayerUnderstands) {
    struct Case {
        const char* what;
        int status;
        std::string offer, ride;  // what it says in place of the right thing
        bool isFound;
        // How often get_league_game is asked: nonsense, an empty list and a ride outside its
        // folder lead to a second try, the other cases do not.
        int requests;
        std::string sentence;
    };
    const std::string ride = _server.Address() + "rides/any", bad = RequestError::BadServer();
    const std::string nowhere = "http://127.0.0.1:1/";  // nobody listens there
    // The oversized answer is a valid offer followed by 5,242,880 spaces, so its size alone can be
    // the reason to refuse it. The damaged ride is the one case that still finds an opponent,
    // without any sentence, as the track's own ride steps in.
    const Case cases[] = {
        {"an error of the server", 500, "", "", false, 1, bad},
        {"nonsense", 200, "<html>", "", false, 2, bad},
        {"nobody", 200, R"({"friends":[]})", "", false, 2, bad},
        {"more than anybody can read", 200, Offering("any", ride) + std::string(5 << 20, ' '), "x", false, 1,
         bad},
        {"a ride outside its folder", 200, Offering("../../gamedata", ride), "x", false, 2, bad},
        {"a ride that isn't there", 200, Offering("gone", _server.Address() + "nowhere"), "", false, 1, bad},
        {"an address in the open", 200, Offering("open", "http://example.org/x"), "", false, 1,
         RequestError::Offline()},
        {"a refused connection", 200, Offering("refused", nowhere + "x"), "", false, 1,
         RequestError::Offline()},
        {"a damaged ride", 200, Offering("damaged", ride), "\x1f\x8b nonsense", true, 1, ""},
        {"a ride too large", 200, Offering("large", ride), std::string(9 << 20, 'x'), false, 1,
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
    // Each failure has to give its place back, since only five downloads run at once.
    EXPECT_EQ(RideDownload::Running, 0);

    // A ride that takes too long, and a server that isn't there at all.
    _server.Say("", "get_league_game");
    // The ride is allowed 0.3 s but the server takes 0.6 s to answer, so it is the download that
    // runs out of time.
    RideDownload::MostSeconds = 0.3;
    _server.Milliseconds = 600;
    EXPECT_FALSE(Finds(MultiplayerManager::GetLeagueGameCandidates));
    EXPECT_EQ(MultiplayerLoadingBehaviour::ErrorMessage, RequestError::TooSlow());
    w7http_setTimeout(1, 1);
    _server.Milliseconds = 1200;
    for (Search search : {&MultiplayerManager::GetLeagueGameCandidates, &RankManager::GetRankGame}) {
        MultiplayerLoadingBehaviour::ErrorMessage = "";
        EXPECT_FALSE(Finds(search));
        EXPECT_EQ(MultiplayerLoadingBehaviour::ErrorMessage, RequestError::TooSlow());
    }
    setenv("DIRTWING_SERVER", nowhere.c_str(), 1);
    for (Search search : {&MultiplayerManager::GetLeagueGameCandidates, &RankManager::GetRankGame}) {
        MultiplayerLoadingBehaviour::ErrorMessage = "";
        EXPECT_FALSE(Finds(search));
        EXPECT_FALSE(MultiplayerLoadingBehaviour::ErrorMessage.empty());
        EXPECT_NE(MultiplayerLoadingBehaviour::ErrorMessage, bad);
    }
}

TEST_F(OnlineRace, ARideThatCannotBeReadOrStoredIsReplacedByTheTracksOwn) {
    const std::string ride = _server.Address() + "rides/1_MP";
    _server.Say(Offering("any", ride), "get_league_game");
    _server.Say(Offering("any", ride, "1003"), "get_league_game_ranked");
    // The first round sends a ride that cannot be unpacked, the second meets caches that cannot be
    // written. In either case both modes have to come up with a ride that can really be raced.
    for (bool isFull : {false, true}) {
        SCOPED_TRACE(isFull);
        _server.Say(isFull ? "" : "\x1f\x8b nonsense", "rides/1_MP");
        for (const char* cache : {"/mp-cache", "/rank-cache"}) {
            if (!isFull) continue;
            Files::DeleteFolder(Files::Folder() + cache);
            // A plain file takes the folder's place, so nothing can be written below it, whatever
            // rights the test runs with.
            std::ofstream(Files::Folder() + cache) << "no folder";
        }
        ASSERT_TRUE(Finds(MultiplayerManager::GetLeagueGameCandidates));
        auto opponent = MultiplayerManager::LeagueCandidateOpponents[0];
        EXPECT_TRUE(opponent->Fallback);
        opponent->Done = true;
        opponent->Play();
        RideFor(1);
        ASSERT_TRUE(Finds(RankManager::GetRankGame));
        auto ranked = RankManager::currentOpponent;
        EXPECT_TRUE(ranked->Fallback);
        ranked->Done = true;
        ranked->Play();
        RideFor(1);
    }
}

// Reading it would hold the game for seconds, and take all the memory that there is.
TEST_F(OnlineRace, ASmallFileWithAHugeRideIsReplacedToo) {
    std::string ride = Files::Read(Resources::StreamingPath("1_MP.bytes")).value_or("");
    std::string text = Gunzip(std::string_view(ride).substr(1)).value_or("");
    // It goes in right after the opening brace, so the text stays valid JSON. The 9,437,184 equal
    // letters pack down to a small file, so a limit on the download alone would not notice them.
    text.insert(1, "\"Ballast\":\"" + std::string(9 << 20, 'x') + "\",");
    _server.Say(Offering("any", _server.Address() + "rides/any"), "get_league_game");
    for (bool isHuge : {false, true}) {
        // The name stays "any" in both rounds, so a ride kept from the first must not stand in for
        // the second. The leading byte is put back in front of the new gzip stream.
        _server.Say(isHuge ? ride[0] + Gzip(text, 1) : ride, "rides/any");
        ASSERT_TRUE(Finds(MultiplayerManager::GetLeagueGameCandidates));
        EXPECT_EQ(MultiplayerManager::LeagueCandidateOpponents[0]->Fallback, isHuge);
    }
}

TEST_F(OnlineRace, TheServersProfileIsTakenAsFarAsItIsSound) {
    auto logIn = [&](const std::string& profile) {
        std::size_t before = _server.Requests("get_user_info").size();
        _server.Say(profile, "get_user_info");
        MultiplayerManager::LoggedIn = false;
        MultiplayerManager::MPConnect();
        EXPECT_TRUE(Until([&] { return _server.Requests("get_user_info").size() > before; }));
        // The outcome is left to the caller, as some profiles are meant to be refused; those cost
        // the full two seconds.
        Until([] { return MultiplayerManager::LoggedIn; }, 2);
    };
    logIn(R"({"PlayerID":"one","cups":-5,"cups_weekly":"7","rankScore":1,"rankScore_last_week":2,)"
          R"("name":"ABCDEFGHIJKL<b>\n","ServerTime":0})");
    EXPECT_TRUE(MultiplayerManager::LoggedIn);
    // Minus five becomes 0, the text "7" is read as 7, and of the long name eleven letters and two
    // dots remain.
    EXPECT_EQ(MultiplayerManager::Cups(), 0);
    EXPECT_EQ(MultiplayerManager::WeekCups(), 7);
    EXPECT_EQ(MultiplayerManager::PlayerName(), "ABCDEFGHIJK..");

    // Without cups and scores the profile is refused and its name dropped. Yet the id "two" stays,
    // as the next log-in shows, which brings no id of its own.
    logIn(R"({"PlayerID":"two","name":"Else"})");
    EXPECT_FALSE(MultiplayerManager::LoggedIn);
    logIn(R"({"cups":9,"cups_weekly":7,"rankScore":1,"rankScore_last_week":2})");
    EXPECT_TRUE(MultiplayerManager::LoggedIn);
    EXPECT_EQ(MultiplayerManager::Cups(), 9);
    EXPECT_EQ(MultiplayerManager::PlayerID, "two");
    EXPECT_EQ(MultiplayerManager::PlayerName(), "ABCDEFGHIJK..");

    // A new name goes out whole, in place of the old one.
    MultiplayerManager::tempName = "Quite long, this";
    MultiplayerManager::MPNameChange();
    ASSERT_TRUE(Until([] { return MultiplayerManager::ChangedName == 1; }));
    // Shortening is for display: PlayerName() cuts long names, while the server gets all sixteen
    // characters.
    EXPECT_EQ(OnServer().Name, "Quite long, this");

    std::string before = MultiplayerManager::MPID;
    // Logging out raises the number in the id from 0 to 1, so UpdateMPID() gives the same device a
    // new identity.
    MultiplayerManager::FBLogOut();
    MultiplayerManager::UpdateMPID();
    EXPECT_EQ(before, "AN-0-" + Device::UniqueId());
    EXPECT_EQ(MultiplayerManager::MPID, "AN-1-" + Device::UniqueId());
}

TEST_F(OnlineRace, InvitedFriendsBringCoinsOnce) {
    Preferences::SetInt("HasInvited", 1);
    struct Case {
        int paid, coming, coins;
        bool isAll;
    };
    // One new friend alone is worth 25,000, but three bring 125,000 and four 175,000, more than
    // 25,000 each. A negative count of friends already paid does not spoil the sum.
    // HasInvitedEveryone is set only by the last case, which therefore stands at the end.
    for (const Case& one :
         {Case{1, 3, 125000, false}, {-7, 1, 25000, false}, {2, 0, 0, false}, {3, 4, 175000, true}}) {
        int coins = DataManager::Coins();
        std::size_t before = _server.Requests("get_invite_bonus").size();
        _server.Say("{\"bonus_received\":" + ToText(one.paid) + ",\"bonus_new\":" + ToText(one.coming) + "}",
                    "get_invite_bonus");
        MultiplayerManager::GetInviteBonus();
        EXPECT_TRUE(Until([&] { return _server.Requests("get_invite_bonus").size() > before; }));
        Until([&] { return DataManager::Coins() != coins; }, one.coins ? 20 : 0.5f);
        EXPECT_EQ(DataManager::Coins() - coins, one.coins) << one.paid;
        EXPECT_EQ(Preferences::GetInt("HasInvitedEveryone"), one.isAll);
    }
}

TEST_F(OnlineRace, PortraitsAreFetchedOnceAndOnlyKeptIfTheyArePictures) {
    _game.Picture("portrait");
    // A picture of the game itself serves as the portrait. The path is relative, so it depends on
    // the folder the tests are run from.
    std::string png = Files::Read("build/shots/" + _online.Name + "-portrait.png").value_or("");
    _server.Say(png, "pictures/7/picture");
    _server.Say("<html>no such rider</html>", "pictures/8/picture");
    Ref<Image> image = SceneObject::Create("Portrait").Add<Image>();
    auto fetch = [&](const std::string& id) {
        std::optional<bool> shown;
        MultiplayerManager::GetPicture("", id, image,
                                       Action<bool>::Free([&](bool isShown) { shown = isShown; }));
        EXPECT_TRUE(Until([&] { return shown.has_value(); }));
        return shown.value_or(false);
    };
    EXPECT_FALSE(fetch("0"));
    EXPECT_FALSE(fetch("8"));
    EXPECT_FALSE(image->Sprite);
    EXPECT_TRUE(fetch("7"));
    EXPECT_TRUE(fetch("7"));
    EXPECT_TRUE(image->Sprite);
    // The second fetch of 7 came from the cache, and the page sent for 8 was not stored, hence one
    // request and one file.
    EXPECT_EQ(_server.Requests("pictures/7/picture").size(), 1u);
    EXPECT_EQ(Files::List(Files::Folder() + "/mp-cache").size(), 1u);

    image->Sprite = {};
    _server.Say(png, "pictures/9/picture");
    // The same image is asked to show 9 and, before that has arrived, 0. The late portrait is
    // still stored, giving two files, but must not be shown.
    MultiplayerManager::GetPicture("", "9", image);
    EXPECT_FALSE(fetch("0"));
    EXPECT_TRUE(Until([] { return Files::List(Files::Folder() + "/mp-cache").size() == 2; }));
    EXPECT_FALSE(image->Sprite) << "it shows somebody else by now";
}

TEST_F(OnlineRace, OnlyFiveDownloadsBeginAtOnce) {
    _server.Milliseconds = 20;
    int loaded = 0;
    for (int i = 0; i < 7; ++i)
        MultiplayerManager::GetRide(_server.Address() + "rides/1_MP", "ride" + ToText(i),
                                    Action<bool>::Free([&](bool isLoaded) { loaded += isLoaded; }));
    _game.Wait(0.04f);
    // Seven are asked for and five have begun; the other two wait for a place. Distinct names keep
    // one ride from serving for another.
    EXPECT_EQ(RideDownload::Running, 5);
    EXPECT_TRUE(Until([&] { return loaded == 7; }));
}

TEST_F(OnlineRace, WhatNobodyUsesForAWeekIsForgotten) {
    const std::string rides[] = {Files::Folder() + "/mp-cache/old.bytes",
                                 Files::Folder() + "/rank-cache/old.bytes"};
    for (const std::string& old : rides) Files::Write(old, "ride");
    for (double days : {6.9, 8.0}) {
        // The files keep their real dates and the server's clock moves instead: at 6.9 days they
        // must stay, at 8 they must go. The order matters, as they are written only once.
        ServerTime::Update(DateTime::UtcNow() + TimeSpan::Days(days));
        MultiplayerManager::CleanUpOldFiles();
        for (const std::string& old : rides) EXPECT_EQ(Files::Exists(old), days < 7) << old;
    }
}
