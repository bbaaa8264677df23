#pragma once

#include "engine/base/JsonNode.h"

// Notices that wait for their screen.
class NotificationCache {
public:
    static void Create() { _section = JsonNode::Object(); }
    static JsonNode Serialize() { return _section; }
    static void Deserialize(const JsonNode& section) { _section = section; }

private:
    static JsonNode _section;
};
