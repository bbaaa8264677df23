#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/BikeWheelTrigger.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "objects/PickupManager.h"
#include "support/Race.h"
#include "ui/UIManager.h"

namespace {

// The front wheel stays on the road, but doesn't feel it.
void LiftFrontWheel(bool isUp) {
    BikeWheelTrigger& wheel = *GameManager::playerControl->WheelCollisionA;
    wheel.Get<Collider>()->SetEnabled(!isUp);
    wheel.colliding = false;
}

// From the start of a wheelie that counts; returns where it began.
float StartWheelie(Race& race) {
    Input::ReleaseAll();
    race.Ride(0.3f);
    Input::Simulate(Key::Up, true);
    LiftFrontWheel(true);
    EXPECT_TRUE(race.Game.Until([] { return GameManager::playerControl->DoingWheelie; }, 5));
    return GameManager::player->Position().x;
}

}  // namespace

// Until the front wheel comes down, or a pause comes in between, be it in a long jump.
TEST(Wheelie, PaysForItsWay) {
    Race race;
    enum End { Landing, Pause, PauseInAJump };
    for (End end : {Landing, Pause, PauseInAJump}) {
        SCOPED_TRACE(end);
        race.Do(GameCommand::HardReset);
        float from = StartWheelie(race);
        race.Ride(1);
        int found = PickupManager::CoinsCollected;
        float way = GameManager::player->Position().x - from;
        if (end == PauseInAJump) {
            GameManager::player->SetPosition(GameManager::player->Position() + vec3(0, 20, 0));
            race.Ride(1.3f);
            EXPECT_FALSE(GameManager::playerControl->DoingWheelie);
        }
        if (end != Landing) {
            GameManager::ExecuteCommand(GameCommand::PauseOn);
            UIManager::SwitchScreen(GameScreenType::Pause);
            race.Game.Wait(0.1f);
        }
        LiftFrontWheel(false);
        Input::ReleaseAll();
        Input::Simulate(Key::Down, true);
        race.Ride(1);
        EXPECT_FALSE(GameManager::playerControl->DoingWheelie);
        EXPECT_NEAR(PickupManager::CoinsCollected - found, 1 + way / 2, 2);
    }
}

// In its midst, when the way back would be paid too, and also while its coins are still being shown.
TEST(Wheelie, IsLostWithARestart) {
    Race race;
    for (bool hasEnded : {false, true}) {
        StartWheelie(race);
        race.Ride(1);
        LiftFrontWheel(false);
        Input::ReleaseAll();
        if (hasEnded) race.Game.Until([] { return !GameManager::playerControl->DoingWheelie; }, 2);
        race.Do(GameCommand::Reset);
        race.Ride(2);
        EXPECT_EQ(PickupManager::CoinsCollected, 0) << hasEnded;
        EXPECT_FALSE(GameManager::playerControl->DoingWheelie);
    }
}
