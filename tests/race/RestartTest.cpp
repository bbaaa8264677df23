/*
 * Checks what a restart puts back and what it keeps: the bike, its boosts, coins, crates,
 * obstacles, the clock and the recorded ride. The tests set up a state on a Race, through rides,
 * moved bikes or direct calls, then send a restart command and compare what they find with what
 * was there before. Race::Do is used where the restart is to be finished before the checks, while
 * ExecuteCommand with a short wait leaves it half done, so that other commands can come in
 * between.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "bike/BikeControl.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelTrigger.h"
#include "data/BoostState.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "level/IResettable.h"
#include "level/LevelManager.h"
#include "objects/ObstacleInterface.h"
#include "objects/PSCheckpoint.h"
#include "objects/PickupManager.h"
#include "race/Timer.h"
#include "support/Race.h"
#include "ui/UIManager.h"

using BoostType = BoostState::BoostType;

// Looks by Id, not by place in the list. An unknown id gives an empty Ref, which the callers would
// use unchecked, so the levels here need zones 0 and 1.
static Ref<SceneObject> Zone(int id) {
    for (const Ref<SceneObject>& zone : GameManager::checkpointZones)
        if (zone->Get<PSCheckpoint>()->Id == id) return zone;
    return {};
}

// Each kind of restart, after a crash in mid-air, with some checkpoints behind the rider.
TEST(Restart, PutsTheBikeWhereItBelongs) {
    Race race;
    const int all = static_cast<int>(GameManager::checkpointZones.size());
    ASSERT_EQ(all, 2);
    float start = GameManager::start->Position().x, finish = Scene::FindWithTag("Finish")->Position().x;
    float first = Zone(0)->Position().x, second = Zone(1)->Position().x;
    EXPECT_GT(finish, second);

    struct Case {
        const char* name;
        std::vector<int> reached;
        GameCommand command;
        bool revive;
        float place;
        bool keepsRevive;
        int coins;
    };
    // Each checkpoint is reached with 10 + id coins, so the last column tells which one counted:
    // {1, 0} must leave 11, of the second, though the first came later with 10. A HardReset
    // forgets checkpoints and coins alike.
    const Case cases[] = {
        {"none reached", {}, GameCommand::Reset, false, start, false, 0},
        {"none reached, a second life kept", {}, GameCommand::Reset, true, start, true, 0},
        {"back to the last one", {0}, GameCommand::Reset, false, first, false, 10},
        {"the highest counts, not the latest", {1, 0}, GameCommand::Reset, false, second, false, 11},
        {"a crash without a second life", {0}, GameCommand::ResetCrash, false, first, false, 10},
        {"a second life begins at the first", {}, GameCommand::ResetCrash, true, first, false, 0},
        {"a second life goes on at the next", {0}, GameCommand::ResetCrash, true, second, false, 10},
        {"or before the finish", {0, 1}, GameCommand::ResetCrash, true, finish - 3, true, 11},
        {"from the start", {0, 1}, GameCommand::HardReset, true, start, false, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        race.Do(GameCommand::HardReset);
        race.Ride(0.3f);
        for (int id : test.reached) GameManager::PlayerReachedCheckpoint(id, Zone(id), 10 + id);
        BoostState::GetBoost(BoostType::Revive).Activated = test.revive;
        BoostState::GetBoost(BoostType::Revive).Amount = 1;
        BoostState::GetBoost(BoostType::Nitro).Activated = true;
        BoostState::GetBoost(BoostType::Nitro).Amount = 1;
        GameManager::playerControl->NitroAmount = 1;
        // Four ahead and six up, with a spin: the bike dies in the air, and the restart must bring
        // it down nearly level and on its wheels.
        GameManager::player->SetPosition(GameManager::player->Position() + vec3(4, 6, 0));
        GameManager::playerControl->BodyRbody->SetSpin(500);
        auto dusts = GameManager::timer->Object().GetAllInChildren<ParticleSystem>();
        // Some dust is in the air at the crash. Afterwards each of these systems must be gone,
        // emitting again or empty, so none is left standing.
        for (const Ref<ParticleSystem>& dust : dusts) dust->Emit(1);
        Ref<SceneObject> sparks = GameManager::player->Find("WheelieDust");
        sparks->SetActive(true);
        GameManager::BikeJustDied();
        GameManager::playerControl->DeathBrake = true;

        race.Do(test.command);
        EXPECT_NEAR(GameManager::player->Position().x, test.place, 0.5f);
        // Angles from 180 up are brought below zero, so a slight tilt of 350 degrees counts as -10
        // and lies within the 20 allowed.
        EXPECT_NEAR(GameManager::player->Euler().z < 180 ? GameManager::player->Euler().z
                                                         : GameManager::player->Euler().z - 360,
                    0, 20);
        EXPECT_TRUE(GameManager::playerControl->WheelCollisionB->colliding) << "it hangs in the air";
        EXPECT_FALSE(GameManager::playerControl->DeathBrake || GameManager::playerState->dead);
        EXPECT_EQ(BoostState::CheckIfBoostActive(BoostType::Revive), test.keepsRevive);
        // The nitro stays only for a Reset that leads back to the start; a checkpoint or a
        // HardReset ends it. The places can be compared exactly, as the table copied start itself.
        EXPECT_EQ(BoostState::CheckIfBoostActive(BoostType::Nitro),
                  test.place == start && test.command != GameCommand::HardReset);
        EXPECT_EQ(PickupManager::CoinsCollected, test.coins);
        for (const Ref<ParticleSystem>& dust : dusts)
            EXPECT_TRUE(!dust || dust->IsEmitting() || dust->Particles().empty()) << dust->Object().Path();
        EXPECT_FALSE(sparks->Active()) << "his wheelie is over";
        EXPECT_EQ(Time::Scale, 0);
        EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PreGame));
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
    }
}

TEST(Restart, TakesNothingFromWhereTheRiderFell) {
    Race race;
    race.Ride(0.3f);
    std::vector<Ref<SceneObject>> pickups = Scene::FindAllWithTag("Pickup");
    auto coin = std::ranges::find_if(pickups, [](auto& pickup) { return pickup->Name() == "Coin"; });
    ASSERT_NE(coin, pickups.end());
    GameManager::player->SetPosition((*coin)->Position());
    race.Game.Wait(0.1f);
    EXPECT_GT(PickupManager::CoinsCollected, 0);
    // He dies on the very spot of the coin. If the coin came back before the bike was gone from
    // there, it would be taken again and the count wouldn't be zero.
    GameManager::BikeJustDied();
    race.Do(GameCommand::ResetCrash);
    EXPECT_EQ(PickupManager::CoinsCollected, 0);
}

// How many pictures of a thing on the track are to be seen, where its parts are, and what of them is on.
using Shape = std::map<std::string, float>;

// Goes down the tree and puts numbers under the path of each object. The child's index is part of
// the path, so two planks of one name don't overwrite each other; an inactive object is left out
// with all below it.
static void Note(const SceneObject& object, const std::string& path, Shape& shape) {
    if (!object.Active() || object.Get<ParticleSystem>()) return;  // dust lies wherever it was last raised
    shape[path + " x"] = object.LocalPosition().x;
    shape[path + " y"] = object.LocalPosition().y;
    // The height of the turned x axis, 0.5 at 30 degrees, doesn't jump between 359 and 0 as an
    // angle would.
    shape[path + " slope"] = (object.LocalRotation() * vec3(1, 0, 0)).y;
    for (const auto& component : object.Components())
        shape[path + " " + component->Type().name] = component->Enabled();
    if (Ref<Renderer> picture = object.Get<Renderer>(); picture && picture->Enabled()) ++shape["pictures"];
    for (int i = 0; i < object.ChildCount(); ++i)
        Note(object.Child(i), path + "/" + ToText(i) + object.Child(i).Name(), shape);
}

static Shape ShapeOf(const SceneObject& object) {
    Shape shape;
    Note(object, "", shape);
    return shape;
}

// It hears of him, and he rolls into it.
static void SetOff(Race& race, const SceneObject& obstacle) {
    race.Ride(0.02f);
    SceneObject& bike = *GameManager::player;
    float from = obstacle.Position().x - 12;
    // The road is sought from far above at that place and the bike set one unit over it; where
    // there is none, it stays where it was.
    auto road = Physics::RayCast({from, 200}, {0, -1}, 400, Layers::Mask({"Track"}));
    if (road) bike.SetPosition({from, road->Point.y + 1, bike.Position().z});
    // The wheels are bodies of their own and must follow the bike before all get the same speed.
    GameManager::playerControl->PutWheelsInPlace();
    for (const auto& body : bike.GetAllInChildren<RigidBody>()) body->SetVelocity({18, 0});
    for (const auto& behaviour : obstacle.GetAllInChildren<ObstacleInterface>()) behaviour->OnStartEntered();
    // At 18 units a second 1.3 seconds make about 23, enough for the 12 to the obstacle and some
    // way on if nothing slows him.
    race.Game.Wait(1.3f);
}

// Together these levels have every kind of obstacle.
TEST(Restart, PutsBackWhateverHeHasSetOff) {
    Race race;
    int changed = 0;
    for (const char* level : {"17", "32", "40", "56", "59", "72"}) {
        race.Game.OpenLevel(level);
        SceneObject& track = *Scene::Find("GeoContainer");
        // Things of one name replace each other, so the last of each kind in the level is the one
        // tried, with its shape from before he is sent into it.
        std::map<std::string, std::pair<Ref<SceneObject>, Shape>> kinds;  // one of each, as it was at first
        for (int i = 0; i < track.ChildCount(); ++i)
            if (SceneObject& thing = track.Child(i); thing.GetInChildren<IResettable>(true))
                kinds[thing.Name()] = {thing, ShapeOf(thing)};
        for (const auto& [kind, obstacle] : kinds) {
            SCOPED_TRACE(kind + " in " + level);
            const auto& [thing, fresh] = obstacle;
            SetOff(race, *thing);
            Shape met = ShapeOf(*thing);
            // A part that has gone missing has no key in met and reads as 0, so it counts as
            // changed wherever it had been more than 0.3 from zero.
            changed += std::ranges::any_of(
                fresh, [&](auto& was) { return std::fabs(met[was.first] - was.second) > 0.3f; });
            race.Do(GameCommand::HardReset);
            Shape back = ShapeOf(*thing);
            for (const auto& [what, was] : fresh) EXPECT_NEAR(back[what], was, 0.2f) << what;
        }
    }
    EXPECT_GT(changed, 15) << "else this shows little";
}

// Else it throws its planks up, and the next attempt begins on another bridge.
TEST(Restart, LeavesNoWeightOfTheLastAttemptOnABridge) {
    Race race("17");
    SceneObject& planks = *Scene::Find("GeoContainer/Bridge/Planks");
    const BikeControl& bike = *GameManager::playerControl;
    float highest = -1;
    for (int attempt = 0; attempt < 20; ++attempt) {
        race.Do(GameCommand::HardReset);
        race.Ride(0.02f);
        // Only the first 0.3 seconds after each restart are looked at, before the bike is set on
        // the bridge, so a plank that rises here was moved by the attempt before.
        for (int frame = 0; frame < 15; ++frame) {
            race.Game.Wait(0.02f);
            for (int i = 0; i < planks.ChildCount(); ++i)
                highest = std::max(highest, planks.Child(i).LocalPosition().y);
        }
        // Twenty attempts move the place along the planks, from -6.5 to -6.5 + 0.65 * 19 = 5.85.
        float place = -6.5f + 0.65f * static_cast<float>(attempt);
        GameManager::player->SetPosition(planks.ToWorld({place, 1.4f, 0}));
        GameManager::playerControl->PutWheelsInPlace();
        // Thrown down at this speed and restarted only 0.1 seconds later, the bike is meant to be
        // still pressing on the planks when it is taken away.
        for (const auto& body : {bike.BodyRbody, bike.WheelARbody, bike.WheelBRbody})
            body->SetVelocity({0, -30});
        race.Game.Wait(0.1f);
    }
    EXPECT_LT(highest, 0.01f);
}

// He falls into a pit with his bike, or into two where they meet: then both ask for one at the same moment.
TEST(Restart, LeavesWholeWhatHeTouchesAsHeFalls) {
    Race race("69");
    race.Ride(0.1f);
    vec3 place = Scene::Find("GeoContainer/Bridge/Start")->Position();
    std::vector<Ref<SceneObject>> pits = Scene::FindAllWithTag("DeathZone");
    // Both pits become the same square of 4 by 4 around the start of the bridge, so the bike is in
    // both at once.
    for (std::size_t i : {0, 1})
        pits.at(i)->Get<PolygonCollider>()->SetPoints({vec2(place) + vec2(-2, -2), vec2(place) + vec2(2, -2),
                                                       vec2(place) + vec2(2, 2), vec2(place) + vec2(-2, 2)});
    GameManager::player->SetPosition(place);
    GameManager::playerControl->PutWheelsInPlace();
    ASSERT_TRUE(race.Game.Until([] { return !GameManager::AllReady; }, 0.1f));
    ASSERT_TRUE(race.Game.Until([] { return GameManager::AllReady; }, 2));
    EXPECT_EQ(GameManager::TotalTimesRestarted, 1);
    EXPECT_TRUE(Scene::Find("GeoContainer/Bridge/B/Support")) << "it has broken again";
}

// Like his coins, crates are safe once he has reached a checkpoint with them.
TEST(Restart, LeavesTheCratesOpenThatLieBehindTheCheckpoint) {
    Race race;
    race.Ride(0.3f);
    std::vector<Ref<SceneObject>> pickups = Scene::FindAllWithTag("Pickup");
    auto found =
        std::ranges::find_if(pickups, [](auto& pickup) { return pickup->Name() == "CoinCrateOnce"; });
    ASSERT_NE(found, pickups.end());
    SceneObject& crate = **found;
    auto isClosed = [&] { return crate.Get<Collider>()->Enabled(); };

    // The order matters: the crate is opened after this checkpoint, so the restart closes it and
    // takes its coins; below it is opened before the next checkpoint and stays open.
    GameManager::PlayerReachedCheckpoint(0, Zone(0), 0);
    PickupManager::PickUp(crate);
    int coins = PickupManager::CrateCoins();
    EXPECT_GT(coins, 0);
    race.Do(GameCommand::Reset);
    EXPECT_TRUE(isClosed() && PickupManager::CrateCoins() == 0);

    PickupManager::PickUp(crate);
    GameManager::PlayerReachedCheckpoint(1, Zone(1), 0);
    race.Do(GameCommand::Reset);
    EXPECT_FALSE(isClosed());
    EXPECT_EQ(PickupManager::CrateCoins(), coins);

    // The finish and the Reset after it add the crate's coins to this balance once, and the race
    // begins from the start again with none.
    int balance = DataManager::Coins();
    GameManager::PlayerJustFinished();
    race.Do(GameCommand::Reset);
    EXPECT_EQ(DataManager::Coins(), balance + coins) << "the crate is gone for good";
    EXPECT_EQ(PickupManager::CrateCoins(), 0) << "who has finished begins anew";
    EXPECT_NEAR(GameManager::player->Position().x, GameManager::start->Position().x, 0.5f);
    race.Ride(0.3f);
    PickupManager::CoinsCollected = 9;
    Scene::SetFocus(false);
    EXPECT_EQ(DataManager::Coins(), balance + coins) << "nothing is earned on the way";
}

// Death zones, the ragdoll and the bounds may all ask for one.
TEST(Restart, HappensOnceHoweverOftenItIsAskedFor) {
    Race race;
    race.Ride(1);
    GameManager::ExecuteCommand(GameCommand::Reset);
    GameManager::ExecuteCommand(GameCommand::Reset);
    // After 0.04 seconds the restart is under way; the two requests that follow must join it, and
    // the count read here may rise only by one.
    race.Game.Wait(0.04f);
    int restarts = GameManager::TotalTimesRestarted;
    GameManager::ExecuteCommand(GameCommand::Reset);
    race.Do(GameCommand::ResetCrash);
    EXPECT_EQ(GameManager::TotalTimesRestarted, restarts + 1);
    race.Ride(0.5f);
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Game));
    EXPECT_EQ(GameManager::playerControl->BodyRbody->Kind, BodyKind::Dynamic);
    EXPECT_EQ(Time::Scale, 1);
}

TEST(Restart, GoesOnThroughAPauseButNotIntoAnotherLevel) {
    Race race;
    race.Ride(0.5f);
    GameManager::ExecuteCommand(GameCommand::HardReset);
    race.Game.Wait(0.04f);
    // The pause comes in the middle of the restart, which must still reach AllReady and take its
    // loading popup away.
    GameManager::ExecuteCommand(GameCommand::PauseOn);
    ASSERT_TRUE(race.Game.Until([] { return GameManager::AllReady; }, 1));
    race.Game.Wait(0.04f);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));

    race.Ride(0.5f);
    GameManager::ExecuteCommand(GameCommand::HardReset);
    race.Game.Wait(0.04f);
    // Now a level is loaded while the old restart is half done. If that went on, it would show
    // PreGame before the new level stands.
    UIManager::SwitchScreen(GameScreenType::Levels);
    LevelManager::LoadLevel();
    EXPECT_FALSE(race.Game.Until([] { return UIManager::IsScreenActive(GameScreenType::PreGame); }, 0.16f))
        << "before its level stands";
    ASSERT_TRUE(race.Game.Until([] { return LevelManager::loadedLevel && GameManager::AllReady; }, 5));
}

TEST(Restart, ComesToNothingOnceTheRaceIsLeft) {
    Race race;
    race.Ride(0.5f);
    GameManager::ExecuteCommand(GameCommand::HardReset);
    race.Game.Wait(0.04f);
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    UIManager::SwitchScreen(GameScreenType::Levels);
    // The level is gone, so each of the three must pass without a popup, a change of screen or a
    // stopped time.
    for (GameCommand late : {GameCommand::ResetCrash, GameCommand::Reset, GameCommand::HardReset})
        GameManager::ExecuteCommand(late);
    race.Game.Wait(0.5f);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
    EXPECT_EQ(Time::Scale, 1);
}

TEST(Clock, CountsOnlyTheRide) {
    Race race;
    race.Ride(2);
    float ridden = GameManager::TimeElapsed();
    EXPECT_NEAR(ridden, 2, 0.2f);

    GameManager::ExecuteCommand(GameCommand::PauseOn);
    UIManager::SwitchScreen(GameScreenType::Pause);
    race.Game.Wait(1);
    EXPECT_EQ(GameManager::TimeElapsed(), ridden);
    race.Ride(1);
    EXPECT_NEAR(GameManager::TimeElapsed(), ridden + 1, 0.1f);

    GameManager::PlayerReachedCheckpoint(0, Zone(0), 0);
    ridden = GameManager::TimeElapsed();
    race.Do(GameCommand::Reset);
    race.Ride(0.02f);
    EXPECT_NEAR(GameManager::TimeElapsed(), ridden + 0.02f, 0.07f) << "the bike's settling counts";

    ridden = GameManager::TimeElapsed();
    GameManager::BikeJustDied();
    race.Game.Wait(1.5f);
    race.Do(GameCommand::ResetCrash);
    race.Ride(0.5f);
    EXPECT_NEAR(GameManager::TimeElapsed(), ridden + 0.5f, 0.1f) << "lying on the ground doesn't count";

    GameManager::timer->TrickBonus = 2;
    // With half a second ridden since, the bonus of 2 gives ridden + 0.5 - 2, so 1.5 less; a bonus
    // larger than the time stops at 0 instead of going below.
    EXPECT_NEAR(GameManager::TimeElapsed(), ridden - 1.5f, 0.1f);
    GameManager::timer->TrickBonus = 100;
    EXPECT_EQ(GameManager::TimeElapsed(), 0);
    race.Do(GameCommand::HardReset);
    race.Ride(0.5f);
    EXPECT_NEAR(GameManager::TimeElapsed(), 0.5f, 0.1f) << "a new race begins at zero, without bonuses";

    GameManager::timer->SetStartTime(GameManager::timer->StartTime() - 180);
    race.Game.Wait(0.1f);
    EXPECT_TRUE(GameManager::playerState->dead) << "after three minutes it is over";
    EXPECT_TRUE(race.Game.Until([] { return bool(Scene::Find("TimeIsUp")); }, 4)) << "and he is told why";
}

// The record of a ride begins with its clock, or the best ghost would hold every attempt before it.
TEST(Record, HoldsOnlyTheRideThatIsTimed) {
    Race race;
    race.Ride(1);
    GameManager::BikeJustDied();
    race.Game.Wait(0.5f);
    race.Do(GameCommand::Reset);
    race.Ride(1);
    GameManager::PlayerJustFinished();
    race.Game.Wait(4);  // recording has ended
    // A crash, a restart and a finished ride go before, so a record that wasn't begun anew would
    // hold too many frames and events and start elsewhere.
    race.Do(GameCommand::HardReset);
    race.Ride(2);
    const GameReplay& ride = GameManager::playerInput->GetReplay();
    // Fifty frames a second: two seconds of riding make about 100.
    EXPECT_NEAR(static_cast<float>(ride.Frames.size()), 50 * GameManager::TimeElapsed(), 6);
    EXPECT_TRUE(ride.Events.empty() && ride.CrashEvents.empty());
    EXPECT_NEAR(ride.Frames.front().BikePosition.X, GameManager::start->Position().x, 0.5);

    GameManager::PlayerJustFinished();
    race.Game.Wait(0.5f);
    // ride refers to the input's own record, so the finish shows up in it without asking again.
    ASSERT_EQ(ride.Events.size(), 1u);
    EXPECT_EQ(ride.Events[0].Event, FrameEventData::FINISH);
    EXPECT_NEAR(ride.Events[0].Frame, 100, 8);
}
