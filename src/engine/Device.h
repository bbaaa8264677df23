#pragma once

#include <functional>
#include <string>

enum class Reachability { None, Mobile, Lan };

// Facts about the device and the build. Tests set what they need.
class Device {
public:
    static std::string Model;
    static std::string System;
    static std::string AppVersion;
    static std::string Language;  // an English word, such as "English" or "German"
    static std::string Region;    // two letters
    static int MemoryMegabytes;
    static bool IsPhone;
    static bool IsDevelopmentBuild;  // the build option DEVELOPMENT

    // Random for each installation, since others get to see them; never the machine's own.
    static std::string UniqueId();
    static std::string AndroidId();  // 16 hexadecimal digits

    static Reachability Network();
    static void SetNetwork(std::function<Reachability()> network);
    static void OpenAddress(const std::string& address);  // http and https only
    static void CopyText(const std::string& text);        // into the clipboard
    static std::string CopiedText();
    static long long UsedMemory();  // bytes of the process
};
