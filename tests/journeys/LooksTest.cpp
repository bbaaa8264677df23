/*
 * Rides into situations that could look wrong and measures them by positions instead of comparing
 * pictures. The falls and the flight of the camera are checked against the road, which a ray cast
 * down on the Track layer finds below a point. Shouts and coins are checked against the rider's
 * place on the screen, and the loading screen by how long it can be seen past the wipe. Tests that
 * go through several rounds in one race begin each with a hard reset or by loading the level
 * again, so that the rounds can be compared.
 */
#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/RagdollBehaviour.h"
#include "bike/TrickNotification.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "screens/CoinDisplays.h"
#include "support/Race.h"
#include "ui/ScreenWipe.h"
#include "ui/UIManager.h"

// A fall is the same whether it is drawn or not: the bike doesn't jump, the burst stays where it happens, and the rider
// comes to lie on the road.
TEST(Looks, AFallIsDrawnAsItHappens) {
    Race race;
    BikeControl& bike = *GameManager::playerControl;
    std::vector<vec2> ends;
    for (bool isDrawn : {false, false, true}) {  // the first one only warms up: it begins otherwise
        race.Do(GameCommand::HardReset);
        // The same seed in each round gives the bursts the same random numbers, so that drawing is
        // what differs between the last two rounds.
        Random::Seed(5);
        Input::Simulate(Key::Up, true);
        race.Ride(2);
        Input::Simulate(Key::Up, false);
        // Almost upside down and 2.5 above its place, the bike is bound to come down on the rider.
        // The wheels don't follow the new pose by themselves and are put in place after it.
        bike.Object().SetPose(bike.Object().Position() + vec3(0, 2.5f, 0), FromEuler({0, 0, 170}));
        bike.PutWheelsInPlace();
        float burst = 0;
        vec2 place;
        // Gives the fall 90 frames, or 1.5 seconds, to begin, and then watches its first 12
        // frames. Frames before DeathBrake is set don't count.
        for (int frame = 0, fallen = 0; frame < 90 && fallen < 12; ++frame) {
            Engine::Frame(1.0 / 60, isDrawn);
            if (!bike.DeathBrake) continue;
            // The first frame of the fall fixes the place from which the burst is measured, even
            // if the bike moves on.
            if (fallen++ == 0) place = bike.Object().Position();
            // The bike was posed at 170 degrees, yet in the frames of the fall it has to be within
            // 45 degrees of upright.
            EXPECT_LT(std::abs(DeltaDegrees(bike.Object().Euler().z, 0)), 45) << "the fall puts it upright";
            for (const Ref<ParticleSystem>& effect : GameManager::crash->GetAllInChildren<ParticleSystem>())
                for (const Particle& particle : effect->Particles())
                    if (effect->InWorld)
                        burst = std::max(burst, glm::length(vec2(particle.Position) - place));
        }
        // The particle farthest from the fall has to be more than 1 away, which shows that there
        // was a burst at all, and less than 6, which shows that it didn't appear elsewhere.
        EXPECT_GT(burst, 1);
        EXPECT_LT(burst, 6);
        race.Game.Wait(2);
        Ref<SceneObject> rider = GameManager::ragdoll;
        // Each round adds two places, first the bike's and then the rider's, so that ends.back()
        // is the rider.
        ends.insert(ends.end(), {vec2(bike.Object().Position()), vec2(rider->Position())});
        // The ray begins 3 above the rider, so that it meets the road from above even if he has
        // sunk into it.
        auto road = Physics::RayCast(ends.back() + vec2(0, 3), {0, -1}, 9, Layers::Mask({"Track"}));
        ASSERT_TRUE(road);
        EXPECT_GT(ends.back().y - road->Point.y, 0.15f) << "he has sunk in";
    }
    race.Game.Picture("fallen");
    // Entries 0 and 1 are from the warm-up, 2 and 3 from the round that isn't drawn, 4 and 5 from
    // the drawn one. So 2 is compared with 4 for the bike, and 3 with 5 for the rider.
    for (int i : {2, 3}) EXPECT_LT(glm::length(ends[i] - ends[i + 2]), 0.2f) << i;
}

// He begins to fall with his helmet on the road, and so with its visor below it.
TEST(Looks, TheVisorOfAFallenRiderDoesNotNailHimToTheRoad) {
    Race race;
    BikeControl& bike = *GameManager::playerControl;
    // From lying on one side over upside down to the other side, so that the helmet meets the road
    // from several directions.
    for (float angle : {130.0f, 160.0f, 190.0f, 220.0f, 250.0f}) {
        race.Do(GameCommand::HardReset);
        Input::Simulate(Key::Up, true);
        race.Ride(1);
        Input::Simulate(Key::Up, false);
        bike.Object().SetPose(bike.Object().Position() + vec3(0, 1.5f, 0), FromEuler({0, 0, angle}));
        bike.PutWheelsInPlace();
        race.Game.Wait(3);
        ASSERT_TRUE(GameManager::ragdoll->IsShown()) << angle;
        // A point in the head's own coordinates; ToWorld takes it along with the head's position
        // and turn.
        constexpr vec3 Tip{0.55f, 0.47f, 0};
        vec2 visor(GameManager::ragdoll->Find("Head")->ToWorld(Tip));
        auto road = Physics::RayCast(visor + vec2(0, 3), {0, -1}, 9, Layers::Mask({"Track"}));
        ASSERT_TRUE(road);
        // After 3 seconds the visor has to be out of the road again, though the fall began with it
        // below.
        EXPECT_GT(visor.y, road->Point.y) << angle;
    }
}

TEST(Looks, TheViewFliesBackOverTheHillsNotThroughThem) {
    Race race;
    const SceneObject& eye = Camera::Find("Main Camera")->Object();
    for (bool isInAHurry : {false, true}) {
        race.Do(GameCommand::HardReset);
        Input::Simulate(Key::Up, true);
        race.Ride(16);
        Input::Simulate(Key::Up, false);
        GameManager::BikeJustDied();
        race.Game.Wait(1);
        race.Do(GameCommand::Reset);
        // Read right after the reset, while the camera is still where the rider died.
        float start = eye.Position().x;
        Input::Simulate(Key::Up, isInAHurry);  // he rides off while it is still on its way
        for (int frame = 0; frame < 60; ++frame) {
            Engine::Frame(1.0 / 60, false);
            vec2 place(eye.Position());
            // Begins 30 above the camera and reaches 30 below it, so the road is found even where
            // a hill stands higher than the camera.
            auto road = Physics::RayCast(place + vec2(0, 30), {0, -1}, 60, Layers::Mask({"Track"}));
            ASSERT_TRUE(road);
            EXPECT_GT(place.y, road->Point.y + 0.5f) << frame;
        }
        // The camera must have come back by more than 50 within these 60 frames; otherwise the
        // heights above would have been measured without a hill in between.
        EXPECT_LT(eye.Position().x, start - 50) << "there were hills to cross";
        // With the throttle held the race is already running again after this second; without it
        // the race still waits for the rider.
        EXPECT_EQ(GameManager::gamePaused, !isInAHurry);
    }
}

// What is shouted has lines of its own above the rider, and his coins fly off from him.
TEST(Looks, NothingCoversTheRider) {
    Race race;
    Input::Simulate(Key::Up, true);
    race.Ride(2);
    auto* tricks = UIManager::GetScreen(GameScreenType::Game)->Get<ITrickNotificationPlayer>().Get();
    tricks->SetBackFlips(2);
    tricks->ShowLandingNotification(1);
    race.Game.Wait(0.4f);
    // WorldCorners begins with the lower left corner and goes on to the upper left one, so the
    // first two are enough for both edges.
    auto edges = [](const char* path) {
        vec3 corners[4];
        Scene::Find(path)->Get<RectTransform>()->WorldCorners(corners);
        return std::pair(corners[0].y, corners[1].y);  // lower, upper
    };
    vec2 bike(Camera::Find("Main Camera")->WorldToScreen(GameManager::player->Position()));
    constexpr float Helmet = 90;
    // From the bottom up, the order is helmet, landing, trick. Each text has to begin where the
    // one below it ends, or higher.
    EXPECT_GE(edges("Game/Trick/Row/Text").first, edges("Game/Landing/Row/Text").second);
    EXPECT_GE(edges("Game/Landing/Row/Text").first, bike.y + Helmet);

    Ref<CoinCollectAnimationBehavior> coins = Scene::FindComponent<CoinCollectAnimationBehavior>();
    coins->SpawnCoinRandomly({});
    race.Game.Wait(0.02f);
    // If no coin is active this stays at 1000 and the check below fails, so a missing coin can't
    // pass for a near one.
    float nearest = 1000;
    for (int i = 0; i < coins->Object().ChildCount(); ++i)
        if (const SceneObject& coin = coins->Object().Child(i); coin.Active())
            nearest = std::min(nearest, glm::length(vec2(coin.Position()) - bike));
    EXPECT_LT(nearest, 50);

    // Finishing has to put away both shouts by a scale of zero, though the trick and the landing
    // were shown only moments ago.
    GameManager::PlayerJustFinished();
    race.Game.Wait(0.02f);
    for (const char* shout : {"Game/Trick", "Game/Landing"})
        EXPECT_EQ(Scene::Find(shout)->LocalScale().x, 0) << "FINISH! lies over it";
}

// It stays behind the band, also on a device that needs a moment longer. A slow one shows its bar, for long
// enough to read it.
TEST(Looks, ALoadingDoesNotFlash) {
    Race race;
    // Lets the wipe draw into a list of its own; whatever it adds means that the band is on the
    // screen.
    auto isCovered = [] {
        DrawList band;
        Scene::FindComponent<ScreenWipe>()->Draw(band, {{0, 0}, {1280, 720}}, mat4(1));
        return !band.IsEmpty();
    };
    // Frames of a 60th of a second and of 0.04 seconds stand for devices that must not show the
    // loading screen at all; 0.06 stands for the slow one.
    for (double frame : {1.0 / 60, 0.04, 0.06}) {
        LevelManager::LoadLevel();
        double seen = 0;
        // Adds up the time in which the loading screen is open and not covered. The first frame
        // runs before the screen is asked for.
        do {
            Engine::Frame(frame, false);
            if (!isCovered()) seen += frame;
        } while (UIManager::IsScreenActive(GameScreenType::PopupPreGameLoading));
        // The loading screen has just closed, so the band must be there at this moment to hide the
        // change to the race.
        EXPECT_TRUE(isCovered()) << "it jumps to the race";
        if (frame > 0.05) {
            EXPECT_GT(seen, 0.2);
        } else {
            // Exact, since nothing is added to the zero unless a frame was seen uncovered.
            EXPECT_EQ(seen, 0);
        }
        race.Game.Wait(1);
    }
}
