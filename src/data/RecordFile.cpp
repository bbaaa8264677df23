/*
 * Reads and writes one JSON record per file, falling back to the earlier copy when the current one
 * is damaged or empty.
 */
#include "data/RecordFile.h"

#include <stdexcept>

#include "engine/storage/Files.h"

static bool IsGood(const std::string& text) { return text.empty() || JsonNode::Parse(text); }

JsonNode RecordFile::Read(const std::string& path) {
    // Asked before reading, to tell a damaged file, which throws, from a missing one, which gives
    // an empty record.
    bool isThere = Files::Exists(path);
    auto text = Files::ReadGood(path, IsGood);
    if (!text && isThere) throw std::runtime_error(path + " can't be read");
    if (!text) return {};
    // A device that lost its power may leave the last file empty.
    if (text->empty()) text = Files::ReadBefore(path).value_or("");
    return JsonNode::Parse(*text).value_or(JsonNode());
}

void RecordFile::Write(const std::string& path, const JsonNode& record) { Files::Keep(path, record.Print()); }
