/*
 * Gives the shared store of waiting notices its empty JSON object.
 */
#include "screens/NotificationCache.h"

JsonNode NotificationCache::_section = JsonNode::Object();
