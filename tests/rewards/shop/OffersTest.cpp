/*
 * Checks how special offers are read from a table and take turns, and how shop rows get their
 * amounts and prices. The turns run on seconds that the test counts itself: asking for the current
 * offer is what moves the manager on when its time is up.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "data/BikeData.h"
#include "data/GameSettings.h"
#include "engine/storage/Files.h"
#include "rewards/shop/ShopWindow.h"
#include "rewards/shop/SpecialOfferManager.h"

TEST(Offers, AreReadFromTheirTable) {
    SpecialOfferData offers;
    // Both kinds of line ending work. Row 2 has too few fields and is dropped, so three offers
    // stay. An amount of 0 makes no item: offer_c holds just 500 coins and 2 nitro.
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

// Each stays for its time, unless the player has what it holds. The starter pack has a place of its own.
TEST(Offers, TakeTurns) {
    // Static, so the lambda can read it without a capture and it outlives the test body.
    static long long now = 1'700'000'000;
    DateTime::SetDeviceClock([] { return DateTime::FromUnix(now); });
    Files::SetFolder(testing::TempDir() + "offers-" + std::to_string(getpid()));
    BikeLineupManager::data().LoadBikes();
    SpecialOfferManager& offers = SpecialOfferManager::Instance();
    offers.Reset();
    const int time = GameSettings::Instance().PurchaseData.SpecialOfferDisplayTimeInSeconds;
    auto next = [&](long long seconds) {
        now += seconds;
        return offers.GetSpecialOffer(false)->Id;
    };
    EXPECT_EQ(next(0), 2);
    EXPECT_EQ(next(time - 1), 2);
    EXPECT_EQ(next(1), 3);
    auto withBike = offers.GetSpecialOffer(false);
    ASSERT_TRUE(withBike->HasBike);
    BikeLineupManager::data().ChangeBikeLockToUsed(withBike->GetBikeId());
    EXPECT_EQ(next(1), 4) << "he has that rider now";
    EXPECT_EQ(next(time), 2);
    constexpr long long Year = 31'536'000;
    // However long the absence, the turn moves on by one: from 2 to 4, as 3 is out.
    next(Year);
    EXPECT_EQ(next(0), 4);
    EXPECT_EQ(next(-Year), 2) << "the clock was ahead: it would stay for a year";

    JsonNode saved;
    RecordKeys writing = RecordKeys::Writing(saved);
    offers.ListKeys(writing);
    EXPECT_FALSE(saved.Has(SpecialOfferManager::KeyPurchasedSpecialOffers));
    auto file = JsonNode::Parse(R"({"SpecialOfferId":"4","PurchasedSpecialOffers":["offer_coins","b","b"]})");
    RecordKeys reading = RecordKeys::Reading(*file);
    offers.ListKeys(reading);
    EXPECT_TRUE(offers.IsSpecialOfferBought("offer_coins"));
    EXPECT_EQ(next(0), 2) << "the one in the file is taken";
    offers.ListKeys(writing);
    // The file lists three purchases, but the repeated one counts once.
    EXPECT_EQ(saved[SpecialOfferManager::KeyPurchasedSpecialOffers].Count(), 2);
    Files::DeleteFolder(Files::Folder());
}

TEST(Shop, WorksOutWhatAMultiplierAdds) {
    ShopData::Rows rows;
    ShopController::CreateItemGroupDatas(
        rows, {{"a", ProductType::Coins, 1000, "$1", 1}, {"b", ProductType::Nitro, 3, "", 1.25f}});
    // A multiplier of 1 leaves 0 here, while 3 * 1.25 = 3.75 is cut to 3, not rounded to 4.
    EXPECT_EQ(rows[0]->MultipliedAmount, 0);
    EXPECT_EQ(rows[1]->MultipliedAmount, 3);
    EXPECT_EQ(rows[1]->Price, "Loading");
}
