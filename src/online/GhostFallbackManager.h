#pragma once

// The rides that ship with the game, for when no other player's can be had.
class GhostFallbackManager {
public:
    static void Init() {}
    static bool GetFallbackGhost() { return false; }
};
