#pragma once

#include <map>
#include <string>

#include "native/JavaClass.h"

// The keys with which the publisher's two outside services are started.
struct NODRAAnalyticsDataClass {
    std::string af_appid;
    std::string af_devenv;
    std::string um_appid;
};

class NODRAAnalyticsDataTool {
public:
    static NODRAAnalyticsDataClass readDataClass();
};

class NODRAMainCfgUtils {
public:
    static std::string getStringObject(const std::string& key);  // of the publisher's settings on the device
};

// Two outside services that may be on a device: one tells where players come from, the other counts events.
// What isn't there is left alone.
class NODRAAnalyticsManager {
public:
    using EventInfo = std::map<std::string, std::string>;

    static void Initialize();
    static void track();
    static void trackEvent(const std::string& eventId, const EventInfo& eventInfo);
    static void setDebug(bool isEnabled);
    static void stopTrack();
    static void checkSDKEnv();  // looks for both

    static constexpr const char* sdkVersion = "1.1.6";

private:
    static bool IsAttributionThere() { return _attribution; }
    static bool IsCountingThere() { return _analytics && _common && _gameAnalytics; }

    static inline const JavaClass* _attribution = nullptr;
    static inline const JavaClass* _analytics = nullptr;
    static inline const JavaClass* _common = nullptr;
    static inline const JavaClass* _gameAnalytics = nullptr;
};
