#pragma once

#include "core/serialization/RecordKeys.h"

// The offers that take turns in the shop.
class SpecialOfferManager {
public:
    static void Init();
    static void ListKeys(RecordKeys& keys);

    static inline int SpecialOfferId = 1;
    static inline long long SpecialOfferTime = 0;
};
