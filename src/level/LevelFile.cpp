/*
 * Reads and writes packed levels. Read unzips the file, parses its last entry and compares the
 * stored "c2" with a checksum made from the "level" text and the salt; Pack stores that same
 * checksum before zipping, so both must go on using Checksum.
 */
#include "level/LevelFile.h"

#include "core/Sha1.h"
#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Archive.h"

static constexpr const char* Salt = "dustUp7";

std::string LevelFile::Checksum(const JsonNode& level) {
    return Sha1::Sha1Sum(level["level"].AsText() + Salt);
}

static int CountNames(const std::string& text) {
    // The quotes belong to the mark, so "prefabName" isn't counted.
    constexpr std::string_view mark = "\"name\"";
    int count = 0;
    for (std::size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at + 1)) ++count;
    return count;
}

std::optional<JsonNode> LevelFile::Read(const std::string& levelName, std::string& problem, int& nameCount) {
    std::string path = std::string(DataManager::LevelFolder) + levelName;
    std::string bytes = Resources::Text(path);
    if (bytes.empty()) {
        problem = "there is no level \"" + levelName + "\"";
        return {};
    }
    auto entries = Unzip(bytes);
    auto level = entries && !entries->empty() ? JsonNode::Parse(entries->back().Bytes) : std::nullopt;
    if (!level) {
        problem = "the level \"" + levelName + "\" is damaged";
        return {};
    }
    if ((*level)["c2"].AsText() != Checksum(*level)) {
        problem = level->Has("c2") ? "Checksum Y" : "Checksum X";
        // A development build goes on with the level although `problem` is set, so callers must
        // test the result, not the text.
        if (!Device::IsDevelopmentBuild) return {};
    }
    nameCount = CountNames(entries->back().Bytes);
    return level;
}

std::string LevelFile::Pack(JsonNode level) {
    level.Set("c2", Checksum(level));
    return Zip({{"level", level.Print()}});
}
