#pragma once

#include <memory>
#include <string>

#include "core/collections/OrderedList.h"

struct RewardRecord {
    int Coin = 0;
};

// One step of the player's experience.
struct PlayerXPLevelRecord {
    std::string Title;
    int XP = 0;  // from which it is reached
    std::shared_ptr<RewardRecord> Reward;
};

// One step of the player's cups.
struct PlayerMultiplayerLevelRecord {
    std::string Title;
    int Cups = 0;
    int CoinsPerWin = 0;
    int CoinsForLevelUp = 0;
    bool HideEasy = false;
    bool HideMedium = false;
};

class PlayerXPLevelLineupManager {
public:
    static Data::OrderedList<int, PlayerXPLevelRecord> DefinePlayerXPLevels();
};

class PlayerMultiplayerLevelLineupManager {
public:
    static Data::OrderedList<int, PlayerMultiplayerLevelRecord> DefinePlayerMultiplayerLevels();
};
