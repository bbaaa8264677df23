#pragma once

#include <map>
#include <string>

struct RankOpponent;

// The rides that ship with the game, one for each track, for when an opponent's own can't be read.
class GhostFallbackManager {
public:
    static constexpr const char* DefinedPath = "GhostBikes/ghost_bikes";

    static void Init();
    // Gives that of his track to whom the player will race next; false if there is none.
    static bool GetFallbackGhost();
    static bool GetRankFallbackGhost(RankOpponent& opponent);

private:
    static std::string Find(const std::string& track);

    static inline std::map<std::string, std::string> _rides;  // by track
};
