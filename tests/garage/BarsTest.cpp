/*
 * Rides the first bike twice for each upgrade type, at its present level and at level 10, and
 * compares the growth of the measured ride with the growth of GetPowerAt. The measures are turned
 * so that a greater number is better, which lets one pair of checks serve them all. The stats must
 * be applied before each ride.
 */
#include <gtest/gtest.h>

#include <cstdio>

#include "bike/BikeControl.h"
#include "data/BikeData.h"
#include "engine/input/Input.h"
#include "engine/scene/EnumNames.h"
#include "race/GameManager.h"
#include "support/ProvingGround.h"

constexpr float Step = 0.02f;

// What the bars promise of an upgrade is what the bike does on the road.
TEST(Bars, TellHowABikeRides) {
    ProvingGround ground("bars");
    auto bike = BikeLineupManager::data().GetBike(0);
    auto apply = [&] { GameManager::playerControl->SetStats(bike->Upgrades, bike->Features); };
    // Gives up after about 40 seconds of riding, so a bike that never gets there yields a poor
    // number, not an endless loop.
    auto secondsUntil = [&](auto reached) {
        float time = 0;
        for (; !reached() && time < 40; time += Step) ground.Ride(Step);
        return time;
    };
    auto measure = [&](BikeUpgradeType type) -> float {
        switch (type) {
            case BikeUpgradeType::TOP_SPEED:
                ground.Put({-50, 0}, 25);
                Input::Simulate(Key::Up, true);
                secondsUntil([&] { return ground.Place().x > 880; });
                return ground.Speed();
            case BikeUpgradeType::ACCELERATION:
                ground.Put({-50, 0});
                ground.Ride(1);
                Input::Simulate(Key::Up, true);
                return 1 / secondsUntil([&] { return ground.Speed() > 20; });
            case BikeUpgradeType::BRAKES: {
                ground.Put({0, 0}, 20);
                float from = ground.Place().x;
                Input::Simulate(Key::Down, true);
                secondsUntil([&] { return ground.Speed() < 0.1f; });
                // The way is inverted because shorter is better: stopping after 25 gives 0.04,
                // after 20 gives 0.05, a gain of 1.25.
                return 1 / (ground.Place().x - from);
            }
            default: {
                ground.Put({0, 12}, 10);
                ground.Ride(0.2f);
                // The 0.2 seconds ridden above belong to the fall. If a wheel touches 1 second
                // later, the fall is 1.2 and the result 1.44.
                float fall =
                    0.2f + secondsUntil([&] { return ground.FrontTouches() || ground.BackTouches(); });
                return fall * fall;  // as long does a jump last
            }
        }
    };
    for (int type = 0; type < BikeUpgradeTypeCount; ++type) {
        BikeUpgrade& upgrade = *bike->Upgrades->GetUpgrade(type);
        apply();
        // Types measured earlier stay at level 10. Both rides of a type have them, so the ratio
        // still shows the one change.
        float before = measure(upgrade.Type());
        upgrade.SetCurrent(10);
        apply();
        float gain = measure(upgrade.Type()) / before, told = upgrade.GetPowerAt(10) / upgrade.GetPowerAt(0);
        std::printf("%s: the bar grows to %.2f, the ride to %.2f\n",
                    std::string(EnumNames<BikeUpgradeType>[type]).c_str(), told, gain);
        EXPECT_GT(gain, 1.05f) << type << ": one must feel it";
        EXPECT_NEAR(gain, told, 0.1f) << type;
    }
}
