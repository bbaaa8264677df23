#pragma once

#include <string>

// Writes down what went wrong, for whoever mends it: errors of the log into `errors.log` among the player's
// files, and the place of a crash into `crash.log`.
class CrashReporter {
public:
    static void SetDebugMode(bool isOn);  // tells of its own work in the log
    static void ReportErrors(bool isOn);
    static void Start(const std::string& appId);
    static void EnableExceptionHandler();
    static void SetUserId(const std::string& id);
};
