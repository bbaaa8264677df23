#pragma once

#include "engine/ui/RectTransform.h"

// Finds a notice its place along the upper edge, where titles, counters and buttons leave room for it: the
// one that covers least, and of those the one closest to the middle. `height` is how far down it reaches.
void StandInFreeRoom(RectTransform& notice, float height);
