/*
 * Checks how flips, landings, the shield and nitro are counted while a bike moves over the proving
 * ground. For tricks, a Judge component in the scene receives the reports that the race's screen
 * would get, and the tests compare what it has gathered. For boosters, the tests set the stored
 * amounts directly and then watch them shrink as time passes. Boost records are held by reference,
 * so changes made during the ride are seen at once.
 */
#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/BikeDeathTrigger.h"
#include "bike/BikeStateData.h"
#include "bike/TrickNotification.h"
#include "data/BoostState.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "support/ProvingGround.h"

namespace {

// Stands in for the race's screen, and notes what it is told.
class Judge : public Component, public ITrickNotificationPlayer {
public:
    // Adds up instead of overwriting, so a turn reported twice would show as two.
    void SetFrontFlips(int flips) override { Front += flips; }
    void SetBackFlips(int flips) override { Back += flips; }
    void ShowLandingNotification(float angleDelta) override { Landings.push_back(angleDelta); }

    int Front = 0;
    int Back = 0;
    std::vector<float> Landings;
};

}  // namespace

// Explicit instantiation, so that the whole template is generated for Judge although nothing else
// here uses it.
template struct Registered<Judge>;

// Turned in the air by hand, then set down: whole turns count, and nothing else.
TEST(Tricks, AreWholeTurns) {
    ProvingGround ground("tricks");
    struct Case {
        // What counts is the net turn at landing: {360, 0} is undone again and gives nothing, {90,
        // -360} ends one whole turn backwards and gives one back flip.
        std::vector<float> way;  // angles, one after the other
        int front, back;
    };
    const Case cases[] = {{{360}, 1, 0},   {{-360}, 0, 1},   {{720}, 2, 0},
                          {{-1080}, 0, 3}, {{170, 0}, 0, 0}, {{-120, 0}, 0, 0},
                          {{0}, 0, 0},     {{360, 0}, 0, 0}, {{90, -360}, 0, 1}};
    for (const Case& test : cases) {
        SCOPED_TRACE(test.way[0]);
        ground.Put({0, 90}, 10);
        // A new Judge for each case, destroyed at its end, so that counts start from zero.
        Judge& judge = SceneObject::Create("Game").Add<Judge>();
        ground.Ride(0.1f);
        float angle = 0;
        auto place = [&](float height) {
            // Puts the bike back to the same height in each step, so gravity has only 0.02 s to
            // pull before the next one.
            GameManager::player->SetPosition({GameManager::player->Position().x, 300 + height, 1});
            GameManager::playerControl->BodyRbody->SetVelocity({10, 0});
            ground.Tilt(angle);
            ground.Ride(0.02f);
        };
        for (float goal : test.way)
            while (angle != goal) {
                // At most 15 degrees at a time, so 360 takes 24 steps. The clamp makes the last
                // step land exactly on the goal, which the loop's comparison needs.
                angle += std::clamp(goal - angle, -15.0f, 15.0f);
                place(90);
            }
        place(1.5f);
        ground.Ride(1);
        EXPECT_EQ(judge.Front, test.front);
        EXPECT_EQ(judge.Back, test.back);
        judge.Object().DestroyNow();
    }
}

// The screen is told once how far the bike turned between its first wheel's touch-down and the second's.
TEST(Tricks, LandingsCountAfterLongJumps) {
    ProvingGround ground("landings");
    Judge& judge = SceneObject::Create("Game").Add<Judge>();
    ground.Put({0, 3}, 10);
    ground.Ride(1.5f);
    EXPECT_TRUE(judge.Landings.empty()) << "a hop of half a second";
    ground.Put({0, 13}, 10);
    while (ground.Place().y > 2.2f) ground.Ride(0.02f);
    // Tilted so that one wheel touches down well before the other and there is a turn to report.
    ground.Tilt(20);
    ground.Ride(3);
    ASSERT_EQ(judge.Landings.size(), 1u);
    EXPECT_GT(judge.Landings[0], 5);
    EXPECT_LT(judge.Landings[0], 45);
}

using BoostType = BoostState::BoostType;

TEST(Boosters, AShieldTakesOneCrashEach) {
    ProvingGround ground("shield");
    Boost& shield = BoostState::GetBoost(BoostType::Invincibility);
    shield.Activated = true;
    shield.Amount = 2;
    auto strike = [&] { GameManager::playerControl->DeathTrigger->SetDeath(); };
    // The amount goes from 2 to 1 to 0. The second strike of each round falls into the protection
    // that the first one began.
    for (float left : {1.0f, 0.0f}) {
        ground.Put({0, 0});
        ground.Ride(0.1f);
        strike();
        strike();  // while it holds, nothing counts
        EXPECT_EQ(shield.Amount, left);
        // Still on after 2.8 s and off after 3.2 s, so the protection lasts about three seconds.
        ground.Ride(2.8f);
        EXPECT_TRUE(GameManager::playerControl->ShieldInUse);
        ground.Ride(0.4f);
        EXPECT_FALSE(GameManager::playerControl->ShieldInUse);
        EXPECT_FALSE(ground.Crashed());
    }
    strike();
    EXPECT_TRUE(ground.Crashed());
    EXPECT_TRUE(GameManager::playerState->dead);
}

TEST(Boosters, NitroBurnsForFourSecondsOnTheGround) {
    ProvingGround ground("nitro");
    ground.Put({-50, 0});
    BikeControl& bike = *GameManager::playerControl;
    Boost& nitro = BoostState::GetBoost(BoostType::Nitro);
    auto ride = [&](float seconds) {
        Input::Simulate(Key::Up, true);
        Input::Simulate(Key::Space, true);
        ground.Ride(seconds);
    };
    bike.NitroAmount = nitro.Amount = 1;
    ride(0.5f);
    EXPECT_EQ(bike.NitroAmount, 1) << "it isn't switched on";
    nitro.Activated = true;
    // Two of the four seconds burn half, and the stored amount must fall along with the bike's
    // own.
    ride(2);
    EXPECT_NEAR(bike.NitroAmount, 0.5f, 0.05f);
    EXPECT_NEAR(nitro.Amount, 0.5f, 0.05f);
    bike.InAntiNitroZone = true;
    ride(1);
    EXPECT_NEAR(bike.NitroAmount, 0.5f, 0.05f);
    bike.InAntiNitroZone = false;
    // Leaves about 0.05, so the speed is read while nitro still burns.
    ride(1.8f);
    EXPECT_GT(ground.Speed(), 40) << "faster than the bike alone";
    ride(1);
    EXPECT_LE(bike.NitroAmount, 0);
    ride(6);
    EXPECT_LT(ground.Speed(), 40);
}
