#pragma once

#include <map>
#include <string>

// The places where the game once reported to a service that has been closed. They stay marked, and do nothing.
class TelemetryManager {
public:
    static void Init() {}
    static void Event(const std::string& /*eventName*/, const std::string& /*value*/) {}
    static void Event(const std::string& /*eventName*/, const std::map<std::string, std::string>& /*form*/) {}
    static void EventGhostFail(const std::string& /*type*/, const std::string& /*ghost*/) {}
    static void EventPartFromMp(int /*part*/, int /*bikeId*/) {}
    static void EventPartFromChest(int /*part*/, int /*bikeId*/, int /*count*/) {}
    static void EventInviting(int /*num*/) {}
    static void EventInvitingBonus(int /*num*/) {}
    static void EventAdShown(const std::string& /*type*/) {}
};
