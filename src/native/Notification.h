#pragma once

#include <map>
#include <string>

// One reminder that the device shows later.
struct Notification {
    int Id = 0;
    std::string Title;
    std::string MessageAndroid;
    std::string MessageIOS;
    int Seconds = 0;  // until it is shown
    bool Sound = false;
    std::map<std::string, std::string> UserData;

    const std::string& Message() const { return MessageAndroid; }
};
