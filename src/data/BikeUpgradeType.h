/*
 * Numbers the upgrades; tables and saved files depend on this order.
 */
#pragma once

enum class BikeUpgradeType { TOP_SPEED, ACCELERATION, BRAKES, JUMPS };
constexpr int BikeUpgradeTypeCount = 4;
