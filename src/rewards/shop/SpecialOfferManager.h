#pragma once

#include "core/serialization/RecordKeys.h"
#include "rewards/shop/SpecialOffer.h"

// The offers that take turns in the shop.
class SpecialOfferManager {
public:
    using Offer = SpecialOfferData::Offer;
    static constexpr int FIRST_SPECIAL_DEAL_ID = 2;  // after the last one; 1 is the starter pack

    static void Init();
    static void Reset();  // also what the player has taken
    static void ListKeys(RecordKeys& keys);

    static Offer GetSpecialOffer(bool forceUpdate);  // moves on to the next one when its time has come
    static Offer GetStarterPackOffer() { return _offerData.GetStarterPack(); }
    static bool IsSpecialOfferBought(const std::string& offerId);
    static bool SpecialOfferInactive(const SpecialOffer& offer);  // the player has it already
    static bool IsAllSpecialOffersBought();
    static void SetSpecialOffer(int id);
    static int GetSpecialOfferId() { return _specialOfferId; }
    static long long GetSpecialOfferTime() { return _specialOfferTime; }

private:
    static inline SpecialOfferData _offerData;
    static inline int _specialOfferId = 1;
    static inline long long _specialOfferTime = 0;  // when it began, in seconds since 1970
    static inline std::vector<std::string> _purchasedSpecialOffers;
};
