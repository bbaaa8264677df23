#pragma once

#include <map>
#include <string>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"

enum class BikeUnlockReason { None = 0, RequirementDone = 1, Coins = 2, Cash = 3, Ads = 5 };

// Reports of what players do. Nothing is sent yet; what is counted for them is kept in the save file.

class TALoginEvents {
public:
    void CheckActiveTime(bool focusGained);
    void SetupLogin();
    void TrackActiveLogin() {}
    void TrackAppOpen() {}
    void TrackInstallTime() {}
    void ListKeys(RecordKeys& keys);

private:
    int _launchTimesInDay = 0;
    int _activeTimeInDay = 0;
    int _totalActiveDays = 0;
    int _sessionDuration = 0;
    long long _totalActiveTime = 0;
    long long _refreshedTime = 0;
    long long _sessionStart = 0;
};

class TAItemEvents {
public:
    void Initialize() {}
    void TrackSourceItem(int /*item*/, int /*source*/, int /*amount*/) {}
    void ListKeys(RecordKeys& keys) { keys.All(_partUsage); }

private:
    JsonNode _partUsage = JsonNode::Object();
};

class TABikeEvents {
public:
    void SetUnlockStats(BikeUnlockReason, int) {}
    void TrackBikeUnlockEvents() {}
    void TrackGetBike() {}
};

class TALevelEvents {
public:
    void TrackStage(bool /*exitedFromLevel*/) {}
    void TrackLevelEvents(bool /*exitedFromLevel*/) {}
};

class TACoinEvents {
public:
    void TrackCoinEarnEvents(int /*source*/, int /*amount*/) {}
};

class TAUseItemEvents {
public:
    void TrackUseItemEvent(int /*item*/, int /*amount*/, int /*consumeType*/, int /*bikeType*/) {}
};

class TAMultiplayerEvents {
public:
    void TrackMultiplayerEvents(bool /*exitedFromLevel*/) {}
    void TrackMultiplayerRace(bool /*exitedFromLevel*/) {}
};

class TARankModelEvents {
public:
    void TrackRankRace(bool /*exitedFromLevel*/) {}
};

class TAManager : public SingletonInstance<TAManager> {
public:
    TALoginEvents LoginEvents;
    TAItemEvents ItemEvents;
    TABikeEvents BikeEvents;
    TALevelEvents LevelEvents;
    TACoinEvents CoinEvents;
    TAUseItemEvents UseItemEvents;
    TAMultiplayerEvents MultiplayerEvents;
    TARankModelEvents RankModelEvents;
};

class TelemetryManager {
public:
    static void Init() {}
    static void Event(const std::string& /*eventName*/, const std::string& /*value*/) {}
    static void Event(const std::string& /*eventName*/, const std::map<std::string, std::string>& /*form*/) {}
};

class NODRAAnalyticsManager {
public:
    static void Initialize() {}
    static void track() {}
};
