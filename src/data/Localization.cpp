/*
 * Loads the texts for the device's language and finds them by key. Initialize goes through two
 * tables of the same form: the first maps a language to the path of its texts, the second holds
 * the texts. Until it has run, Get finds nothing and returns the default.
 */
#include "data/Localization.h"

#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

void Localization::Initialize() {
    if (_initialized) return;
    _systemLanguage = Device::Language;
    Table paths = LoadTable(LANGUAGE_FILE_NAME_PATH);
    auto path = paths.find(_systemLanguage);
    // A language that isn't in the map gets the English texts.
    _translationStrings = LoadTable(path == paths.end() ? DEFAULT_LANGUAGE_PATH : path->second);
    // Set last, so a load that throws can be tried again.
    _initialized = true;
}

std::string Localization::Get(const std::string& key, const std::string& defaultValue) const {
    if (key.empty()) return defaultValue;
    auto found = _translationStrings.find(key);
    return found == _translationStrings.end() ? defaultValue : found->second;
}

std::string Localization::LoadFile(const std::string& filePath) {
    if (!Resources::Exists(filePath)) {
        Log::Error("there is no file " + filePath);
        return "";
    }
    return Resources::Text(filePath);
}

std::vector<std::string> Localization::GetUnparsedRows(std::string_view dataString) {
    // "\r\n" has to be replaced before the lone "\r"; the other way round, each such line end
    // would become two.
    return Split(ReplaceAll(ReplaceAll(dataString, "\r\n", "\n"), "\r", "\n"), "\n");
}

std::vector<std::vector<std::string>> Localization::ParseDataString(std::string_view dataString,
                                                                    bool ignoreFirst) {
    std::vector<std::vector<std::string>> rows;
    std::vector<std::string> lines = GetUnparsedRows(dataString);
    // The first line decides for the whole table, even when it is itself ignored. With "|" chosen,
    // texts may contain commas.
    const char* separator = lines.front().find('|') == std::string::npos ? "," : "|";
    for (std::size_t i = ignoreFirst ? 1 : 0; i < lines.size(); ++i)
        if (!lines[i].empty()) rows.push_back(Split(lines[i], separator));
    return rows;
}

Localization::Table Localization::LoadTable(const std::string& path) {
    Table table;
    for (const std::vector<std::string>& row : ParseDataString(LoadFile(path), false)) {
        // Of two rows with the same key the first one stays. A repeated or too short row is logged
        // and the rest still load.
        if (row.size() < 2 || !table.emplace(row[0], row[1]).second)
            Log::Error("the table " + path + " has no text of its own for \"" + row[0] + "\"");
    }
    return table;
}
