#include "rewards/shop/SpecialOfferManager.h"

void SpecialOfferManager::Init() {
    SpecialOfferId = 1;
    SpecialOfferTime = 0;
}

void SpecialOfferManager::ListKeys(RecordKeys& keys) {
    keys("SpecialOfferId", SpecialOfferId);
    keys("SpecialOfferTime", SpecialOfferTime);
}
