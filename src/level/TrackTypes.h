/*
 * Numbers the looks of a track by the places of their names in one list, and holds the tag for
 * what the game builds itself. TrackTypes declares a single enumerator, of value 0; another look
 * is its number cast to the type, with the name at that place in the list. The two enums at the
 * end are choices about colliders and have no such list here.
 */
#pragma once

#include <string>

#include "engine/scene/EnumNames.h"

// On what the game makes of a road itself, so that no level file keeps it.
inline constexpr const char* GeneratedTag = "really-do-not-save";

// The looks of a track: ten locations, plain and with two variants, and all of them over water and as walls.
enum class TrackTypes : int { Track_AS };
// The place of a name is its value, so names can't be reordered without changing what a number
// means. 0 to 9 are plain, 10 to 29 variants, 30 to 49 variants over water, 50 to 59 plain over
// water; the walls follow alike from 60 to 89. Track_SY_1 is 12, over water 32 and as a wall 62.
template <>
inline constexpr std::string_view EnumNames<TrackTypes>[] = {
    "Track_AS",         "Track_SY",        "Track_NYC",       "Track_MI",        "Track_LO",
    "Track_EN",         "Track_TO",        "Track_JP",        "Track_WI",        "Track_WS",
    "Track_AS_1",       "Track_AS_2",      "Track_SY_1",      "Track_SY_2",      "Track_NYC_1",
    "Track_NYC_2",      "Track_MI_1",      "Track_MI_2",      "Track_LO_1",      "Track_LO_2",
    "Track_EN_1",       "Track_EN_2",      "Track_TO_1",      "Track_TO_2",      "Track_JP_1",
    "Track_JP_2",       "Track_WI_1",      "Track_WI_2",      "Track_WS_1",      "Track_WS_2",
    "Track_AS_1Water",  "Track_AS_2Water", "Track_SY_1Water", "Track_SY_2Water", "Track_NYC_1Water",
    "Track_NYC_2Water", "Track_MI_1Water", "Track_MI_2Water", "Track_LO_1Water", "Track_LO_2Water",
    "Track_EN_1Water",  "Track_EN_2Water", "Track_TO_1Water", "Track_TO_2Water", "Track_JP_1Water",
    "Track_JP_2Water",  "Track_WI_1Water", "Track_WI_2Water", "Track_WS_1Water", "Track_WS_2Water",
    "Track_ASWater",    "Track_SYWater",   "Track_NYCWater",  "Track_MIWater",   "Track_LOWater",
    "Track_ENWater",    "Track_TOWater",   "Track_JPWater",   "Track_WIWater",   "Track_WSWater",
    "Track_AS_1Wall",   "Track_AS_2Wall",  "Track_SY_1Wall",  "Track_SY_2Wall",  "Track_NYC_1Wall",
    "Track_NYC_2Wall",  "Track_MI_1Wall",  "Track_MI_2Wall",  "Track_LO_1Wall",  "Track_LO_2Wall",
    "Track_EN_1Wall",   "Track_EN_2Wall",  "Track_TO_1Wall",  "Track_TO_2Wall",  "Track_JP_1Wall",
    "Track_JP_2Wall",   "Track_WI_1Wall",  "Track_WI_2Wall",  "Track_WS_1Wall",  "Track_WS_2Wall",
    "Track_ASWall",     "Track_SYWall",    "Track_NYCWall",   "Track_MIWall",    "Track_LOWall",
    "Track_ENWall",     "Track_TOWall",    "Track_JPWall",    "Track_WIWall",    "Track_WSWall"};
std::string NameOf(TrackTypes type);

enum class ColliderTypes { NoThankYou, TopOnly, Full };
enum class ColliderSetTypes { None, All, PlayerOnly, AI1Only, AI2Only };
