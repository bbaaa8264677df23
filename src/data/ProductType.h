#pragma once

#include <string_view>

// What the shop sells.
enum class ProductType { Special, Coins, Nitro, Revive, Invincibility, DailySpin, Bike };
