/*
 * Numbers the upgrade types from 0, so that loops can use them as indices.
 */
#pragma once

#include "engine/scene/EnumNames.h"

enum class BikeUpgradeType { TOP_SPEED, ACCELERATION, BRAKES, JUMPS };
template <>
inline constexpr std::string_view EnumNames<BikeUpgradeType>[] = {"TOP_SPEED", "ACCELERATION", "BRAKES",
                                                                  "JUMPS"};
/* Must grow with the enum. */
constexpr int BikeUpgradeTypeCount = 4;
