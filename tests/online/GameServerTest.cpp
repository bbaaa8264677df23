/*
 * Sends HTTP requests through the native services to a GameServerDouble and checks what goes out
 * and what comes back. The fixture starts the services for each test and ends them again. A test
 * sends something, turns frames with Until() so that replies can reach their callbacks, then
 * compares what these left behind with the requests the double recorded. DIRTWING_SERVER has to be
 * set before Post() or a download reads it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "app/Startup.h"
#include "core/ServerTime.h"
#include "engine/Engine.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "native/DlNative.h"
#include "native/HttpNative.h"
#include "native/W7SdkHandler.h"
#include "online/GameServer.h"
#include "online/RankManager.h"
#include "online/RequestSignature.h"
#include "support/GameServerDouble.h"

using testing::ElementsAre;

namespace {

class Online : public testing::Test {
protected:
    void SetUp() override {
        Files::SetFolder(
            (std::filesystem::temp_directory_path() / ("online-" + std::to_string(getpid()))).string());
        Startup::MB = SceneObject::Create("root").Add<AsyncProcessor>();
        W7SdkHandler::Instance().onStart();
    }
    void TearDown() override {
        // The services end while _server and _replies still exist: the members are destroyed only
        // after TearDown(), and callbacks from Post() write into them.
        W7SdkHandler::Instance().onAppQuit();
        std::filesystem::remove_all(Files::Folder());
    }

    // Frames as the game has them, the core's tick last, until it holds.
    template <class Condition>
    bool Until(Condition holds, int mostFrames = 1000) {
        // The condition is asked before each frame and once more after the last, so one that
        // already holds costs no frame and one met in the last frame still counts.
        for (int i = 0; i < mostFrames && !holds(); ++i) {
            Engine::Frame(0.02, false);
            W7SdkHandler::Instance().onUpdate(1);
            // Replies arrive in real time, not in frames; without the pause a thousand frames
            // could be over before the server has answered.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }
    void Post(const std::string& action) {
        W7::HttpNative::w7http_httpPost(
            std::getenv("DIRTWING_SERVER") + action, "{}",
            [this, action](bool ok, const std::string&, int code, const std::string&, int) {
                _replies.push_back(action + (ok ? " ok " : " failed ") + std::to_string(code));
            },
            "main", 0);
    }

    GameServerDouble _server;
    std::vector<std::string> _replies;
};

}  // namespace

TEST(RequestSignature, MatchesAKnownOne) {
    std::string key = "0123456789abcdef0123456789abcdef0123456789abcdef0123456789abcdef";
    DateTime now = DateTime(2024, 3, 5, 7, 8, 9) + TimeSpan::Seconds(0.75);
    RequestSignature signature(now, "dev1", "0", key);
    // Ten digits of seconds, then five of the fraction. Read as UTC the time above is 1709622489;
    // the mark starts with 1709593689, which is 28800 seconds or eight hours less, and ends with
    // 75000 for the 0.75 s.
    EXPECT_EQ(signature.Mark, "170959368975000");
    EXPECT_EQ(signature.MarkIV, "cb6c90060836341f4722119063a4bba172261884");
}

TEST_F(Online, TheClockFollowsTheServer) {
    ServerTime::UpdateServerTime();
    // Initialized is static, so this holds only if nothing in the same process has set the clock
    // before.
    EXPECT_FALSE(ServerTime::Initialized) << "no reply comes inside the question";
    ASSERT_TRUE(Until([] { return ServerTime::Initialized; }));
    EXPECT_NEAR(static_cast<double>(ServerTime::Now().ToUnix()), static_cast<double>(_server.Time), 2);

    auto request = _server.Requests().at(0);
    EXPECT_EQ(request.Action, "server_time");
    EXPECT_EQ(request.ContentType, "application/json;");
    JsonNode body = JsonNode::Parse(request.Body).value();
    // ElementsAre() compares the order too, so a key that moves fails just as a missing one does.
    EXPECT_THAT(body.Keys(),
                ElementsAre("UID", "MPID", "device_id", "FBID", "Token", "Version", "name", "Method",
                            "MPTypeUlock", "MPVersion", "api_version", "OSType", "Mark", "MarkIV"));
    EXPECT_EQ(body["Mark"].AsText().size(), 15u);
    EXPECT_EQ(body["FBID"].AsText(), "0");
}

// Nor does the log repeat it: servers that fail may send back what they were sent, with the player's keys.
TEST_F(Online, TheClockIsKeptWhenTheServerTalksNonsense) {
    ServerTime::Update(DateTime(2026, 1, 2));
    std::vector<std::string> complaints;
    Log::SetListener([&](Log::Level level, const std::string& line) {
        if (level != Log::Level::Info) complaints.push_back(line);
    });
    for (int status : {200, 500}) {
        _server.Status = status;
        for (const char* nonsense :
             {"{}", "<html>", "[1]", R"({"ServerTime":"soon"})", R"({"Token":"secret","ServerTime":)"}) {
            _server.Say(nonsense);
            // Emptied in each round, so that the single complaint waited for below belongs to this
            // reply.
            complaints.clear();
            ServerTime::UpdateServerTime();
            EXPECT_TRUE(Until([&] { return complaints.size() == 1; })) << nonsense;
            EXPECT_EQ(complaints[0].find(nonsense), std::string::npos) << complaints[0];
            EXPECT_EQ(ServerTime::Now().Date(), DateTime(2026, 1, 2)) << nonsense;
        }
    }
    // The listener holds a reference to complaints, so it has to go before that vector does.
    Log::SetListener({});
}

TEST_F(Online, EveryRequestGetsOneReplyInItsTurn) {
    _server.Status = 404;
    for (const char* action : {"a", "b", "c"}) Post(action);
    EXPECT_TRUE(_replies.empty());
    ASSERT_TRUE(Until([&] { return _replies.size() == 3; }));
    // Twenty more frames for nothing, in which a second answer to one of the requests would show.
    Until([] { return false; }, 20);
    EXPECT_THAT(_replies, testing::UnorderedElementsAre("a failed 404", "b failed 404", "c failed 404"));

    // One of the hundred places belongs to the services themselves.
    _server.Milliseconds = 200;
    // Answers now take 200 ms, so requests pile up: with one place taken, 99 posts fit and the
    // hundredth is refused with code 0. Two frames are enough to hear of it and far too short for
    // the others.
    _replies.clear();
    for (int i = 0; i < 100; ++i) Post("x");
    EXPECT_TRUE(_replies.empty()) << "nobody is answered within his call";
    EXPECT_TRUE(Until([&] { return !_replies.empty(); }, 2));
    EXPECT_THAT(_replies, ElementsAre("x failed 0")) << "there is no place for the last one";
    // Ends the services with 99 requests still open. The 400 frames that follow last at least 0.4
    // s, twice the server's delay, so a reply kept over the restart would have come by then.
    W7SdkHandler::Instance().onAppQuit();
    W7SdkHandler::Instance().onStart();
    Until([] { return false; }, 400);
    EXPECT_EQ(_replies.size(), 1u) << "nobody is called after the end";
}

TEST_F(Online, ADownloadTellsOfItsProgressAndItsEnd) {
    std::string content(3'000'000, 'x'), file = Files::Folder() + "/rides/x.bytes";
    _server.Say(content);
    unsigned most = 0;
    auto download = [&](const std::string& action) {
        W7::DlNative::w7dl_httpDownload(
            std::getenv("DIRTWING_SERVER") + action, file, false,
            [&](const std::string&, const std::string& target, int code) {
                _replies.push_back(target + " " + std::to_string(code));
            },
            "main", [&](const std::string&, unsigned downloaded, unsigned) { most = downloaded; }, "main");
    };
    download("ride");
    ASSERT_TRUE(Until([&] { return _replies.size() == 1; }));
    EXPECT_EQ(_replies[0], file + " 200");
    // The variable keeps the last figure reported, so the final report has to name all 3,000,000
    // bytes.
    EXPECT_EQ(most, content.size());
    EXPECT_EQ(Files::Read(file), content);

    // The target already holds a good ride; a failed download must report its code and leave that
    // file as it was.
    _server.Status = 404;
    download("none");
    ASSERT_TRUE(Until([&] { return _replies.size() == 2; }));
    EXPECT_EQ(_replies[1], file + " 404");
    EXPECT_EQ(Files::Read(file), content) << "an error page is no ride";
}

TEST_F(Online, RankedRacesHaveRequestsOfTheirOwn) {
    Startup::MB->StartRoutine(RankManager::HttpRequest(
        "get_weekly_time", {}, [&](bool, const std::string&, int code, const std::string&, int) {
            _replies.push_back(ToText(code));
        }));
    ASSERT_TRUE(Until([&] { return !_replies.empty(); }));
    EXPECT_THAT(_replies, ElementsAre("200"));
    JsonNode body = JsonNode::Parse(_server.Requests().at(0).Body).value();
    EXPECT_FALSE(body.Has("FBID") || body.Has("Token"));
    EXPECT_EQ(body["Method"].AsText(), "get_weekly_time");

    _replies.clear();
    auto answered = [&](const WebRequest& request) { _replies.push_back(request.Error()); };
    Startup::MB->StartRoutine(RankManager::RankRequest("post_a_game", {}, answered, answered));
    // No frame is turned here: the routine has called back before StartRoutine() returns, and the
    // count of requests stays at the one from above.
    EXPECT_THAT(_replies, ElementsAre("nothing was sent"));
    EXPECT_EQ(_server.Requests().size(), 1u);
}

TEST_F(Online, AFormIsSentAgainWithAFreshMarkAfterAnErrorOfTheServer) {
    _server.Status = 500;
    std::vector<std::string> ends;
    auto send = [&] {
        WebForm form;
        form.Add("a", "1");
        Startup::MB->StartRoutine(GameServer::MPRequest(
            "post_invites", form, [&](const WebRequest& request) { ends.push_back(request.Text()); },
            [&](const WebRequest& request) { ends.push_back(request.Error()); }));
    };
    send();
    ASSERT_TRUE(Until([&] { return !ends.empty(); }));
    EXPECT_NE(ends[0].find("Internal Server Error"), std::string::npos);
    auto requests = _server.Requests();
    // After an error of the server the form goes out five times in all before the caller hears of
    // it. The marks add up instead of replacing each other: one in the first request, five in the
    // last.
    ASSERT_EQ(requests.size(), 5u);
    for (std::size_t i = 0; i < 5; ++i) EXPECT_EQ(requests[i].Marks.size(), i + 1);

    _server.Status = 200;
    _server.Say("thanks");
    send();
    ASSERT_TRUE(Until([&] { return ends.size() == 2; }));
    EXPECT_EQ(ends[1], "thanks");
}
