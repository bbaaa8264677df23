#pragma once

#include <map>
#include <string>

// Nobody listens to these reports any more.
class TelemetryManager {
public:
    static void Init() {}
    static void Event(const std::string& /*eventName*/, const std::string& /*value*/) {}
    static void Event(const std::string& /*eventName*/, const std::map<std::string, std::string>& /*form*/) {}
};
