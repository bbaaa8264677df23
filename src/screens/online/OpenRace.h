#pragma once

#include <optional>

// A race against another player that has no result yet. Who leaves it has lost it, whether by the menu or by
// closing the window.
class OpenRace {
public:
    static std::optional<int> Stake();  // cups or points that a loss costs; none without an opponent
    static void GiveUp();
    // The game is being closed. Who has crossed the line gets his result.
    static void Close();
};
