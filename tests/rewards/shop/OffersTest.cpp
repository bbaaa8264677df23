#include <gtest/gtest.h>

#include "data/GameSettings.h"
#include "rewards/shop/ShopWindow.h"
#include "rewards/shop/SpecialOffer.h"

TEST(Offers, AreReadFromTheirTable) {
    SpecialOfferData offers;
    offers.GetSpecialOffersFromCsv(
        "A|B|C|D|E|F|G|H|I|J|K|L\r\n1|starter|True|T|S|50|img|2000|3|0|0|0\n2|too|short\n"
        "3|offer_c|False|T|S1|5|img|500|0|2|0|0\n4|offer_d|false|T|S|5|img|0|0|3|3|4\n");
    ASSERT_EQ(offers.GetAllOffers().size(), 3u);
    EXPECT_EQ(offers.GetStarterPack()->Id, 1);
    using Items = std::vector<SpecialOffer::OfferItems>;
    EXPECT_EQ(offers.GetOffer("offer_c")->Items,
              (Items{{ShopItemType::Coins, 500}, {ShopItemType::Nitro, 2}}));
    EXPECT_EQ(offers.GetOffer(4)->GetBikeId(), 3) << "its place in the catalogue";
    EXPECT_FALSE(offers.GetOffer(2));
}

TEST(Shop, WorksOutWhatAMultiplierAdds) {
    ShopData::Rows rows;
    ShopController::CreateItemGroupDatas(
        rows, {{"a", ProductType::Coins, 1000, "$1", 1}, {"b", ProductType::Nitro, 3, "", 1.25f}});
    EXPECT_EQ(rows[0]->MultipliedAmount, 0);
    EXPECT_EQ(rows[1]->MultipliedAmount, 3);
    EXPECT_EQ(rows[1]->Price, "Loading");
}
