#include "analytics/ReportsTracker.h"

#include "analytics/EventLibrary.h"
#include "analytics/TABikeEvents.h"
#include "app/ServerTime.h"
#include "data/DataManager.h"
#include "native/SDKManager.h"

PropertySet ReportsTracker::GetDynamicSuperProperties() const {
    int level = SDKManager::Instance().GetTopLevelId();
    return {{"lastopen", SDKManager::ConversionTimeStamp(DataManager::FirstLaunchTimestamp.ToUnix())},
            {"gem", DataManager::Coins()},
            {"bike", TABikeEvents::GetUnlockedBikeCount()},
            {"userlevel", level},
            {"star", DataManager::Stars()},
            {"userlevel_h", level},
            {"star_h", DataManager::Stars()}};
}

static bool IsWithin(long long seconds) {
    return ServerTime::Now().ToUnix() < DataManager::FirstLaunchTimestamp.ToUnix() + seconds;
}
bool ReportsTracker::InFirstDayPass() { return IsWithin(24 * 60 * 60); }
bool ReportsTracker::InWeekPass() { return IsWithin(7 * 24 * 60 * 60); }

void ReportsTracker::Send(const char* eventName, const PropertySet& properties) {
    SDKManager::Instance().Track(eventName, properties);
    Register();
}

void ReportsTracker::Register() {
    EventLibrary::Current().SetDynamicSuperProperties([this] { return GetDynamicSuperProperties(); });
}
