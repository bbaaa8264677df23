#pragma once

#include "analytics/EventLibrary.h"
#include "analytics/TAAdEvents.h"
#include "analytics/TABikeEvents.h"
#include "analytics/TACoinEvents.h"
#include "analytics/TAItemEvents.h"
#include "analytics/TALevelEvents.h"
#include "analytics/TALoginEvents.h"
#include "analytics/TAMultiplayerEvents.h"
#include "analytics/TARankModelEvents.h"
#include "analytics/TASpinEvents.h"
#include "core/SingletonInstance.h"

// The quiet set of trackers: they send nothing, and keep what the save file holds of them. Those that send
// are in `SDKManager::taManager`.
class TAManager : public SingletonInstance<TAManager> {
public:
    static void Track(const std::string& eventName, const PropertySet& data) {
        EventLibrary::Current().Track(eventName, data);
    }
    static int GetTopLevelId() { return ReportsTracker::GetTopLevelId(); }

    TALoginEvents LoginEvents;
    TALevelEvents LevelEvents;
    TAItemEvents ItemEvents;
    TAMultiplayerEvents MultiplayerEvents;
    TARankModelEvents RankModelEvents;
    TASpinEvents SpinEvents;
    TACoinEvents CoinEvents;
    TAAdEvents AdEvents;
    TABikeEvents BikeEvents;
};
