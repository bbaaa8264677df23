#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

// What offers hold; the last four are kinds of upgrade parts.
enum class ShopItemType {
    Coins = 1,
    Nitro,
    Revive,
    Invincibility,
    Bike,
    TopSpeed,
    Acceleration,
    Brakes,
    Jumps
};

// A bundle that the shop shows.
struct SpecialOffer {
    struct OfferItems {
        ShopItemType Type = ShopItemType::Coins;
        int Amount = 0;  // of a bike: its place in the catalogue
        bool operator==(const OfferItems&) const = default;
    };

    int GetBikeId() const;  // its place, or -1

    int Id = 0;
    std::string ProductId;
    bool IsStarterPack = false;
    std::string Title;
    std::string Subtitle1;
    std::string Subtitle2;  // a number for "ValueAmount"
    std::string ImagePath;
    bool HasBike = false;
    std::vector<OfferItems> Items;
};

// The table of all offers. Their ids count from 1; the first one is the starter pack.
class SpecialOfferData {
public:
    using Offer = std::shared_ptr<SpecialOffer>;
    static constexpr const char* DefinedPath = "special_offers";

    void Init();
    void GetSpecialOffersFromCsv(const std::string& table);
    Offer GetStarterPack() const;
    Offer GetOffer(const std::string& productId) const;
    Offer GetOffer(int offerId) const;
    const std::vector<Offer>& GetAllOffers() const { return _definedSpecialOffers; }

private:
    std::vector<Offer> _definedSpecialOffers;
};
