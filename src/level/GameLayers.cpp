#include "engine/physics/Layers.h"

// Which things of the game meet. What has a number between these is free.
static const bool defined = Layers::Define({
    {0, "Default", {0, 9, 10, 11, 12, 13, 16, 17}},
    {5, "UI", {}},
    {8, "Entities", {9, 11, 12, 15, 17}},  // zones, triggers and pickups
    {9, "Bike", {0, 8, 10, 11, 12, 14}},   // its solid parts
    {10, "Track", {0, 9, 11, 12, 13, 16, 17}},
    {11, "Interactables", {0, 8, 9, 10, 11, 12, 13, 16, 17}},  // solid parts of obstacles
    {12, "InteractablesSpecial", {0, 8, 9, 10, 11, 12, 13, 16, 17}},
    {13, "BikeContact", {0, 10, 11, 12, 14}},  // what tells the wheels that they touch ground
    {14, "Water", {9, 13, 15, 16}},
    {15, "BikeEntity", {8, 14, 18}},  // what notices zones and pickups for the bike
    {16, "RiderHead", {0, 10, 11, 12, 14}},
    {17, "Ragdoll", {0, 8, 10, 11, 12}},
    {18, "Finish", {15, 19}},
    {19, "Nothing", {18}},  // a ghost
});
