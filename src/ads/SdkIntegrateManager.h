#pragma once

#include <string>

// Starts what the publisher adds to the game, and writes its log.
class SdkIntegrateManager {
public:
    static constexpr const char* TAG = "sdk_integrate";

    static void Initialize(bool isAgreedGDPRPolicy);

    // Only while the setting OPEN_DEBUG_LOG is on.
    static void Log(const std::string& msg);
    static void LogWarning(const std::string& msg);
    static void LogError(const std::string& msg);
};
