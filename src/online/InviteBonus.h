#pragma once

// Coins for each friend who comes along, by his number; nobody is the 0th.
inline constexpr int InvBonusAmmount[] = {0, 25000, 25000, 25000, 75000, 100000};
