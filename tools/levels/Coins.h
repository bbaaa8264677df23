#pragma once

#include "RoadPen.h"

// Lays coins where bikes fly, and before what there is something to do.
void LayCoins(Course& course, const std::vector<RoadPen::Lip>& lips);
