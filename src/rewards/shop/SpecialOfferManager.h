#pragma once

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "rewards/shop/SpecialOffer.h"

// The offers that take turns in the shop.
class SpecialOfferManager : public SingletonInstance<SpecialOfferManager> {
public:
    using Offer = SpecialOfferData::Offer;
    static constexpr int FIRST_SPECIAL_DEAL_ID = 2;  // after the last one; 1 is the starter pack
    static constexpr const char* KeyLastSpecialOfferId = "SpecialOfferId";
    static constexpr const char* KeyLastSpecialOfferTime = "SpecialOfferTime";
    static constexpr const char* KeyPurchasedSpecialOffers = "PurchasedSpecialOffers";

    void Init();
    void Reset();  // also what the player has taken
    void ListKeys(RecordKeys& keys);

    Offer GetSpecialOffer(bool forceUpdate);  // moves on to the next one when its time has come
    Offer GetStarterPackOffer() const { return _offerData.GetStarterPack(); }
    bool IsSpecialOfferBought(const std::string& offerId) const;
    bool SpecialOfferInactive(const SpecialOffer& offer) const;  // the player has it already
    bool IsAllSpecialOffersBought() const;
    void SetSpecialOffer(int id);
    int GetSpecialOfferId() const { return _specialOfferId; }
    long long GetSpecialOfferTime() const { return _specialOfferTime; }

private:
    SpecialOfferData _offerData;
    int _specialOfferId = 1;
    long long _specialOfferTime = 0;  // when it began, in seconds since 1970
    std::vector<std::string> _purchasedSpecialOffers;
};
