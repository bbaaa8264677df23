#pragma once

#include "core/serialization/RecordKeys.h"

// Notices that wait for their screen.
class NotificationCache {
public:
    static void Create() { _section = JsonNode::Object(); }
    static void ListKeys(RecordKeys& keys) { keys.All(_section); }

private:
    static inline JsonNode _section = JsonNode::Object();
};
