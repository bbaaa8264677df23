/*
 * Replaces an opponent's own ride with one that ships with the game. Init fills a shared map from
 * a text resource, and both lookups search it by a track with an ending for the mode: "_MP" for
 * races for cups, "_RP" for ranked ones. Init has to run first, since an empty map makes both
 * lookups answer false.
 */
#include "online/GhostFallbackManager.h"

#include <algorithm>
#include <vector>

#include "data/RankOpponent.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "online/MultiplayerManager.h"

static constexpr std::size_t FirstRow = 4;  // below the head and three lines of remarks

void GhostFallbackManager::Init() {
    std::vector<std::string> lines = Split(ReplaceAll(Resources::Text(DefinedPath), "\r", "\n"), "\n");
    std::vector<std::string> columns = Split(lines[0], "|");
    std::erase_if(columns, [](const std::string& name) { return Trim(name).empty(); });
    _rides.clear();
    for (std::size_t i = FirstRow; i < lines.size(); ++i) {
        std::vector<std::string> fields = Split(lines[i], "|");
        // Blank cells of the head don't count as columns. A row must have as many fields as there
        // are columns, and at least two because the second is read; when a track comes twice, the
        // later row wins.
        if (fields.size() >= std::max<std::size_t>(columns.size(), 2)) _rides[fields[0]] = fields[1];
    }
}

std::string GhostFallbackManager::Find(const std::string& track) {
    auto found = _rides.find(track);
    if (found == _rides.end() || found->second.empty()) {
        Log::Error("no ride ships with the game for the track " + track);
        return "";
    }
    Log::Info("racing against the ride that ships with the game for " + track);
    return found->second;
}

bool GhostFallbackManager::GetFallbackGhost() {
    const auto& opponent = MultiplayerManager::LeagueCandidateOpponents[0];
    if (!opponent) return false;
    int track = MPOpponent::TrackNumber(opponent->Track);
    // The track's own number comes first; the folded one is tried only if no ride stands under it.
    if (!_rides.contains(ToText(track) + "_MP")) track = MPOpponent::FoldedNumber(track);
    std::string ride = Find(ToText(track) + "_MP");
    if (ride.empty()) return false;
    opponent->Ride = ride;
    opponent->Fallback = true;
    return true;
}

bool GhostFallbackManager::GetRankFallbackGhost(RankOpponent& opponent) {
    std::string ride = Find(opponent.Track + "_RP");
    if (ride.empty()) return false;
    opponent.Ride = ride;
    opponent.Fallback = true;
    return true;
}
