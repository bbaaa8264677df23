#pragma once

#include <memory>
#include <vector>

// How often a gift box has been opened.
class GiftBoxUsageRecord {
public:
    static std::vector<std::shared_ptr<GiftBoxUsageRecord>> LoadAll() { return {}; }
    static void ClearCache() {}
};
