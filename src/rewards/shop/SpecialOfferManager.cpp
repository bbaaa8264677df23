#include "rewards/shop/SpecialOfferManager.h"

#include <algorithm>

#include "app/ServerTime.h"
#include "data/BikeData.h"
#include "data/GameSettings.h"

static long long Now() { return ServerTime::Now().ToUnix(); }

void SpecialOfferManager::Init() {
    _offerData.Init();
    _specialOfferId = 1;
}

void SpecialOfferManager::Reset() {
    Init();
    _specialOfferTime = 0;
    _purchasedSpecialOffers.clear();
}

void SpecialOfferManager::ListKeys(RecordKeys& keys) {
    keys(KeyLastSpecialOfferId, _specialOfferId);
    keys(KeyLastSpecialOfferTime, _specialOfferTime);
    if (!keys.IsReading() && _purchasedSpecialOffers.empty()) return;
    if (!keys.Has(KeyPurchasedSpecialOffers)) return;
    auto listOne = [this](int i, RecordKeys& one) {
        JsonNode id(one.IsReading() ? "" : _purchasedSpecialOffers[static_cast<std::size_t>(i)]);
        one.All(id);
        if (one.IsReading() && !IsSpecialOfferBought(id.AsText()))
            _purchasedSpecialOffers.push_back(id.AsText());
    };
    keys.Records(KeyPurchasedSpecialOffers, static_cast<int>(_purchasedSpecialOffers.size()), listOne);
}

bool SpecialOfferManager::IsSpecialOfferBought(const std::string& offerId) const {
    return std::ranges::find(_purchasedSpecialOffers, offerId) != _purchasedSpecialOffers.end();
}

bool SpecialOfferManager::SpecialOfferInactive(const SpecialOffer& offer) const {
    return IsSpecialOfferBought(offer.ProductId) ||
           (offer.HasBike && !BikeLineupManager::data().IsBikeLocked(offer.GetBikeId()));
}

bool SpecialOfferManager::IsAllSpecialOffersBought() const {
    return std::ranges::all_of(_offerData.GetAllOffers(), [this](const Offer& offer) {
        return offer->IsStarterPack || SpecialOfferInactive(*offer);
    });
}

void SpecialOfferManager::SetSpecialOffer(int id) {
    _specialOfferId = id;
    _specialOfferTime = Now();
}

SpecialOfferManager::Offer SpecialOfferManager::GetSpecialOffer(bool forceUpdate) {
    Offer current = _offerData.GetOffer(_specialOfferId);
    if (IsAllSpecialOffersBought()) return current;
    long long end =
        _specialOfferTime + GameSettings::Instance().PurchaseData.SpecialOfferDisplayTimeInSeconds;
    if (!forceUpdate && Now() < end && current && !SpecialOfferInactive(*current)) return current;
    int next = _specialOfferId + 1;
    if (next > static_cast<int>(_offerData.GetAllOffers().size())) next = FIRST_SPECIAL_DEAL_ID;
    SetSpecialOffer(next);
    return _offerData.GetOffer(next);
}
