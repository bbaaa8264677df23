/*
 * Runs the game's advertisements against a double of the ad library and checks what is paid,
 * reported and shown. Each test sets how the double answers loads, starts the module, and drives
 * it with simulated frames through Wait and with news through Library.Say or Library.Come. Results
 * are read from the callbacks gathered in Said, the alerts, the coins and the log of reports. Now
 * is the device's clock and moves only where a test changes it, while Wait moves only the frames.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <mutex>
#include <thread>

#include "ads/DirectAds.h"
#include "ads/NODRAAdmobManager.h"
#include "ads/NODRAAdmobSetting.h"
#include "ads/SDKManager.h"
#include "core/StartupState.h"
#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "rewards/AdService.h"
#include "support/AdsDouble.h"
#include "support/LocalServer.h"
#include "ui/AlertManager.h"
#include "ui/AudioController.h"

namespace {

constexpr const char *Video = "5", *Between = "1";  // as the reports know them

// The game's advertisements over a library that does what it is told, at a time that stands still.
class Advertisements : public testing::Test {
protected:
    void SetUp() override {
        // The process id keeps test programs that run side by side out of each other's files;
        // TearDown deletes the folder.
        Files::SetFolder(testing::TempDir() + "dirtwing-ads-" + std::to_string(getpid()));
        // Now is read on each call, so a test shifts the game's time by changing the field.
        DateTime::SetDeviceClock([this] { return DateTime::FromUnix(Now); });
        Device::SetNetwork([] { return Reachability::Lan; });
        // The same day as the clock's, so that the daily counts don't start anew in the middle of
        // a test.
        SDKManager::Instance().LastDay = DateTime::FromUnix(Now);
        StartupState::MB = SceneObject::Create("Startup").Add<AsyncProcessor>();
        AlertManager::Instance().SetMessage = Action<const std::string&, AlertType>::Free(
            [this](const std::string& text, AlertType) { Alerts.push_back(text); });
        AudioController::OnPauseSounds.Add(Action<bool>::Free([this](bool isPaused) { IsQuiet = isPaused; }));
    }
    void TearDown() override { Files::DeleteFolder(Files::Folder()); }

    void Start() {
        SDKManager::Instance().InitAdModule();
        Wait();
    }
    // Nothing sleeps here: 0.1 seconds are about five frames of 0.02, however long they take to
    // compute.
    static void Wait(double seconds = 0.1) {
        for (double time = 0; time < seconds; time += 0.02) Engine::Frame(0.02, false);
    }
    // Each answer adds a word to Said, so a test sees a second answer as well as a wrong one.
    void Watch(RewardAdSource source = RewardAdSource::Coin) {
        SDKManager::Instance().ShowRewardedVideoAd(source, 10, Action<bool>::Free([this](bool isEarned) {
                                                       Said += isEarned ? "earned " : "nothing ";
                                                   }));
    }

    // What has been reported since the last time, of one kind: "101 8 103".
    std::string Steps(const std::string& scene) {
        std::string steps;
        // Reports of other scenes are dropped here, but they count as read: after Steps(Video),
        // Steps(Between) finds only what has come since.
        for (const std::string& line : NewReports())
            if (Value(line, "scene") == scene) steps += (steps.empty() ? "" : " ") + Value(line, "action");
        return steps;
    }
    std::vector<std::string> NewReports() {
        std::vector<std::string> lines =
            Split(Files::Read(Files::Folder() + "/reports.log").value_or(""), "\n");
        // The log ends in a line break, and the empty piece behind it is no report.
        lines.pop_back();
        std::vector<std::string> fresh(lines.begin() + static_cast<std::ptrdiff_t>(_reportsRead),
                                       lines.end());
        _reportsRead = lines.size();
        return fresh;
    }
    static std::string Value(const std::string& report, const std::string& key) {
        // Skips the name before the first space. The key is compared with its equals sign, so that
        // "scene" doesn't find "scene1=0".
        for (const std::string& pair : Split(report.substr(report.find(' ') + 1), "&"))
            if (pair.starts_with(key + "=")) return pair.substr(key.size() + 1);
        return "none";
    }

    AdsDouble Library;
    long long Now = 1'709'622'489;
    std::vector<std::string> Alerts;
    std::string Said;
    bool IsQuiet = false;

private:
    std::size_t _reportsRead = 0;
};

}  // namespace

TEST_F(Advertisements, AreReportedStepByStep) {
    Start();
    // NewReports marks the whole batch as read, though only its first line is looked at.
    std::string first = NewReports().front();
    EXPECT_EQ(
        first,
        "nodra_ads uptime2=1709622489&player_time=1709622489&scene=5&action=101&ad_source=0&commercial=1&"
        "failure=0&remove_ads=0&reserve1=0&reserve2=0&reserve3=&reserve4=2.0.0&scene1=0&cid=0&"
        "completion=0&retry_show=0&mediation_type=1");
    // The clock moves between request and arrival, which is where the 3 in reserve1 comes from.
    Now += 3;
    Library.Come(AdKind::Rewarded);
    Library.Come(AdKind::Interstitial);
    Wait();
    std::string loaded = NewReports().front();
    EXPECT_EQ(Value(loaded, "action"), "103");
    EXPECT_EQ(Value(loaded, "reserve1"), "3") << "the seconds that it took";
    EXPECT_EQ(Value(loaded, "ad_source"), "5");
    EXPECT_EQ(Value(loaded, "reserve3"), "com.nodra.ad.mediation.VungleAdapter");

    Watch();
    Wait();
    EXPECT_EQ(Steps(Video), "102 3 4 7 101 8");
    EXPECT_EQ(Said, "earned ");
    SDKManager::Instance().ShowInterstitialAd(Action<bool>::Free([](bool) {}), InterAdSource::Multiplayer);
    Wait();
    EXPECT_EQ(Steps(Between), "102 1 7 101 8");
    EXPECT_EQ(SDKManager::Instance().InterstitialAdCount, 2);
}

TEST_F(Advertisements, ThatDoNotComeAreAskedForAgain) {
    Start();
    auto request = [] {
        NODRAAdmobManager::Instance().RequestRewardedVideoAd("video", false);
        Wait();
    };
    EXPECT_EQ(Steps(Video), "101 8");
    // The load from Start is still open. Five requests are turned away with 106, and the sixth
    // ends in 8 as the first load did.
    for (int i = 0; i < 6; ++i) request();
    EXPECT_EQ(Steps(Video), "101 106 101 106 101 106 101 106 101 106 101 8") << "a load that never answers";

    // The hanging load is failed by hand; the loads that follow it fail by themselves.
    Library.Loads = AdsDouble::Answer::Fails;
    Library.Say(AdKind::Rewarded, {AdNews::FailedToLoad, "lost"});
    Wait(0.5);
    EXPECT_EQ(Steps(Video), "104 101 8 104 101 8 104 101 8 104 101 8 104 101 8 104 101 8 104 101 8 104")
        << "three new tries, then those of the timer";
    // The two waits bracket the pause between tries: nothing is asked for in these 13 seconds, but
    // a video is there after 3 more.
    Wait(13);
    EXPECT_EQ(Steps(Video), "");
    Library.Loads = AdsDouble::Answer::Comes;
    Wait(3);
    EXPECT_TRUE(SDKManager::Instance().IsRewardedVideoReady());
    // Called only to mark the reports so far as read, so that the next check sees just the refused
    // show.
    Steps(Between);
    EXPECT_FALSE(NODRAAdmobManager::Instance().ShowInterstitialAd({})) << "its first load still hangs";
    EXPECT_EQ(Steps(Between), "102 10 101 106");
    for (bool isThere : {false, true}) Engine::SetFocus(isThere);
    Wait();
    EXPECT_EQ(Steps(Between), "101 8 103") << "the player has come back";
}

TEST_F(Advertisements, PayOnceAndOnlyWhatWasEarned) {
    Library.Loads = AdsDouble::Answer::Comes;
    Start();
    SDKManager& sdk = SDKManager::Instance();
    // A value other than zero shows whether a video resets it: one without a reward leaves the 5,
    // and an earned one makes it 0.
    sdk.InterAdCount = 5;
    int coins = DataManager::Coins();
    Library.IsWatched = false;
    Watch();
    Wait();
    EXPECT_TRUE(IsQuiet);
    EXPECT_EQ(Said, "") << "the reward may still come";
    // The game waits a while after the close for a reward that comes late; by now, some 0.7
    // seconds on, it has given up.
    Wait(0.6);
    EXPECT_EQ(Said, "nothing ");
    EXPECT_FALSE(IsQuiet);
    EXPECT_EQ(DataManager::Coins(), coins);
    EXPECT_EQ(sdk.InterAdCount, 5);

    struct Case {
        const char* name;
        double after;  // the close, in seconds
        const char* said;
        int coins;
    };
    // From here on the test itself says when a video opens, closes and pays.
    Library.PlaysAlone = false;
    // The two cases lie on either side of that grace: a reward 0.2 seconds after the close pays 10
    // coins, one after 0.8 seconds pays none.
    for (const Case& test :
         {Case{"a late reward", 0.2, "earned ", 10}, Case{"one too late", 0.8, "nothing ", 0}}) {
        SCOPED_TRACE(test.name);
        Said = "";
        coins = DataManager::Coins();
        Watch();
        Library.Say(AdKind::Rewarded, {AdNews::Opening});
        Library.Say(AdKind::Rewarded, {AdNews::Closed});
        Wait(test.after);
        Library.Say(AdKind::Rewarded, {AdNews::Rewarded, "coins", 1});
        Wait(1);
        EXPECT_EQ(Said, test.said);
        EXPECT_EQ(DataManager::Coins(), coins + test.coins);
    }
    // Three videos have been shown, and only the one that paid is counted.
    EXPECT_EQ(sdk.RewardedAdCount, 1);
    EXPECT_EQ(sdk.InterAdCount, 0);
}

// While a late reward of the skipped one may still come.
TEST_F(Advertisements, PayOnceWhereTheNextOneFollowsASkippedOne) {
    Library.Loads = AdsDouble::Answer::Comes;
    Start();
    int coins = DataManager::Coins();
    // The second video begins about 0.1 seconds after the skipped one, while its grace still runs.
    for (bool isWatched : {false, true}) {
        Library.IsWatched = isWatched;
        Watch();
        Wait();
    }
    // Long enough for that grace to run out, so that a second answer or payment would show. Said
    // has a single word: the skipped video gives no answer of its own.
    Wait(1);
    EXPECT_EQ(Said, "earned ");
    EXPECT_EQ(DataManager::Coins(), coins + 10);
}

// The video has told him so, but it is still on the screen.
TEST_F(Advertisements, PayWhoClosesTheGameWithHisReward) {
    Library.Loads = AdsDouble::Answer::Comes;
    Library.PlaysAlone = false;
    Start();
    int coins = DataManager::Coins();
    Watch();
    Library.Say(AdKind::Rewarded, {AdNews::Opening});
    Library.Say(AdKind::Rewarded, {AdNews::Rewarded, "coins", 1});
    // The reward is known, but without a close the coins are held back; Quit must pay them.
    Wait();
    EXPECT_EQ(DataManager::Coins(), coins);
    Engine::Quit();
    EXPECT_EQ(DataManager::Coins(), coins + 10);
}

TEST_F(Advertisements, ThatCannotBeShownLetTheGameGoOn) {
    Library.Loads = AdsDouble::Answer::Comes;
    Library.PlaysAlone = false;
    Start();
    Watch();
    // A video that can't be shown has to answer, tell the player and give the sounds back, or the
    // game would stay silent and waiting.
    Library.Say(AdKind::Rewarded, {AdNews::FailedToShow, "no memory"});
    Wait();
    EXPECT_EQ(Said, "nothing ");
    EXPECT_EQ(Alerts.size(), 1u);
    EXPECT_FALSE(IsQuiet);
    EXPECT_TRUE(SDKManager::Instance().IsRewardedVideoReady()) << "the next one is there";
    bool goesOn = false;
    AdService::Instance().AdInTheGame(Action<>::Free([&] { goesOn = true; }), InterAdSource::None);
    // Set after the ad has been asked for, so that the check below sees what the failure itself
    // does to the count.
    SDKManager::Instance().InterAdCount = 2;
    Library.Say(AdKind::Interstitial, {AdNews::FailedToShow, "no memory"});
    Wait();
    EXPECT_TRUE(goesOn);
    EXPECT_EQ(SDKManager::Instance().InterAdCount, 2) << "he hasn't seen one";
    EXPECT_FALSE(IsQuiet);
}

TEST_F(Advertisements, ThatAreNotThereHoldNobodyUp) {
    Start();
    // Clears away the reports of the first loads.
    Steps(Video);
    Watch();
    Wait(1);
    // With no video there, the callback isn't called at all; the player gets an alert instead.
    EXPECT_EQ(Said, "");
    EXPECT_EQ(Alerts.size(), 1u);
    EXPECT_FALSE(IsQuiet);
    for (int count : {1, 2, 3}) {
        SDKManager::Instance().InterAdCount = count;
        bool goesOn = false;
        AdService::Instance().LevelFinishedAd(Action<>::Free([&] { goesOn = true; }), InterAdSource::None);
        // Checked without a Wait: the game must go on within the call itself, whichever of these
        // counts it has.
        EXPECT_TRUE(goesOn);
    }
    EXPECT_FALSE(NODRAAdmobManager::Instance().ShowRewardedVideoAd({}));
    EXPECT_EQ(Steps(Video), "102 10 101 106");
    EXPECT_TRUE(Library.Shows.empty());
}

TEST_F(Advertisements, RespectWhatThePlayerHasAgreedTo) {
    // Must come before Start, which sends the first request for each of the two kinds.
    SDKManager::Instance().SetGDPRAgreedStatus(false);
    Start();
    ASSERT_EQ(Library.Requests.size(), 2u);
    EXPECT_EQ(Library.Requests[0].With.Extras["npa"], "1");
    SDKManager::Instance().SetGDPRAgreedStatus(true);
    // The failure brings a new request, and that one must carry the changed consent rather than
    // the one from the start.
    Library.Say(AdKind::Rewarded, {AdNews::FailedToLoad});
    Wait();
    EXPECT_TRUE(Library.Requests.back().With.Extras.empty());
}

// The other way to rewarded videos: two units in turn.
TEST_F(Advertisements, ComeFromTwoUnitsInTurn) {
    Library.Loads = AdsDouble::Answer::Comes;
    Library.PlaysAlone = false;
    NODRAAdmobManager& ads = NODRAAdmobManager::Instance();
    NODRAAdmobManager::Initialize("app", "between", "high|low|lost", "", true, 15, true);
    Wait();
    // Empties the list of requests as it reads it, so each call names only the rewarded units
    // asked for since the last one.
    auto asked = [&] {
        std::string units;
        for (const auto& request : std::exchange(Library.Requests, {}))
            if (request.Kind == AdKind::Rewarded) units += request.UnitId + " ";
        return units;
    };
    EXPECT_EQ(asked(), "high low ");
    EXPECT_EQ(Steps(Video), "101 8 101 8 103 103");
    // No frame passes between these two shows, so both units must have been loaded beforehand.
    EXPECT_TRUE(ads.ShowRewardedVideoAd({}));
    EXPECT_TRUE(ads.ShowRewardedVideoAd({}));
    EXPECT_EQ(asked(), "high ") << "while the low one is shown";
    Wait();
    EXPECT_TRUE(ads.ShowRewardedVideoAd({}));
    EXPECT_EQ(asked(), "low ");
    // The low unit was asked for before this change and still arrives, which allows one more show.
    // The high one, asked for by that show, stays away, so the next show is refused.
    Library.Loads = AdsDouble::Answer::Never;
    Wait();
    EXPECT_TRUE(ads.ShowRewardedVideoAd({}));
    Steps(Video);
    EXPECT_FALSE(ads.ShowRewardedVideoAd({}));
    EXPECT_EQ(Steps(Video), "10 101 106 101 8") << "the high one is on its way";
}

// Straight to the library.
TEST_F(Advertisements, CanBeShownWithoutTheRules) {
    std::string said;
    auto say = Action<bool>::Free([&](bool isFree) { said += isFree ? "free " : "wait "; });
    // Before Init the interstitial answers at once with true, so that whoever waits for it can go
    // on.
    AdManager::Interstitial.Show(say);
    EXPECT_EQ(said, "free ") << "it has never begun";
    AdManager::Init();
    Wait();
    // Nothing is loaded yet. Of these two calls one answers, with false, and one alert appears.
    AdManager::Interstitial.Show(say);
    AdManager::Rewarded.Show(Rewarded::IncentiveType::Coin, 10, say, {}, TACoinEvents::None);
    EXPECT_EQ(said, "free wait ");
    EXPECT_EQ(Alerts.size(), 1u);
    Library.Come(AdKind::Interstitial);
    Library.Come(AdKind::Rewarded);
    Wait();
    EXPECT_TRUE(AdManager::Rewarded.IsReady());
    int coins = DataManager::Coins();
    // Now that both are loaded, both answer with true, and the rewarded one pays its 10 coins.
    AdManager::Interstitial.Show(say);
    AdManager::Rewarded.Show(Rewarded::IncentiveType::Coin, 10, say, {}, TACoinEvents::None);
    Wait();
    EXPECT_EQ(said, "free wait free free ");
    EXPECT_EQ(DataManager::Coins(), coins + 10);
}

TEST_F(Advertisements, CountAnewOnEachDay) {
    SDKManager& sdk = SDKManager::Instance();
    struct Case {
        DateTime last, now;
        bool isAnew;
    };
    // The second case has the same month and a smaller day in a later year, which a comparison of
    // days or months alone would miss. The third goes back twelve hours within one day and must
    // change nothing.
    for (const Case& test : {Case{{2023, 12, 31}, {2024, 1, 1}, true}, Case{{2023, 3, 5}, {2024, 3, 1}, true},
                             Case{{2024, 3, 5, 20}, {2024, 3, 5, 8}, false}}) {
        Now = test.now.ToUnix();
        sdk.LastDay = test.last;
        sdk.RewardedAdCount = 3;
        sdk.CheckDayCount();
        EXPECT_EQ(sdk.RewardedAdCount, test.isAnew ? 0 : 3) << test.now.Format();
    }
    // 23 * 3600 + 59 * 60 + 59 = 86399, the last second of the first day.
    EXPECT_EQ(SDKManager::ConversionTimeStamp(86399), "1970/01/01 23:59:59");
}

TEST_F(Advertisements, PayFreeCoinsTenTimesADay) {
    Library.Loads = AdsDouble::Answer::Comes;
    Start();
    SceneObject& screen = SceneObject::Create("shop");
    SceneObject& offer = Resources::Load<Template>("ui/shop/FreeCoins")->Create(&screen);
    Ref<SceneObject> button = offer.Find("Button");
    int coins = DataManager::Coins();
    // Ten rounds pay 10 coins each; in the eleventh the button is hidden and isn't clicked. The
    // Wait before the check lets the offer update its button, the one after the click lets the
    // video play.
    for (int i = 1; i <= 11; ++i) {
        Wait();
        EXPECT_EQ(button->Active(), i <= 10);
        if (button->Active()) button->Get<Button>()->Clicked();
        Wait();
    }
    EXPECT_EQ(DataManager::Coins(), coins + 100);

    AdService& service = AdService::Instance();
    for (int i = 0; i < 2; ++i) {
        service.WatchAdForBikeTest(5, {});
        Wait();
    }
    // Saves the service into a section as a game record would. The same ListKeys reads it back
    // below, which repeats what happens when a record is loaded.
    auto kept = [&] {
        JsonNode section;
        RecordKeys keys = RecordKeys::Writing(section);
        service.ListKeys(keys);
        return section;
    };
    JsonNode section = kept();
    EXPECT_EQ(section["Bikes"].AsText(), "5,5") << "two tries of one bike";
    // Two of the three tries of a day are used up.
    EXPECT_EQ(service.GetTestBikeAmountLeft(), 1);
    RecordKeys keys = RecordKeys::Reading(section);
    service.ListKeys(keys);
    EXPECT_FALSE(service.IsFreeCoinsAvailable());
    // One day on, reading the old section again must not bring back yesterday's count.
    Now += 86400;
    service.ListKeys(keys);
    EXPECT_TRUE(service.IsFreeCoinsAvailable());
    // The clock now stands 399 days before the saved day. A later saved day must not lock the
    // offers until it comes round again.
    Now -= 400 * 86400;
    service.ListKeys(keys);
    EXPECT_TRUE(service.IsFreeCoinsAvailable()) << "the clock was ahead by a year";
    EXPECT_EQ(service.GetTestBikeAmountLeft(), 3);
}

// Whoever tries them out on a device follows each step from a server, and has buttons for it.
TEST_F(Advertisements, CanBeTriedOut) {
    std::mutex lock;  // the server answers in threads of its own
    std::vector<std::string> told;
    LocalServer server;
    server.Post("/steps", [&](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard held(lock);
        told.push_back(request.body + request.get_header_value("data"));
        response.set_content(R"({"code":"0"})", "application/json");
    });
    NODRAAdmobSetting& settings = NODRAAdmobSetting::Get();
    // The settings have to be in place before Start, because the steps are told from the
    // initialisation on.
    settings.AD_TEST_ADDRESS = server.Start() + "/steps";
    settings.AD_AUTO_TEST_HELPER_OPEN = settings.OPEN_AD_TEST_VIEW = true;
    Start();
    auto count = [&] {
        std::lock_guard held(lock);
        return told.size();
    };
    // The server needs real time, unlike the frames, so this sleeps 5 milliseconds per turn and
    // gives up after 4000, at least 20 seconds. Wait keeps the game running meanwhile.
    for (int i = 0; i < 4000 && count() < 6; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        Wait();
    }
    // Stopped first, because told is searched below without the lock.
    server.Stop();
    // Each entry is the body with the data header right behind it, as the handler joined them.
    EXPECT_NE(
        std::ranges::find(told, R"({"log_info":"Init execute"}{"platform":2,"protocol":"1.0.0","version":")" +
                                    Device::AppVersion + R"("})"),
        told.end());

    settings.AD_AUTO_TEST_HELPER_OPEN = false;
    Library.Come(AdKind::Rewarded);
    Wait();
    // The buttons of the test panel reach the library as well: one click, one show.
    Scene::Find("AdTest/Panel/ShowVideo")->Get<Button>()->Clicked();
    EXPECT_EQ(Library.Shows.size(), 1u);
    Wait();
    EXPECT_EQ(Scene::Find("AdTest/Panel/News")->Get<Label>()->Text(), "The video has paid");

    Device::SetNetwork([] { return Reachability::None; });
    // Gives the game time to notice the lost network; the reports up to then are dropped.
    Wait(3);
    Steps(Video);
    Library.Say(AdKind::Interstitial, {AdNews::FailedToLoad});
    Wait();
    std::string failure;
    // The failure is picked out by its action, since other reports may stand around it.
    for (const std::string& report : NewReports())
        if (Value(report, "action") == "104") failure = Value(report, "failure");
    EXPECT_EQ(failure, "2") << "there is no network";
    Device::SetNetwork([] { return Reachability::Mobile; });
    Wait(3);
    EXPECT_EQ(Steps(Video), "101 8") << "a network has come back";
}
