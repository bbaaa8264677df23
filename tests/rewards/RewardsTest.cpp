/*
 * Plays the reward systems through a running game whose clock stands still until a test moves it.
 * Tests either call the services directly or open a screen and tap its buttons, then compare the
 * coin balance with a sum kept by hand. Reloading the saved data between steps shows whether a
 * reward was booked for good or only in memory. The services are singletons shared with the game,
 * so a reference taken early in a test still shows what later taps and reloads do.
 */
#include <gtest/gtest.h>

#include "data/AchievementData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "data/OnlineProfile.h"
#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "race/BoostManager.h"
#include "rewards/AdService.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/DailyMissionData.h"
#include "rewards/ReturningRewardService.h"
#include "rewards/RewardChestManager.h"
#include "rewards/RollOverDay.h"
#include "rewards/SubscriptionService.h"
#include "rewards/wheel/SpinManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

using Screen = GameScreenType;

// Gives each test a started game, 2.2 seconds in, with ads that load and one race already counted.
class Rewards : public testing::Test {
protected:
    void SetUp() override {
        // The lambda reads _now on each call, so a test moves the time just by assigning to _now.
        // It is set before Start, or the game would begin with another date.
        DateTime::SetDeviceClock([this] { return _now; });
        _game.Ads.Loads = AdsDouble::Answer::Comes;
        _game.Start();
        _game.Wait(2.2f);
        DataManager::RaceCount = 1;
    }
    // The game is killed after the next frame, and begins again.
    static void Restart() {
        Engine::Frame(0.02, false);
        // The singletons stay alive here, so loading over them stands in for a new process: what
        // wasn't saved by now should be gone.
        DataManager::LoadData();
    }
    // Books a win by hand. The level is an index into the list, and each call adds 3 stars without
    // looking whether that level was won before.
    static void Win(int level) {
        LevelData& levels = LevelLineupManager::data();
        levels.SetSelectedRecord(levels.GetLevelFromList(level));
        levels.SelectedRecord()->LevelCollected.Finished = true;
        levels.SelectedRecord()->LevelCollected.BestStars = 3;
        DataManager::SetStars(DataManager::Stars() + 3);
        DataManager::Flush();
    }
    // A missing object gives "(none)", so a wrong path fails a comparison with a readable text
    // instead of following an empty reference.
    static std::string Text(const std::string& object) {
        Ref<SceneObject> found = Scene::Find(object);
        return found ? found->Get<Label>()->Text() : "(none)";
    }
    // What the counter on that screen has come to.
    void ExpectCounted(const std::string& screen) {
        // The balance is booked at once while the counter on the screen runs after it, hence up to
        // 8 seconds for the two to agree.
        std::string coins = std::to_string(DataManager::Coins());
        EXPECT_TRUE(_game.Until([&] { return Text(screen + "/Coins/Text") == coins; }, 8))
            << Text(screen + "/Coins/Text") << " in place of " << coins;
    }
    // The wait lets the screen settle before its picture is taken; the daily gifts need longer and
    // pass 2.5.
    void Show(Screen screen, const std::string& picture, float seconds = 1.5f) {
        UIManager::ToggleScreen(screen, true);
        _game.Wait(seconds);
        _game.Picture(picture);
    }

    DateTime _now{2026, 3, 2, 8, 0, 0, DateKind::Utc};
    // GoogleTest sets the current test before it builds the fixture, so the name is there already
    // and differs from test to test.
    Journey _game{std::string("rewards-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
};

}  // namespace

TEST_F(Rewards, OfSevenDaysArePaidOnce) {
    DailyCheckInManager& gifts = DailyCheckInManager::Instance();
    DailyMissionData& missions = DailyMissionData::Instance();
    SubscriptionService& prizes = SubscriptionService::Instance();
    RewardChestManager& chests = RewardChestManager::Instance();
    int coins = DataManager::Coins(), weekly = 0;
    int revives = BoostManager::GetBoost(BoostManager::BoostType::Revive).Count;
    // Coins in each day's gift, 300 over the week; a 0 is a day whose gift holds none.
    const int giftCoins[] = {100, 0, 200, 0, 0, 0, 0};
    for (int day = 1; day <= 7; ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        // Has to come first: it puts the mission back to 0 and the bike tests back to 3 for the
        // new day.
        RollOverDay();
        EXPECT_EQ(missions.taskProgress.at(DailyMissionType::Complete_10_Single), 0);
        EXPECT_EQ(AdService::Instance().GetTestBikeAmountLeft(), 3);
        AdService::Instance().WatchAdForBikeTest(2, {});
        _game.Wait(0.1f);
        EXPECT_EQ(AdService::Instance().GetTestBikeAmountLeft(), 2);
        for (int time = 0; time < 2; ++time) {  // whatever is asked for twice is paid once
            // GetRewardDay counts the gifts taken so far: on day 1 it is 0, gift 1 is collected,
            // and it becomes 1. The second pass starts from reloaded data, finds nothing to
            // collect, and the number must stay.
            if (gifts.CanCollectNext()) gifts.CollectNext({}, gifts.GetRewardDay() + 1);
            EXPECT_EQ(gifts.GetRewardDay(), day);
            prizes.ReceiveReward(true);
            // Adds 1 when the weekly prize is paid, on whichever day that is. The balance below
            // allows 300 coins for it, and the week must end with exactly one.
            weekly += prizes.ReceiveReward(false);
            EXPECT_FALSE(missions.CollectReward(0, {})) << "not done yet, or paid already";
            // Ten races finish the mission, in the first pass only. The check after them sees true
            // once, then false, although the mission is still complete.
            for (int race = 0; race < 10 && time == 0; ++race)
                missions.AddMissionProgress(DailyMissionType::Complete_10_Single);
            EXPECT_EQ(missions.CollectReward(0, {}), time == 0);
            Restart();
        }
        // Gift, 50 for the daily prize and 100 for the mission: day 1 makes 100 + 50 + 100 = 250,
        // day 2 only 150.
        coins += giftCoins[day - 1] + 50 + 100;
        EXPECT_EQ(DataManager::Coins(), coins + 300 * weekly);
        _now = _now + TimeSpan::Days(1);
    }
    EXPECT_EQ(weekly, 1);
    EXPECT_EQ(DataManager::TicketsOwned, 2) << "the seventh gift is a ticket";
    EXPECT_TRUE(gifts.MaxRewardsRecieved());
    coins = DataManager::Coins();

    // Four wins make 12 stars and four finished levels, enough for the first tier of both chests.
    for (int level = 0; level < 4; ++level) Win(level);
    for (RewardChestType chest : {RewardChestType::Star, RewardChestType::Level}) {
        ASSERT_TRUE(chests.CanClaim(chest));
        for (int time = 0; time < 2; ++time) {
            chests.ClaimReward(chest);
            Restart();
            EXPECT_EQ(DataManager::Coins(), coins + 100);
        }
        coins += 100;
        EXPECT_EQ(chests.GetChestTypeTier(chest), 1);
    }
    // The number was read before day 1, so this one revive is all that the week and both chests
    // gave together.
    EXPECT_EQ(BoostManager::GetBoost(BoostManager::BoostType::Revive).Count, revives + 1);

    // 50 hours away, and the game ends badly right after the gift.
    DataManager::LastCloseTimestamp = _now;
    DataManager::Flush();
    _now = _now + TimeSpan::Hours(48);
    // After 48 hours nothing is due yet; 2 more make it 50, and the reward is there.
    EXPECT_FALSE(ReturningRewardService::Instance().GetReward());
    _now = _now + TimeSpan::Hours(2);
    ReturningRewardService::Instance().Check();
    _game.Wait(1);
    _game.Picture("welcome");
    // Neither the loss of focus nor the reload may use up a reward that is shown but not
    // collected. It goes with the tap, which pays 150.
    Engine::SetFocus(false);
    Restart();
    EXPECT_TRUE(ReturningRewardService::Instance().GetReward()) << "he left without it";
    Engine::SetFocus(true);
    _game.Tap("PopupReturningReward/Panel/Collect");
    Restart();
    EXPECT_EQ(DataManager::Coins(), coins + 150);
    EXPECT_FALSE(ReturningRewardService::Instance().GetReward());

    DataManager::ResetAllPlayerInfo();
    EXPECT_EQ(gifts.GetRewardDay(), 0);
    EXPECT_EQ(chests.GetChestTypeTier(RewardChestType::Star), 0);
    EXPECT_TRUE(gifts.CanCollectNext());
}

// The day on which it stood when it was wrong may be years away.
TEST_F(Rewards, ComeAgainAfterTheClockWasAhead) {
    // Takes what the day offers and tells which of the three were there: spin, gift, daily prize.
    // RollOverDay comes first, and if it returns false the spin isn't even asked about. Setting
    // the free tickets to 0 uses the spin up.
    auto collect = [] {
        DailyCheckInManager& gifts = DailyCheckInManager::Instance();
        SpinManager& spins = SpinManager::Instance();
        bool isSpin = RollOverDay() && spins.CanSpinRegular();
        spins.FreeTickesDaily = 0;
        bool isGift = gifts.CanCollectNext();
        if (isGift) gifts.CollectNext({}, gifts.GetRewardDay() + 1);
        return std::vector{isSpin, isGift, SubscriptionService::Instance().ReceiveReward(true)};
    };
    const std::vector<bool> all(3, true), none(3, false);
    // exchange hands back the old date while _now jumps from 2 March 2026 to 31 January 2028.
    DateTime today = std::exchange(_now, _now + TimeSpan::Days(700));
    EXPECT_EQ(collect(), all);
    _now = today;
    // The days saved by the first call now lie in the future. Waiting for them to pass would block
    // everything for 700 days, so an earlier day has to count as new, too. The same day once more
    // must not.
    EXPECT_EQ(collect(), all);
    EXPECT_EQ(collect(), none);
}

TEST_F(Rewards, OfAchievementsComeGoalByGoal) {
    AchievementData& achievements = AchievementData::Instance();
    using Type = AchievementType;
    achievements.Increment(Type::FliedMinutes, 5.0 / 60);
    // 950 passes three goals at once, so 50, 100 and 300 coins wait, 450 in all; the fourth goal
    // is out of reach.
    achievements.Increment(Type::BackflipsMade, 950);  // goals: 10, 100, 500, 1200
    _game.Wait(0.5f);
    _game.Picture("notice");
    EXPECT_EQ(Text("Notifications/AchievementToast/Title"), "Over backwards");
    AchievementService::SetOpenAt(achievements.IndexOfType(Type::BackflipsMade));
    Show(Screen::Achievements, "achievements");
    vec3 title[4], notice[4];
    Scene::Find("Achievements/Title/Text")->Get<RectTransform>()->WorldCorners(title);
    Scene::Find("Notifications/AchievementToast")->Get<RectTransform>()->WorldCorners(notice);
    EXPECT_LT(title[3].x, notice[0].x) << "the notice hides where one is";
    // Five seconds of flight reach no goal, so the backflips stand alone.
    EXPECT_EQ(achievements.UnclaimedAchievements(), std::vector{Type::BackflipsMade});
    int coins = DataManager::Coins();
    for (int pays : {50, 100, 300}) {
        // One call pays one goal, the lowest first, and the reload shows that the stage was saved
        // along with the coins.
        EXPECT_TRUE(achievements.CollectReward(Type::BackflipsMade, {}));
        Restart();
        EXPECT_EQ(DataManager::Coins(), coins += pays);
    }
    EXPECT_FALSE(achievements.CollectReward(Type::BackflipsMade, {}));
    EXPECT_EQ(achievements.CurrentStage(Type::BackflipsMade), 3);
    // The literal has 15 significant digits, fewer than 5.0 / 60 has in a double. As the
    // comparison is exact, it passes only on the rounded value.
    EXPECT_EQ(achievements.CurrentAmount(Type::FliedMinutes), 0.0833333333333333);
    ExpectCounted("Achievements");

    // Opened anew, the list has nothing left to collect, so the button seen further down can only
    // come from the upgrade.
    UIManager::ToggleScreen(Screen::Achievements, false);
    UIManager::ToggleScreen(Screen::Achievements, true);
    const std::string collect = "Achievements/Panel/List/Content/Cell/Collect";
    EXPECT_FALSE(Scene::Find(collect));
    achievements.Increment(Type::UpgradesMade, 1);
    EXPECT_TRUE(Scene::Find(collect)) << "the open list follows";
}

TEST_F(Rewards, AreShownWhereTheyWait) {
    for (int level = 0; level < 4; ++level) Win(level);
    DailyMissionData& missions = DailyMissionData::Instance();
    for (const char* key : {DailyMissionType::Complete_5_NewSingle, DailyMissionType::Complete_5_NewSingle,
                            DailyMissionType::Refresh_ThreeStar_Record, DailyMissionType::Complete_10_Single})
        missions.AddMissionProgress(key);
    missions.CollectReward(4, {});
    // Going away and back lets the home screen take in the wins and missions that were booked
    // without it.
    UIManager::SwitchScreen(Screen::Settings);
    UIManager::SwitchScreen(Screen::Levels);
    _game.Wait(1.5f);
    _game.Picture("home");
    Show(Screen::Mission, "missions");
    _game.Tap("Mission/Header/Box/Closed");
    _game.Wait(0.5f);
    _game.Picture("missions-locked");
    UIManager::ToggleScreen(Screen::Mission, false);
    _game.Wait(0.1f);
    UIManager::ToggleScreen(Screen::Mission, true);
    EXPECT_EQ(Scene::Find("Mission/Header/Box/Note")->LocalScale().x, 0) << "the note went with its screen";
    // Sets the count straight to the goal instead of finishing that many missions.
    missions.currentFinishCount = missions.NeededCount();
    _game.Wait(1.5f);
    _game.Picture("missions-box");
    int needed = missions.NeededCount();
    // This raises NeededCount above the count just set. A box that compared the two afresh would
    // close again, though it was already earned.
    DataManager::SetStars(OnlineProfile::StarsToUnlock);
    OnlineProfile::ChangeCanPlayState(true);
    _game.Wait(1.2f);
    EXPECT_GT(missions.NeededCount(), needed) << "more missions are open, but the box stays so, too";
    _game.Tap("Mission/Header/Box/Closed");
    _game.Wait(1);
    _game.Picture("missions-claim");
    // The tickets are owned as soon as the box is opened, before Collect is tapped.
    EXPECT_EQ(DataManager::FreeTicketsOwned, DailyMissionData::TicketsInBox);
    _game.Tap("Mission/Claim/Panel/Buttons/Collect");
    _game.Wait(0.5f);
    _game.Picture("missions-tickets");
    ExpectCounted("Mission");
    UIManager::ToggleScreen(Screen::Mission, false);

    Show(Screen::PopupDailyCheckIn, "gifts", 2.5f);
    int coins = DataManager::Coins();
    _game.Tap("PopupDailyCheckIn/Panel/Days/Day1/Today/Collect");
    _game.Wait(0.6f);
    _game.Picture("gifts-collected");
    EXPECT_EQ(DataManager::Coins(), coins + 100);
    auto placeOfOk = [] { return Scene::Find("PopupDailyCheckIn/Panel/After/Done")->Position().x; };
    float place = placeOfOk();
    // The first video was loaded before this; the next one stays away until Come is called. So the
    // first tap pays another 100 and leaves no video, while the second has a video again and still
    // must not pay.
    _game.Ads.Loads = AdsDouble::Answer::Never;
    for (int time = 0; time < 2; ++time) {  // the same once more for a video, but not twice
        _game.Tap("PopupDailyCheckIn/Panel/After/Extra/Prize");
        _game.Wait(1);
        EXPECT_EQ(DataManager::Coins(), coins + 200);
        EXPECT_EQ(placeOfOk(), place) << "it jumps while the next video loads";
        _game.Ads.Come(AdKind::Rewarded);
        _game.Wait(0.1f);
    }
    _game.Picture("gifts-video");
    Restart();
    EXPECT_EQ(DataManager::Coins(), coins + 200) << "it is marked as taken, and gone";
    UIManager::ToggleScreen(Screen::PopupDailyCheckIn, false);
    ExpectCounted("Levels/Counters");

    Show(Screen::PopupSubscriptionRewards, "subscriber");
    _game.Tap("PopupSubscriptionRewards/Panel/AllRewards/Daily");
    _game.Wait(0.5f);
    _game.Picture("subscriber-prize");
    EXPECT_EQ(Text("PopupSubscriptionRewards/Panel/SingleReward/Title"), "Daily prize");
    EXPECT_FALSE(Scene::Find("PopupSubscriptionRewards/Panel/AllRewards"));
    _game.Tap("PopupSubscriptionRewards/Panel/SingleReward/Collect");
    _game.Wait(1.6f);
    _game.Picture("subscriber-after");
    UIManager::ToggleScreen(Screen::PopupSubscriptionRewards, false);
    ExpectCounted("Levels/Counters");

    _game.Tap("Levels/Chests/Star");
    _game.Wait(1);
    _game.Picture("chest");
    _game.Tap("PopupChestClaim/Hint");
    _game.Wait(0.4f);
    _game.Picture("chest-bursts");
    _game.Wait(2);
    _game.Picture("chest-prizes");
    EXPECT_TRUE(Scene::Find("PopupChestClaim/Open")) << "it jumps if another one takes its place";
    // Read again, so that the 100 below is the chest's alone. No wait follows the tap: it books
    // the coins and closes the popup by itself, and the counter catches up later.
    coins = DataManager::Coins();
    _game.Tap("PopupChestClaim/Prizes/Claim/OneRow");
    EXPECT_EQ(DataManager::Coins(), coins + 100);
    EXPECT_FALSE(UIManager::IsScreenActive(Screen::PopupChestClaim));
    _game.Wait(1.6f);
    _game.Picture("chest-after");
    ExpectCounted("Levels/Counters");
}

TEST_F(Rewards, OfSubscribersAreThoseThatWereShown) {
    auto& prizes = GameSettings::Instance().SubscriptionData.DailyRewards;
    auto part = std::ranges::find(prizes, true, &SubscriptionReward::Random);
    ASSERT_NE(part, prizes.end());
    // The copy is needed because part points into the very vector that assign overwrites.
    prizes.assign(5, SubscriptionReward(*part));
    std::map<std::pair<int, int>, int> shown;
    // Counts the draws of each part by type and bike: five draws may give one part 3 times and
    // another twice.
    for (const auto& each : SubscriptionService::DrawParts(prizes, true)) ++shown[{each.Type, each.BikeId}];
    // With a single part drawn five times, the comparison at the end would prove little.
    EXPECT_GT(shown.size(), 1u);
    // Three milliseconds later the prize must still be the one shown, so the draw can't hang on
    // the exact time.
    _now = _now + TimeSpan::Seconds(0.003);
    EXPECT_TRUE(SubscriptionService::Instance().ReceiveReward(true));
    for (const auto& [each, count] : shown)
        EXPECT_EQ(BikePartManager::data().GetPartRecord(each.first, each.second)->Count, count);
}

// He taps everything four times, and stays up until after midnight.
TEST_F(Rewards, AreNotPaidTwiceToTheImpatient) {
    constexpr int Often = 4;
    // Waiting doesn't move this clock: it stays 10 seconds before midnight until the test adds 20.
    _now = {2026, 3, 2, 23, 59, 50, DateKind::Utc};
    for (int level = 0; level < 4; ++level) Win(level);
    for (int race = 0; race < 10; ++race)
        DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Complete_10_Single);
    UIManager::SwitchScreen(Screen::Settings);
    UIManager::SwitchScreen(Screen::Levels);
    _game.Wait(1.5f);
    int coins = DataManager::Coins();
    // Raises coins inside the check, so each call expects the sum of all payments so far and a tap
    // paid twice shows as a surplus.
    auto pays = [&](int amount) { EXPECT_EQ(DataManager::Coins(), coins += amount); };

    Show(Screen::PopupDailyCheckIn, "gifts", 2.5f);
    _game.Tap("PopupDailyCheckIn/Panel/Days/Day1/Today/Collect", Often);
    pays(100);
    UIManager::ToggleScreen(Screen::PopupDailyCheckIn, false);
    _game.Wait(0.5f);
    _game.Tap("Levels/Chests/Star", Often);
    _game.Wait(0.5f);
    _game.Tap("PopupChestClaim/Shade", Often);
    _game.Wait(2);
    _game.Tap("PopupChestClaim/Prizes/Claim/OneRow", Often);
    pays(100);
    _game.Wait(3);

    Show(Screen::Mission, "missions");
    const std::string mission = "Mission/Panel/List/Content/Cell/";
    _game.Tap(mission + "Collect/Button", Often);
    pays(100);
    EXPECT_EQ(Text(mission + "Count"), "10 / 10");
    // This makes it 00:00:10 on 3 March. The test doesn't call RollOverDay itself: the running
    // game has to notice the new day and refresh the open list.
    _now = _now + TimeSpan::Seconds(20);
    _game.Wait(1.2f);
    EXPECT_EQ(Text(mission + "Count"), "0 / 10") << "the list is still yesterday's";
    DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Complete_10_Single);
    _game.Wait(1.2f);
    EXPECT_EQ(Text(mission + "Count"), "1 / 10");
}
