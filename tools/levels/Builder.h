#pragma once

#include "Course.h"

// The file that the game loads.
std::string Build(const Course& course);

// What stands, grows and flies beside the road, and doesn't touch the ride.
void AddRoadside(const Course& course, Json& objects);
