#pragma once

#include <set>

#include "core/SingletonInstance.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/base/JsonNode.h"

enum class InterAdSource {
    None,
    FailedAndBackToHome,
    SuccessAndBackToHome,
    SuccessAndTapCollectNextLevel,
    FailedAndTapCollectNextLevel,
    SuccessAndBackToLevel,
    RestartLevel,
    Multiplayer,
    UpgradeBike,
};

// Decides when an advertisement is shown. There are none yet, so that whoever waits for one goes on at once.
class AdService : public SingletonInstance<AdService> {
public:
    void LevelFinishedAd(Action<> completion, InterAdSource) { completion(); }
    void AdInTheGame(Action<> completion, InterAdSource) { completion(); }

    JsonNode Serialize() const;
    void Deserialize(const JsonNode& section);

    int Coins = 0;        // rewards taken on that day
    std::set<int> Bikes;  // tried on that day
    DateTime Date;
};
