#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/SingletonInstance.h"

// Every text that the player sees, by its key, in the language of the device.
class Localization : public SingletonInstance<Localization> {
public:
    static constexpr const char* LANGUAGE_FILE_NAME_PATH = "Localization/LanguageTypePathMap";
    static constexpr const char* DEFAULT_LANGUAGE_PATH = "Localization/Languages/en";

    void Initialize();  // only the first time

    // What has no translation shows its key.
    std::string Get(const std::string& key) const { return Get(key, key); }
    std::string Get(const std::string& key, const std::string& defaultValue) const;

    // The tables' form: a key and a text on each line, with | between them, or a comma if the first line has
    // no |.
    static std::string LoadFile(const std::string& filePath);
    static std::vector<std::vector<std::string>> ParseDataString(std::string_view dataString,
                                                                 bool ignoreFirst);
    static std::vector<std::string> GetUnparsedRows(std::string_view dataString);

private:
    using Table = std::unordered_map<std::string, std::string>;
    static Table LoadTable(const std::string& path);

    bool _initialized = false;
    std::string _systemLanguage;
    Table _translationStrings;
};

// As the player reads it.
inline std::string Translated(const std::string& key) { return Localization::Instance().Get(key); }
