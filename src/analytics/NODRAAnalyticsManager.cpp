/*
 * Passes analytics calls to two optional Java services, an attribution one and a counting one.
 * checkSDKEnv looks up their classes and keeps the pointers in static members, which the other
 * methods test before each use. Initialize reads the keys and starts whichever service is there
 * and has its keys. Calls run inside Guarded, so a missing operation is logged and doesn't reach
 * the game.
 */
#include "analytics/NODRAAnalyticsManager.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Component.h"

namespace {

void LogMissing(const char* service) {
    Log::Error(std::string("[NODRAPlaySDK NODRAAnalyticSDK]: the settings of the ") + service +
               " service weren't found, it isn't started");
}

// A service without one of its operations ends the whole call.
class MissingOperation : public std::runtime_error {
    using runtime_error::runtime_error;
};

// Asks for the operation first and throws if it's absent, so this must run inside Guarded.
void Call(const JavaClass& service, const char* operation, const JavaClass::Arguments& arguments = {}) {
    if (!service.Has(operation)) throw MissingOperation(operation);
    service.CallStatic(operation, arguments);
}

template <class Calls>
void Guarded(Calls calls) {
    try {
        calls();
    } catch (const MissingOperation& missing) {
        Log::Error(std::string("an analytics service has no operation ") + missing.what());
    }
}

// Lays the event out as one flat list: "event1" with key1 and key2 becomes event1, key1, value1,
// key2, value2. The map hands out its keys sorted, whatever order the caller wrote them in.
JavaClass::Arguments Flat(const std::string& eventId, const NODRAAnalyticsManager::EventInfo& info) {
    JavaClass::Arguments arguments = {eventId};
    for (const auto& [key, value] : info) arguments.insert(arguments.end(), {key, value});
    return arguments;
}

// Tries the services out, for a developer who puts it into a scene. The game never does.
class NODRAAnalyticsGUI : public Component {
public:
    void OnStart() override {
        // Can come before Initialize because it looks for the services itself if none is known
        // yet.
        NODRAAnalyticsManager::setDebug(true);
        NODRAAnalyticsManager::Initialize();
        NODRAAnalyticsManager::track();
        NODRAAnalyticsManager::trackEvent("event1", {{"key1", "value1"}, {"key2", "value2"}});
    }
};

}  // namespace

template struct Registered<NODRAAnalyticsGUI>;

std::string NODRAMainCfgUtils::getStringObject(const std::string& key) {
    const JavaClass* settings = LoadJavaClassHelper::LoadJavaClass("com.nodra.base.util.MainCfgUtils");
    return settings ? settings->CallStatic("getStringObject", {key}) : "";
}

NODRAAnalyticsDataClass NODRAAnalyticsDataTool::readDataClass() {
    auto read = NODRAMainCfgUtils::getStringObject;
    return {read("AF_APPID"), read("AF_DEVENV"), read("UMENG_APPKEY")};
}

void NODRAAnalyticsManager::checkSDKEnv() {
    auto find = [](const JavaClass*& service, const char* name) {
        // Looks up only what is still unknown, so a repeated call keeps the pointers already
        // found.
        if (!service) service = LoadJavaClassHelper::LoadJavaClass(name);
    };
    find(_attribution, "com.nodra.analytics.Attribution");
    find(_analytics, "com.nodra.analytics.Events");
    find(_common, "com.nodra.analytics.EventsCommon");
    find(_gameAnalytics, "com.nodra.analytics.GameEvents");
}

void NODRAAnalyticsManager::Initialize() {
    // The lookup is repeated only while neither service is there; one that has been found is
    // enough to skip it.
    if (!IsAttributionThere() && !IsCountingThere()) checkSDKEnv();
    NODRAAnalyticsDataClass keys = NODRAAnalyticsDataTool::readDataClass();
    Guarded([&] {
        if (IsAttributionThere()) {
            // Both keys are needed. Without them this service is logged and left out, but the
            // counting service below still gets its turn.
            if (keys.af_appid.empty() || keys.af_devenv.empty()) {
                LogMissing("attribution");
            } else {
                Call(*_attribution, "setDevKey", {keys.af_devenv});
                Call(*_attribution, "init", {keys.af_devenv});
                Call(*_attribution, "setAppId", {keys.af_appid});
            }
        }
        // Leaves only the lambda. Counting needs all three of its classes, although calls go to
        // `_common` and `_analytics` alone.
        if (!IsCountingThere()) return;
        if (keys.um_appid.empty()) return LogMissing("event");
        Call(*_common, "init", {keys.um_appid, "umeng", "0", ""});
    });
}

void NODRAAnalyticsManager::track() {
    if (IsCountingThere()) Guarded([] { Call(*_analytics, "start"); });
}

void NODRAAnalyticsManager::trackEvent(const std::string& eventId, const EventInfo& eventInfo) {
    Guarded([&] {
        // Goes first: if this operation is missing, the exception skips the counting service for
        // this event as well.
        if (IsAttributionThere()) Call(*_attribution, "trackRichEvent", Flat(eventId, eventInfo));
        if (IsCountingThere()) Call(*_analytics, "event", Flat(eventId, eventInfo));
    });
}

void NODRAAnalyticsManager::setDebug(bool isEnabled) {
    if (!IsAttributionThere() && !IsCountingThere()) checkSDKEnv();
    Guarded([&] {
        // The flag travels as text, like the other arguments.
        if (IsAttributionThere()) Call(*_attribution, "setIsDebug", {ToText(isEnabled)});
        if (IsCountingThere()) Call(*_analytics, "setLogEnabled", {ToText(isEnabled)});
    });
}

void NODRAAnalyticsManager::stopTrack() {
    if (IsAttributionThere()) Guarded([] { Call(*_attribution, "stopTracking"); });
}
