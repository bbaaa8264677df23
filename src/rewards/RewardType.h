#pragma once

// What chests, gift boxes and their popup pay.
enum class RewardType { Coins = 0, Shield = 1, Nitro = 2, Revive = 3, Part = 4 };
