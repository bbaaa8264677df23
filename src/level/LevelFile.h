#pragma once

#include <optional>
#include <string>

#include "engine/base/JsonNode.h"

// The packed form of a level: an archive with one text, and a checksum by which a game knows its own levels.
class LevelFile {
public:
    // None, with the reason, if the file is damaged or not one of this game's. `nameCount` tells how many
    // things in it have a name.
    static std::optional<JsonNode> Read(const std::string& levelName, std::string& problem, int& nameCount);
    static std::string Pack(JsonNode level);  // adds the checksum

private:
    static std::string Checksum(const JsonNode& level);
};
