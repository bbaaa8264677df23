#pragma once

#include <optional>
#include <string>

#include "engine/base/JsonNode.h"

// The packed form of a level: an archive with one text, and a checksum by which a game knows its own levels.
class LevelFile {
public:
    // None, with the reason, if the file is damaged or not one of this game's.
    static std::optional<JsonNode> Read(const std::string& levelName, std::string& problem);
    static std::string Pack(JsonNode level);  // adds the checksum

    static int CountNames(const std::string& text);  // of everything that has one

private:
    static std::string Checksum(const JsonNode& level);
};
