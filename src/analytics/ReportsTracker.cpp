/*
 * Works out what reports tell of the player's progress and passes events to the event library.
 * Send tracks an event and then registers this tracker as the source of the dynamic properties.
 */
#include "analytics/ReportsTracker.h"

#include "analytics/EventLibrary.h"
#include "analytics/TABikeEvents.h"
#include "core/ServerTime.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/LevelData.h"

PropertySet ReportsTracker::GetDynamicSuperProperties() const {
    int level = TopLevel();
    return {{"lastopen", ConversionTimeStamp(DataManager::FirstLaunchTimestamp.ToUnix())},
            {"gem", DataManager::Coins()},
            {"bike", TABikeEvents::GetUnlockedBikeCount()},
            {"userlevel", level},
            {"star", DataManager::Stars()},
            {"userlevel_h", level},
            {"star_h", DataManager::Stars()}};
}

int ReportsTracker::GetTopLevelId() {
    std::string last;
    // The last unlocked level in list order wins, not the highest number. If its ButtonID is "12"
    // this gives 12, and TopLevel 11.
    for (const auto& level : LevelLineupManager::data().GetLevelsAsList())
        if (!level->IsLocked()) last = level->ButtonID();
    return Utils::ParseInt(last, 0);
}

std::string ReportsTracker::ConversionTimeStamp(long long seconds) {
    return DateTime::FromUnix(seconds).Format("yyyy/MM/dd HH:mm:ss");
}

static bool IsWithin(long long seconds) {
    // Counts running seconds, not calendar days: with a first launch at 1000, the first day ends
    // at 87400, which is already outside.
    return ServerTime::Now().ToUnix() < DataManager::FirstLaunchTimestamp.ToUnix() + seconds;
}
bool ReportsTracker::InFirstDayPass() { return IsWithin(24 * 60 * 60); }
bool ReportsTracker::InWeekPass() { return IsWithin(7 * 24 * 60 * 60); }

void ReportsTracker::Send(const char* eventName, const PropertySet& properties) {
    EventLibrary::Current().Track(eventName, properties);
    // Comes after Track, so this event still carries the properties of the provider set before.
    Register();
}

void ReportsTracker::Register() {
    // Holds `this`, so the tracker must outlive its registration. The values are worked out anew
    // for each event.
    EventLibrary::Current().SetDynamicSuperProperties([this] { return GetDynamicSuperProperties(); });
}
