#pragma once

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

// The quiet set of trackers: it sends nothing, and keeps what the save file holds of them. Those that send
// are `SDKManager::taManager`.
class TAManager : public SingletonInstance<TAManager> {
public:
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
