/*
 * Records the ride that stands in for an opponent, and checks that the recorded one still gets to
 * the finish of its level. The recording is disabled in normal runs because it overwrites the
 * asset that the other test plays back.
 */
#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeStateData.h"
#include "data/DataManager.h"
#include "data/LevelRecord.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "support/TestRider.h"
#include "ui/UIManager.h"

// Names both the recorded file and the level that is opened to race against it, so the two tests
// have to share it.
static constexpr const char* Name = "8_MP";

// The ride of whom one races against when no other player's can be had. When its level changes, ride anew:
// build/tests/test_journeys --gtest_also_run_disabled_tests --gtest_filter=ShippedRide.DISABLED_Record
TEST(ShippedRide, DISABLED_Record) {
    Journey game("record");
    game.Start();
    game.OpenLevel("8");
    TestRider rider("assets/levels/8-king-of-the-hill.json", TestRider::Style::Daring, 6);
    TestRider::Result ride = rider.Ride();
    // A ride with a fall, or without a finish, is never written over the file.
    ASSERT_TRUE(ride.finished && ride.falls.empty());
    game.Wait(1);
    std::string bytes;
    ASSERT_TRUE(DataManager::SaveLevelBikeGhost(Name, GameManager::playerInput->GetReplay(), bytes,
                                                RaceType::Regular));
    ASSERT_TRUE(Files::Write(std::string("assets/streaming/") + Name + ".bytes", bytes));
}

TEST(ShippedRide, FinishesItsLevel) {
    Journey game("shipped-ride");
    game.Start();
    // The opponent has to be set before the level opens, as the check for GameManager::ai comes
    // right after that.
    MultiplayerManager::CurrentOpponent = std::make_shared<MPOpponent>();
    MultiplayerManager::CurrentOpponent->Ride = Name;
    MultiplayerManager::CurrentOpponent->Fallback = true;
    game.OpenLevel(Name);
    ASSERT_TRUE(GameManager::ai);
    // Starts the race without the screens before it. The player stands still; only the ghost
    // rides.
    GameManager::playerControl->Unfreeze();
    UIManager::SwitchScreen(GameScreenType::Game);
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    Ref<BikeStateData> ghost = GameManager::ai->Get<BikeStateData>();
    game.Wait(3);
    game.Picture("rides");
    // A ghost that dies also ends the wait, so a broken ride is told at once and not after 60
    // seconds. The next check tells the two apart.
    ASSERT_TRUE(game.Until([&] { return ghost->finished || ghost->dead; }, 60));
    EXPECT_TRUE(ghost->finished);
    EXPECT_NEAR(GameManager::ai->Position().x, 855, 10);
}
