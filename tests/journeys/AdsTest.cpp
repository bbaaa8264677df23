/*
 * Follows advertisements from the request to the moment the game goes on. The first test uses the
 * game's own advertisements and real time; the others steer a double through its Loads answer and
 * read from its Shows what was really shown. Rewarded videos must pay only when watched to the
 * end, while those between races come after a warning and must not get in the way of what happens
 * meanwhile. Callbacks write into local variables, which the checks read after letting the game
 * run on.
 */
#include <gtest/gtest.h>

#include <thread>

#include "ads/SDKManager.h"
#include "app/Startup.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelState.h"
#include "data/RecordFile.h"
#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "race/GameManager.h"
#include "rewards/AdService.h"
#include "screens/LeavingGate.h"
#include "support/Race.h"
#include "ui/UIManager.h"

// The game's own advertisements, as a player meets them. They come on a thread of their own, in real time.
TEST(Advertisements, CoverTheGameAndLetItGoOnWhereItStood) {
    Journey game("ads");
    // Takes the double away before the start, so that the game brings up its own advertisements.
    AdLibrary::Use(nullptr);
    game.Start();
    SDKManager& sdk = SDKManager::Instance();
    // Until moves the game's time, but the advertisements load in real time on another thread. The
    // short sleep at each check gives that thread a chance to get ready before the limit is used
    // up.
    auto soon = [&](auto holds) {
        return game.Until([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            return holds();
        });
    };
    auto isShown = [] { return bool(Scene::Find("Advertisement")); };
    ASSERT_TRUE(soon([&] { return sdk.IsRewardedVideoReady() && sdk.IsInterstitialVideoReady(); }));
    game.OpenLevel("1");
    game.Wait(1);

    int coins = DataManager::Coins();
    std::vector<bool> answers;
    auto watch = [&] {
        sdk.ShowRewardedVideoAd(RewardAdSource::Coin, 10,
                                Action<bool>::Free([&](bool earned) { answers.push_back(earned); }));
        game.Wait(0.5f);
    };
    watch();
    ASSERT_TRUE(isShown());
    // Taken while the video covers the game. Five seconds of game time later the bike must stand
    // in exactly the same place.
    vec3 place = GameManager::player->Position();
    game.Wait(1);
    game.Picture("video");
    game.Wait(4);
    game.Picture("reward");
    EXPECT_EQ(GameManager::player->Position(), place);
    EXPECT_TRUE(soon([&] { return answers.size() == 1; }));
    EXPECT_EQ(answers, std::vector{true});
    EXPECT_EQ(DataManager::Coins(), coins + 10);
    // The coins must be in the file by now as well, so that a player who quits right after the
    // video keeps them.
    EXPECT_EQ(RecordFile::Read(DataManager::GameDataFilePath())["info"]["Coins"].AsInt(), coins + 10);
    EXPECT_FALSE(isShown());
    EXPECT_FALSE(Standstill::IsOn());

    ASSERT_TRUE(soon([&] { return sdk.IsRewardedVideoReady(); }));
    watch();
    // Closed half a second in, the video answers false and pays nothing: the coins stay at the 10
    // earned by the first one.
    game.Tap("Advertisement/Close");
    EXPECT_TRUE(soon([&] { return answers.size() == 2; }));
    EXPECT_EQ(answers, (std::vector{true, false}));
    EXPECT_EQ(DataManager::Coins(), coins + 10);
    game.Picture("skipped");

    UIManager::ToggleScreen(GameScreenType::PopupAdTips, true);
    game.Wait(0.5f);
    game.Picture("tips");
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, false);

    bool goesOn = false;
    sdk.ShowInterstitialAd(Action<bool>::Free([&](bool) { goesOn = true; }), InterAdSource::None);
    game.Wait(1);
    game.Picture("between");
    ASSERT_TRUE(isShown());
    EXPECT_FALSE(Scene::Find("Advertisement/Close")) << "it wants three seconds";
    // One second and two and a half make 3.5, so the closing button is there by now. The
    // advertisement still doesn't leave by itself; the game waits for the tap.
    game.Wait(2.5f);
    game.Picture("between-end");
    EXPECT_FALSE(goesOn);
    game.Tap("Advertisement/Close");
    EXPECT_TRUE(soon([&] { return goesOn; }));
}

// Some riders come for six videos, and nobody watches one of them twice.
TEST(Advertisements, CountForABikeAtOnce) {
    Journey game("bike-for-videos");
    game.Ads.Loads = AdsDouble::Answer::Comes;
    game.Start();
    auto bike = BikeLineupManager::data().GetBikeByID(6);
    AdService::Instance().WatchBikeAd(bike, {});
    game.Wait(0.1f);
    // The view counts in memory and in the bike's own file within a tenth of a second.
    EXPECT_EQ(bike->AdsWatched, 1);
    EXPECT_EQ(RecordFile::Read(DataManager::BikeCacheFilePath() + "6.qelo")["AdsWatched"].AsInt(), 1);
}

// The bike rolls on under the warning, and may get somewhere before the advertisement comes.
TEST(Advertisements, ComeBeforeTheTenthRestart) {
    Race race;
    race.Game.Ads.Loads = AdsDouble::Answer::Comes;
    for (bool isThere : {false, true}) Engine::SetFocus(isThere);
    ASSERT_TRUE(race.Game.Until([] { return SDKManager::Instance().IsInterstitialVideoReady(); }));
    // Gives back a condition instead of an answer, so that it can be handed to Until or called at
    // once. The type is captured by value because the condition outlives the call.
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    struct Case {
        const char* name;
        void (*meanwhile)();
        GameScreenType next;
        // How many advertisements must have been shown at the end: one if the warning ran its
        // course, none if the ride ended or began anew under it.
        std::size_t shows;
    };
    const Case cases[] = {
        {"nothing", [] {}, GameScreenType::PreGame, 1},
        {"a pit", [] { GameManager::ExecuteCommand(GameCommand::Reset); }, GameScreenType::PreGame, 0},
        {"a crash", [] { GameManager::BikeJustDied(); }, GameScreenType::Crash, 0},
        {"the finish", [] { GameManager::PlayerJustFinished(); }, GameScreenType::PostGame, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        race.Do(GameCommand::HardReset);
        race.Ride(0.5f);
        race.Game.Ads.Shows.clear();
        // Nine restarts are behind the player, so the tap on the next line makes the tenth. The
        // list was emptied before, so that only this case counts.
        LevelState::resetAdNums = 9;
        race.Game.Tap("Game/RestartButton");
        EXPECT_TRUE(isOn(GameScreenType::PopupAdTips)());
        race.Game.Wait(0.5f);
        test.meanwhile();
        EXPECT_TRUE(race.Game.Until(isOn(test.next), 4));
        // An advertisement that was merely delayed would come now, over the next screen, and be
        // counted.
        race.Game.Wait(2);
        EXPECT_TRUE(isOn(test.next)());
        EXPECT_FALSE(isOn(GameScreenType::PopupAdTips)());
        EXPECT_EQ(race.Game.Ads.Shows.size(), test.shows);
    }
}

// Every second way out of a race, after a word of warning.
TEST(Advertisements, ComeOnTheSecondWayOut) {
    Journey game("ways-out");
    game.Ads.Loads = AdsDouble::Answer::Comes;
    game.Start();
    Component& host = *Startup::instance;
    int left = 0;
    // The gate runs the action once the way is free, so left counts the exits that were really let
    // through.
    auto leave = [&] {
        LeavingGate::Pass(host, InterAdSource::SuccessAndBackToHome, Action<>::Free([&] { ++left; }));
    };
    leave();
    EXPECT_EQ(left, 1);
    leave();
    // After 0.8 seconds the warning still stands and nothing has been shown; after 1.3 it is gone,
    // the advertisement has come and the exit has gone through.
    game.Wait(0.8f);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupAdTips));
    EXPECT_TRUE(game.Ads.Shows.empty());
    EXPECT_EQ(left, 1);
    game.Wait(0.5f);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupAdTips));
    EXPECT_EQ(game.Ads.Shows.size(), 1u);
    EXPECT_EQ(left, 2);
    leave();
    EXPECT_EQ(left, 3) << "it counts anew";
}
