// What is collected, and what comes back after a restart.

#include <gtest/gtest.h>

#include "ObstacleCourse.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "data/LevelData.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "objects/PSCheckpoint.h"
#include "objects/PSPreloadObject.h"
#include "objects/PickupManager.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"

// The cases share one course and one running count, so each compares against the values noted
// before its own ride. CoinX2, for example, has to raise the coins by 10 whatever came before it.
TEST(Pickups, AreCountedByTheirNames) {
    ObstacleCourse course("pickups");
    PickupManager::ResetPickups(0);
    LevelCollected& progress = LevelLineupManager::data().SelectedRecord()->LevelCollected;
    struct Case {
        const char* name;
        int coins;
        int crates;
    };
    for (const Case& test : {Case{"Coin", 1, 0}, Case{"Money_5", 5, 0}, Case{"Money_10", 10, 0},
                             Case{"Money_20", 20, 0}, Case{"CoinX2", 10, 0}, Case{"DiamondEgg", 0, 0},
                             Case{"Boost_ice_crate", 0, 1}, Case{"CoinCrate", 0, 1}}) {
        int coins = PickupManager::CoinsCollected, crates = PickupManager::CollectedCrateCount();
        SceneObject& pickup = course.Add(test.name, {5, 0.5f});
        ASSERT_TRUE(course.RollTo(10, 14));
        EXPECT_EQ(PickupManager::CoinsCollected - coins, test.coins) << test.name;
        EXPECT_EQ(PickupManager::CollectedCrateCount() - crates, test.crates) << test.name;
        // The second ride comes without a reset in between, so a pickup that stayed collectable
        // would double the difference: 2 instead of 1 for Coin.
        course.RollTo(10, 14);
        EXPECT_EQ(PickupManager::CoinsCollected - coins, test.coins) << test.name << " is there only once";
        // The reset has to bring the collider back for another run. DiamondEgg is the exception:
        // once collected it stays off, and the level's progress remembers it.
        PickupManager::ResetPickups(coins);
        Ref<Collider> part = pickup.GetInChildren<Collider>();
        EXPECT_EQ(part->Enabled(), test.name != std::string("DiamondEgg")) << test.name;
        course.Clear();
    }
    EXPECT_TRUE(progress.DiamondEggCollected);

    PickupManager::CoinsCollected = 7;
    // With the race marked as finished, the 5 coins for tricks must not be added to the 7.
    GameManager::playerState->finished = true;
    PickupManager::GiveCoinsForTricks(5);
    EXPECT_EQ(PickupManager::CoinsCollected, 7) << "the race is over";
}

TEST(Pickups, CratesHoldCoinsOrBoosters) {
    ObstacleCourse course("crates");
    PickupManager::ResetPickups(0);
    LevelCollected& progress = LevelLineupManager::data().SelectedRecord()->LevelCollected;
    // Puts a crate at 5, rides from -8 towards 10 and hands the crate back, so that its collider
    // can be examined after a later reset. Earlier crates stay on the course until Clear.
    auto open = [&](const char* name, const std::string& values) {
        Ref<SceneObject> crate = course.Add(name, {5, 0}, values);
        course.RollTo(10, 14);
        return crate;
    };
    open("CoinCrate", R"("count": 3)");
    // The amount adds up over crates until they are cashed in or reset: 3 from this one, then 3 +
    // 5 = 8 with the next.
    EXPECT_EQ(PickupManager::CoinCrateAmount(), 3);
    EXPECT_FALSE(progress.CoinCrateCollected);
    Ref<SceneObject> once = open("CoinCrateOnce", R"("count": 5)");
    EXPECT_EQ(PickupManager::CoinCrateAmount(), 8);
    EXPECT_FALSE(progress.CoinCrateCollected) << "who falls before the finish finds it again";
    // Cashing in is what makes the one-time crate's collection final. It has to come before
    // ResetPickups, which sets the pending amount to 0.
    PickupManager::CashCratesIn();
    PickupManager::ResetPickups(0);
    EXPECT_FALSE(once->GetInChildren<Collider>()->Enabled()) << "gone for good";
    EXPECT_EQ(PickupManager::CoinCrateAmount(), 0);
    course.Clear();

    // The stock is noted first because only the gain of 2 matters, not what the player already
    // owned.
    int revives = BoostManager::GetBoost(BoostManager::BoostType::Revive).Count;
    open("CoinCrate", R"("count": 4)");
    // The crate cashed in above has left this flag set; unless it is cleared, the next one-time
    // crate would count as already taken.
    progress.CoinCrateCollected = false;
    open("CoinCrateOnce", R"("count": 2, "booster": true, "type": 2)");
    // A booster is held as a negative number: type times 1000 plus count, so type 2 with count 2
    // gives -(2000 + 2) = -2002. It takes the place of the 4 coins in this amount, yet those coins
    // must still arrive when the crates are cashed in.
    EXPECT_EQ(PickupManager::CoinCrateAmount(), -2002);
    EXPECT_EQ(PickupManager::GetRewardForDoubleRewards(), 0) << "boosters aren't doubled";
    PickupManager::CashCratesIn();
    EXPECT_EQ(BoostManager::GetBoost(BoostManager::BoostType::Revive).Count, revives + 2);
    EXPECT_EQ(PickupManager::CoinsCollected, 4) << "the other crate's coins aren't lost";
    course.Clear();

    PickupManager::ResetPickups(0);
    progress.CoinCrateCollected = false;
    open("ShieldCrate", R"("count": 1, "booster": true, "type": 3)");
    // The same coding with other numbers: type 3 and count 1 give -(3000 + 1) = -3001.
    EXPECT_EQ(PickupManager::CoinCrateAmount(), -3001);
}

TEST(Markers, CheckpointsCountForTheLivingPlayerOnly) {
    ObstacleCourse course("checkpoints");
    GameManager::Timecheckpoints.clear();
    SceneObject& checkpoint = course.Add("Checkpoint", {5, 0}, R"("id": 3)");
    Ref<Animator> pole = checkpoint.Find("Flag")->Get<Animator>();
    // Reset treats the pole according to this flag: with true it goes back to "Idle", with false
    // it keeps its light. Setting it first gives the test a known start.
    GameManager::_resetTimer = true;
    checkpoint.Get<PSCheckpoint>()->Reset();
    PickupManager::CoinsCollected = 6;
    // A dead player's pass must leave no entry. The same ride is repeated below with a living one,
    // so the difference can only come from this flag.
    GameManager::playerState->dead = true;
    course.RollTo(10, 14);
    EXPECT_TRUE(GameManager::Timecheckpoints.empty());
    GameManager::playerState->dead = false;
    course.RollTo(10, 14);
    ASSERT_TRUE(GameManager::Timecheckpoints.contains(3));
    // The entry is stored under the record's "id" and keeps the coin count of that moment, here
    // the 6 set above.
    EXPECT_EQ(GameManager::Timecheckpoints[3].CoinCount, 6);

    EXPECT_EQ(pole->State(), "Checkpoint") << "it lights up, and stays so until the next start from the line";
    GameManager::_resetTimer = false;
    checkpoint.Get<PSCheckpoint>()->Reset();
    // A second of riding gives the animator time to change, so a wrongly reset pole would show.
    course.Ride(1);
    EXPECT_EQ(pole->State(), "Checkpoint");
    GameManager::_resetTimer = true;
    checkpoint.Get<PSCheckpoint>()->Reset();
    course.Ride(1);
    EXPECT_EQ(pole->State(), "Idle");
}

TEST(Markers, GroupsAppearAsTheRiderComesNear) {
    ObstacleCourse course("groups");
    // The bike has to be away before Add, since Add already rides for a moment and could make the
    // group appear.
    course.Put({-50, 0});
    SceneObject& group = course.Add("GlassRow", {40, 0});
    Ref<PSPreloadObject> preload = group.GetInChildren<PSPreloadObject>(true);
    ASSERT_TRUE(preload);
    // A hidden group may offer no collider at all, so finding none counts as hidden too.
    auto isShown = [&] {
        return group.GetInChildren<Collider>() && group.GetInChildren<Collider>()->IsRunning();
    };
    preload->Reset();
    course.Ride(0.1f);
    EXPECT_FALSE(isShown());
    // From -50 the group at 40 is 90 away and must stay hidden; from 0 it is 40 away and must
    // appear. The distance that triggers it lies somewhere between.
    course.Put({0, 0});
    course.Ride(0.1f);
    EXPECT_TRUE(isShown());
    course.Put({-50, 0});
    course.Ride(0.1f);
    EXPECT_TRUE(isShown()) << "until the next restart";
    // Hiding happens within Reset itself, with no ride needed before the check.
    preload->Reset();
    EXPECT_FALSE(isShown());
}

TEST(Pickups, MoneyIsTakenOnce) {
    ObstacleCourse course("money");
    PickupManager::ResetPickups(0);
    course.Add("Money", {5, 0.5f}, R"("amount": 30)");
    SceneObject& treasure = course.Add("Collectible", {8, 0.5f}, R"("CollectibleType": 1)");
    // Nothing is reset between the two runs, so the sum stays at 30 instead of growing to 60, and
    // the treasure stays inactive.
    for (int run = 0; run < 2; ++run) {
        ASSERT_TRUE(course.RollTo(12, 14));
        course.Ride(0.5f);
        EXPECT_EQ(PickupManager::CoinsCollected, 30);
        EXPECT_FALSE(treasure.Active()) << "its animation is over";
    }
}

// Also when the restart comes while they are still being taken, and those that everybody can see taken.
TEST(Pickups, TreasuresComeBackWithARestart) {
    ObstacleCourse course("treasures");
    for (const char* type : {"1", "2"}) {
        SceneObject& treasure =
            course.Add("Collectible", {8, 0.5f}, std::string(R"("CollectibleType": )") + type);
        Ref<Animator> own = treasure.Child(0).Get<Animator>();
        // The state at rest is noted here, because each collectible type may have a state of its
        // own to return to.
        std::string state = own->State();
        ASSERT_TRUE(course.RollTo(9, 14));
        // Only a tenth of a second passes, so the reset below interrupts the taking instead of
        // following its end.
        course.Ride(0.1f);
        EXPECT_NE(own->State(), state) << type;
        PickupManager::ResetPickups(0);
        // The bike is moved away, or it could take the treasure again during the two seconds in
        // which a leftover animation would still have time to switch it off.
        course.Put({-50, 0});
        course.Ride(2);
        EXPECT_TRUE(treasure.Active()) << type;
        EXPECT_EQ(own->State(), state) << type;
        course.Clear();
    }
}

TEST(Markers, BirdsFlyWithTheirGroupAndPuddlesSplashAtSpeed) {
    ObstacleCourse course("ambience");
    SceneObject& near = course.Add("Bird", {20, 0}, R"("group": 2)");
    SceneObject& other = course.Add("Bird", {22, 0}, R"("group": 3)");
    course.Add("BirdZone", {5, 0}, R"("group": 2)");
    SceneObject& puddle = course.Add("Puddle", {0, 0}, R"("scaleX": 1, "scaleY": 1)");
    auto drops = [&] { return puddle.GetInChildren<ParticleSystem>(true)->Particles().size(); };
    // At speed 1 the bike covers no more than about 1.5 units from -2, so it stays well short of
    // the BirdZone at 5. The fast ride below then meets both puddle and zone.
    course.Put({-2, 0}, 1);
    course.Ride(1.5f);
    EXPECT_EQ(drops(), 0u) << "he walks through";
    course.RollTo(10, 14);
    EXPECT_GT(drops(), 0u);
    course.Ride(0.3f);
    // The zone carries group 2, so it starts the first bird and must leave the one of group 3
    // standing, though that is only two units further on.
    EXPECT_EQ(near.GetInChildren<Animator>()->Speed, 1);
    EXPECT_EQ(other.GetInChildren<Animator>()->Speed, 0);
}
