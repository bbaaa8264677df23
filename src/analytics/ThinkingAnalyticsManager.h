#pragma once

#include "analytics/TAAdEvents.h"
#include "analytics/TABikeEvents.h"
#include "analytics/TAItemEvents.h"
#include "analytics/TALevelEvents.h"
#include "analytics/TALoginEvents.h"
#include "analytics/TAMultiplayerEvents.h"
#include "analytics/TARankModelEvents.h"
#include "analytics/TAUseItemEvents.h"

// The reports of what players do, and the trackers that send them.
class ThinkingAnalyticsManager {
public:
    bool Init() { return true; }

    TALoginEvents loginEvents;
    TALevelEvents levelEvents;
    TAMultiplayerEvents multiplayerEvents;
    TARankModelEvents rankModelEvents;
    TAAdEvents adEvents;
    TAItemEvents itemEvents;
    TAUseItemEvents useItemEvents;
    TABikeEvents bikeEvents;
};
