#pragma once

#include "engine/scene/EnumNames.h"

// What the ground under the wheels is made of.
enum class TrackZoneType { None, Default, Water, Mud, Rocks };
template <>
inline constexpr std::string_view EnumNames<TrackZoneType>[] = {"None", "Default", "Water", "Mud", "Rocks"};
