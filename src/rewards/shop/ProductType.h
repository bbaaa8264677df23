/*
 * Lists the kinds of shop product and their texts in the same order; a new kind needs an entry in
 * both.
 */
#pragma once

#include <string_view>

#include "engine/scene/EnumNames.h"

// What the shop sells.
enum class ProductType { Special, Coins, Nitro, Revive, Invincibility, DailySpin, Bike };
template <>
inline constexpr std::string_view EnumNames<ProductType>[] = {"Special",       "Coins",     "Nitro", "Revive",
                                                              "Invincibility", "DailySpin", "Bike"};
