#pragma once

#include <string>

// Small values that outlive the game. They are on the disk after `Save`.
class Preferences {
public:
    static int GetInt(const std::string& key, int fallback = 0);
    static float GetFloat(const std::string& key, float fallback = 0);
    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);

    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static void Save();
    static void Reload();  // forgets what hasn't been saved
};
