#pragma once

#include <string>
#include <vector>

// Rides a level for all its races against others, and keeps a ride for each in assets/streaming/: easy ones
// for the first three races, such as earn two stars for the others. The level has to be built.
std::vector<std::string> Record(const std::string& levelFile);
