#pragma once

#include "engine/scene/Routine.h"

// Where the player lives, as the game server sees it. It is asked once for each player.
class PlayerCountryManager {
public:
    static void Init();
    static Routine Check();
};
