/*
 * Chooses the offer on show in the shop and moves to the next when its display time runs out or
 * the player already has what it sells. The id and start time of the current offer, with the
 * product ids already bought, are what ListKeys reads and writes. GetSpecialOffer both reads and
 * advances this state, so asking for the offer can change it. Init loads the table that the
 * lookups and the rotation work on.
 */
#include "rewards/shop/SpecialOfferManager.h"

#include <algorithm>

#include "core/ServerTime.h"
#include "data/BikeData.h"
#include "data/GameSettings.h"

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
    // An empty list is not written at all, so the key may be absent when reading, which the next
    // check allows for.
    if (!keys.IsReading() && _purchasedSpecialOffers.empty()) return;
    if (!keys.Has(KeyPurchasedSpecialOffers)) return;
    auto listOne = [this](int i, RecordKeys& one) {
        JsonNode id(one.IsReading() ? "" : _purchasedSpecialOffers[static_cast<std::size_t>(i)]);
        one.All(id);
        // Reading adds to the list already in memory, and an id that is there is not added twice.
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
        // The starter pack is left out, so the rotation can come to an end while it is still
        // unbought.
        return offer->IsStarterPack || SpecialOfferInactive(*offer);
    });
}

void SpecialOfferManager::SetSpecialOffer(int id) {
    _specialOfferId = id;
    _specialOfferTime = ServerTime::Now().ToUnix();
}

SpecialOfferManager::Offer SpecialOfferManager::GetSpecialOffer(bool forceUpdate) {
    Offer current = _offerData.GetOffer(_specialOfferId);
    // Once there is nothing left to sell, the id and the start time stay as they are, even when an
    // update is forced.
    if (IsAllSpecialOffersBought()) return current;
    DateTime start = DateTime::FromUnix(_specialOfferTime);
    TimeSpan time = TimeSpan::Seconds(GameSettings::Instance().PurchaseData.SpecialOfferDisplayTimeInSeconds);
    bool isOver = forceUpdate || ServerTime::IsDue(start + time, start);
    if (!isOver && current && !SpecialOfferInactive(*current)) return current;
    // With 5 offers, id 5 wraps to 2 and id 1 goes on to 2, so the rotation does not come back to
    // id 1.
    bool isLast = _specialOfferId >= static_cast<int>(_offerData.GetAllOffers().size());
    SetSpecialOffer(isLast ? FIRST_SPECIAL_DEAL_ID : std::max(_specialOfferId + 1, FIRST_SPECIAL_DEAL_ID));
    return _offerData.GetOffer(_specialOfferId);
}
