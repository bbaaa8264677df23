/*
 * Checks what a finished race is worth and when it is kept, and what becomes of a bike outside its
 * level. The finishes are not ridden out: the tests set the clock or call PlayerJustFinished early
 * and then compare stars, coins and records. DataManager::LoadData stands for the next start of
 * the game, because it shows what had been saved by then.
 */
#include <gtest/gtest.h>

#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "objects/PickupManager.h"
#include "race/Timer.h"
#include "support/Race.h"
#include "ui/UIManager.h"

// The same level, finished again and again: only what is better than before counts.
TEST(Finish, PaysEachStarOnce) {
    Race race;
    const LevelStars& pars = GameManager::LevelRecord->LevelStars;
    const LevelCollected& collected = GameManager::LevelRecord->LevelCollected;
    ASSERT_LT(pars.TimePar3(), pars.TimePar2());
    struct Finish {
        float time;
        int earned, best, stars, races;
        bool first;
    };
    float two = (pars.TimePar3() + pars.TimePar2()) / 2;
    // Each row goes on from the one before: after two stars, a slower ride earns one but the best
    // stays at 2, and a ride for three stars adds only the missing one, from 2 to 3. The first row
    // is above the par and earns nothing, so it isn't counted as a race finished.
    const Finish finishes[] = {{pars.TimePar() + 5, 0, 0, 0, 0, true},
                               {two, 2, 2, 2, 1, true},
                               {pars.TimePar() - 0.5f, 1, 2, 2, 1, false},
                               {pars.TimePar3() - 0.5f, 3, 3, 3, 1, false}};
    int stars = DataManager::Stars(), races = DataManager::SPRaceCount;
    for (const Finish& finish : finishes) {
        SCOPED_TRACE(finish.time);
        race.Do(GameCommand::HardReset);
        race.Ride(0.2f);
        // Moving the start back makes the clock read finish.time without riding that long: with 20
        // seconds wanted, the start lies 20 before the last time.
        GameManager::timer->SetStartTime(GameManager::timer->LastTime() - finish.time);
        GameManager::PlayerJustFinished();
        GameManager::PlayerJustFinished();
        EXPECT_EQ(GameManager::playerState->starsEarned, finish.earned);
        EXPECT_EQ(collected.BestStars, finish.best);
        EXPECT_EQ(collected.FirstTimeFinished, finish.first);
        EXPECT_EQ(DataManager::Stars() - stars, finish.stars);
        EXPECT_EQ(DataManager::SPRaceCount - races, finish.races);
        race.Game.Wait(0.3f);
        EXPECT_NEAR(GameManager::TimeElapsed(), finish.time, 0.05f) << "the clock has stopped";
    }
}

// He finishes, looks at a message, and the phone ends the game meanwhile.
TEST(Finish, IsKeptWhenTheGameIsOnlyLeft) {
    Race race;
    race.Ride(0.5f);
    EXPECT_GT(Scene::FindComponent<BikeCamera>()->Object().Position().x,
              GameManager::player->Position().x + 1)
        << "one sees more of what comes than of what was";
    GameManager::PlayerJustFinished();
    race.Game.Wait(0.1f);
    EXPECT_TRUE(GameManager::playerControl->InputTouchLeft) << "it brakes by itself";
    std::string next = GameManager::LevelRecord->GetUnlockableLevels().front();
    DataManager::SetCoins(DataManager::Coins() + 77);
    int coins = DataManager::Coins();
    // Losing the focus is the last thing the game gets to do here; what LoadData finds then must
    // include the coins added after the finish.
    Scene::SetFocus(false);
    DataManager::LoadData();
    EXPECT_EQ(DataManager::Coins(), coins);
    EXPECT_FALSE(LevelLineupManager::data().GetLevelFromButtonID(next)->IsLocked());
    EXPECT_GT(LevelLineupManager::data().SelectedRecord()->LevelCollected.BestTime, 0) << "before its result";
}

// Whoever ends the game at the result, before it has paid, finds the coins all the same.
TEST(Finish, IsPaidEvenIfTheGameIsKilledAtItsResult) {
    Race race;
    Input::Simulate(Key::Up, true);
    race.Ride(2.5f);
    int coins = DataManager::Coins(), won = PickupManager::CoinsCollected;
    ASSERT_GT(won, 0);
    GameManager::PlayerJustFinished();
    // The balance in the game hasn't moved yet, though what is loaded afterwards already holds the
    // won coins.
    EXPECT_EQ(DataManager::Coins(), coins);
    DataManager::LoadData();
    EXPECT_EQ(DataManager::Coins(), coins + won);
}

TEST(Bounds, KillBelowAndBesideButNotAbove) {
    Race race;
    race.Ride(0.3f);
    vec3 place = GameManager::player->Position();
    // Checks the bounds at once, without a frame between, and tells whether the place was deadly.
    auto move = [&](vec2 to) {
        GameManager::player->SetPosition({to, place.z});
        GameManager::CheckBikeAgainstBounds();
        return GameManager::playerState->dead;
    };
    const Bounds& bounds = GameManager::levelBounds;
    EXPECT_FALSE(move({place.x, bounds.max.y + 50}));
    EXPECT_TRUE(move({place.x, bounds.min.y - 1}));
    // The death has started a restart, which must be over before the bike is moved again.
    ASSERT_TRUE(race.Game.Until([] { return GameManager::AllReady && !GameManager::playerState->dead; }, 2));
    EXPECT_NEAR(GameManager::player->Position().x, GameManager::start->Position().x, 0.5f);

    // So is whoever gets below the road, long before he has left the level.
    race.Ride(0.3f);
    GameManager::player->SetPosition(place - vec3(0, 6, 0));
    EXPECT_TRUE(race.Game.Until([] { return !GameManager::AllReady; }, 2));
    ASSERT_TRUE(race.Game.Until([] { return GameManager::AllReady && !GameManager::playerState->dead; }, 2));

    // After the finish it comes back, and nothing is lost.
    race.Ride(0.3f);
    GameManager::PlayerJustFinished();
    // Beyond the right edge he isn't dead once he has finished, but is put back inside, still more
    // than 100 units past where he was.
    EXPECT_FALSE(move({bounds.max.x + 5, place.y}));
    EXPECT_LT(GameManager::player->Position().x, bounds.max.x);
    EXPECT_GT(GameManager::player->Position().x, place.x + 100);
}
