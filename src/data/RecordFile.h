#pragma once

#include <string>

#include "engine/base/JsonNode.h"

// A record of the player's in a file of its own.
namespace RecordFile {

// None if there is no such file or nothing in it. A damaged or lost one gives way to the copy before it;
// throws if there is no good copy of a damaged one.
JsonNode Read(const std::string& path);
void Write(const std::string& path, const JsonNode& record);  // see `Files::Keep`

}  // namespace RecordFile
