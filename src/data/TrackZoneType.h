#pragma once

// What the ground under the wheels is made of.
enum class TrackZoneType { None, Default, Water, Mud, Rocks };
