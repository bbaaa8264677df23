#pragma once

#include <array>

// What the upgrades of a bike are worth together, so that bikes can be compared.
namespace PowerRatingManager {

using Rating = std::array<int, 11>;  // by level
constexpr Rating AccelerationRating = {0, 10, 20, 30, 40, 50, 70, 95, 100, 120, 140};
constexpr Rating AccelerationStartRating = {0, 5, 10, 15, 20, 25, 30, 35, 40, 50, 60};
constexpr Rating MaxSpeedRating = {0, 20, 40, 60, 80, 100, 120, 130, 140, 170, 200};
constexpr Rating BreakSpeedRating = {0, 10, 20, 30, 40, 50, 60, 70, 75, 90, 100};

using Levels = std::array<int, 4>;  // in the order of the ratings above

int Calculate(const Levels& levels);
// Raises one level after another, as far as the amount of rating goes.
void IncreasePowerEvenlyBy(int amount, Levels& levels);

}  // namespace PowerRatingManager
