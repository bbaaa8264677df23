#pragma once

#include <string>

// On what the game makes of a road itself, so that no level file keeps it.
inline constexpr const char* GeneratedTag = "really-do-not-save";

// The looks of a track: a location with variants, in blocks of ten locations (`AS`, `SY`, `NYC`, `MI`, `LO`,
// `EN`, `TO`, `JP`, `WI`, `WS`): plain ones 0 to 9, `_1` and `_2` 10 to 29, `_1Water` and `_2Water` 30 to 49,
// `Water` 50 to 59, `_1Wall` and `_2Wall` 60 to 79, `Wall` 80 to 89.
enum class TrackTypes : int { Track_AS = 0 };
constexpr int TrackTypeCount = 90;
std::string NameOf(TrackTypes type);  // "Track_NYC_2Water"

enum class ColliderTypes { NoThankYou, TopOnly, Full };
enum class ColliderSetTypes { None, All, PlayerOnly, AI1Only, AI2Only };
