#pragma once

#include "ads/AdEventsStruct.h"

// Advertisements that were watched.
class TAAdEvents {
public:
    void TrackAd(const AdEventsStruct& /*data*/) {}
};
