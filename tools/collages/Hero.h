#pragma once

#include <filesystem>

#include "Collage.h"

// Puts a rider on his bike, both made of the parts in these folders. The place is the middle of the bike.
void AddHero(Collage& collage, const std::filesystem::path& bike, const std::filesystem::path& rider,
             const Collage::Place& place);
