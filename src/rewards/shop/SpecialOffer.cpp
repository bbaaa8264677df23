/*
 * Reads the table of special offers and answers questions about it. Init passes the resource text
 * to GetSpecialOffersFromCsv, which replaces the whole list, and the getters then search it from
 * the front. Until a table is read they return null. PurchaseData turns an item type into its
 * icon, loading a rider's picture for bikes.
 */
#include "rewards/shop/SpecialOffer.h"

#include <algorithm>

#include "core/Utils.h"
#include "data/GameSettings.h"
#include "data/GarageCharacterSpriteCache.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"

// The highest column read below is 11, so a row needs at least 12 cells.
static constexpr std::size_t ColumnCount = 12;

int SpecialOffer::GetBikeId() const {
    auto bike = std::ranges::find(Items, ShopItemType::Bike, &OfferItems::Type);
    // For a bike, Amount is its place in the catalogue, not a count. The first bike in the list
    // decides.
    return bike == Items.end() ? -1 : bike->Amount;
}

void SpecialOfferData::Init() { GetSpecialOffersFromCsv(Resources::Text(DefinedPath)); }

void SpecialOfferData::GetSpecialOffersFromCsv(const std::string& table) {
    _definedSpecialOffers.clear();
    // Line ends of either kind work: "a\r\nb" becomes "a", an empty line and "b", and the empty
    // one is erased next.
    std::vector<std::string> lines = Split(ReplaceAll(table, "\r", "\n"), "\n");
    std::erase(lines, "");
    if (lines.empty()) return;
    std::vector<std::string> names = Split(lines[0], "|");
    // A header with more names raises the demand: with 13 names that aren't blank, a row of 12
    // cells is skipped.
    std::size_t least =
        std::max<std::size_t>(ColumnCount, static_cast<std::size_t>(std::ranges::count_if(
                                               names, [](const auto& name) { return !Trim(name).empty(); })));
    for (std::size_t i = 1; i < lines.size(); ++i) {
        std::vector<std::string> cells = Split(lines[i], "|");
        // Also keeps the fixed indices below within the row.
        if (cells.size() < least) continue;
        // A cell that isn't a number counts as 0, which for amounts means no such item.
        auto number = [&](std::size_t column) { return Utils::ParseInt(cells[column], 0); };
        auto offer = std::make_shared<SpecialOffer>();
        offer->Id = number(0);
        offer->ProductId = cells[1];
        offer->IsStarterPack = ToLower(cells[2]) == "true";
        offer->Title = cells[3];
        offer->Subtitle1 = cells[4];
        offer->Subtitle2 = cells[5];
        offer->ImagePath = cells[6];
        offer->HasBike = number(11) != 0;
        // The table counts bikes from 1, so that 0 can mean none: 5 becomes place 4.
        if (number(11) >= 1) offer->Items.push_back({ShopItemType::Bike, number(11) - 1});
        // Follows the table's columns 7 to 10, which differ in order from the enum; sorting this
        // list would mix up the amounts.
        static constexpr ShopItemType types[] = {ShopItemType::Coins, ShopItemType::Invincibility,
                                                 ShopItemType::Nitro, ShopItemType::Revive};
        for (std::size_t column = 0; column < std::size(types); ++column)
            if (int amount = number(7 + column); amount > 0) offer->Items.push_back({types[column], amount});
        _definedSpecialOffers.push_back(offer);
    }
}

// The first match wins if several offers fit, and null means that none does.
template <class Fits>
static SpecialOfferData::Offer First(const std::vector<SpecialOfferData::Offer>& offers, Fits fits) {
    auto found = std::ranges::find_if(offers, fits);
    return found == offers.end() ? nullptr : *found;
}

SpecialOfferData::Offer SpecialOfferData::GetStarterPack() const {
    return First(_definedSpecialOffers, [](const Offer& offer) { return offer->IsStarterPack; });
}
SpecialOfferData::Offer SpecialOfferData::GetOffer(const std::string& productId) const {
    return First(_definedSpecialOffers, [&](const Offer& offer) { return offer->ProductId == productId; });
}
SpecialOfferData::Offer SpecialOfferData::GetOffer(int offerId) const {
    return First(_definedSpecialOffers, [&](const Offer& offer) { return offer->Id == offerId; });
}

Ref<Sprite> PurchaseData::GetIcon(ShopItemType type, int extraData) const {
    switch (type) {
        case ShopItemType::Nitro: return Nitro;
        case ShopItemType::Revive: return Revive;
        case ShopItemType::Invincibility: return Invincibility;
        case ShopItemType::TopSpeed: return TopSpeed;
        case ShopItemType::Acceleration: return Acceleration;
        case ShopItemType::Brakes: return Brakes;
        case ShopItemType::Jumps: return Jumps;
        // The braces give rider a scope of its own, so the later label doesn't jump past its
        // creation. Only this case uses extraData, as the key for the cache.
        case ShopItemType::Bike: {
            GarageCharacterEntry rider;
            GarageCharacterSpriteCache::Default().GetOrLoadSync(extraData, rider);
            return rider.Sprite;
        }
        default: return nullptr;
    }
}
