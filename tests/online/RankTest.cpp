/*
 * Works out ranks, sections, chests and leaderboard places without a server. The tests write
 * points straight into RankManager's static fields and ask what follows: points give the rank,
 * reaching a rank unlocks its chest, and collecting a chest pays into DataManager and
 * BoostManager. What is static outlives a test, so those that count from the beginning call Init()
 * first.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "online/LeaderboardList.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "race/BoostManager.h"

using testing::ElementsAre;

TEST(Rank, FollowsFromThePoints) {
    RankManager::currentLevel = 6;
    std::vector<int> levels;
    for (int points : {-50, 0, 299, 300, 2399, 2400, 100000}) {
        RankManager::Integral = points;
        levels.push_back(RankManager::getCurrenLevelByIntegral());
    }
    // The results fit ranks of 300 points, the first point included: 2399 / 300 + 1 = 8, while
    // 2400 gives 9, the highest. Points below zero are not converted; currentLevel, set to 6
    // above, comes back instead.
    EXPECT_THAT(levels, ElementsAre(6, 1, 1, 2, 8, 9, 9));
}

TEST(Rank, ADamagedFileDoesNoHarm) {
    RankManager::Init();
    JsonNode file = *JsonNode::Parse(R"({"CurrentLevel":99,"BestLevel":-7,"Integral":-20,"Section":400})");
    RecordKeys keys = RecordKeys::Reading(file);
    RankManager::ListKeys(keys);
    RankRewardManager::UnlockReached();
    // CurrentLevel 99 is cut to 9 and lifts BestLevel out of its -7; the section of 400 is held to
    // 10.
    EXPECT_EQ(RankManager::BestLevel, 9);
    EXPECT_EQ(RankManager::currentRankType, RankType::King);
    EXPECT_EQ(RankManager::requestSection, 10);
}

TEST(Rank, WhoeverWinsMeetsStrongerOnes) {
    std::vector<int> sections;
    auto race = [&](bool isWon) {
        sections.push_back(RankManager::getSectionByRaceCount());
        RankManager::currentOpponent = std::make_shared<RankOpponent>();
        RankManager::CountRace(isWon ? 1 : -1);
    };
    RankManager::Init();
    for (int i = 0; i < 5; ++i) race(true);
    EXPECT_THAT(sections, ElementsAre(1, 2, 3, 3, 4));
    sections.clear();
    RankManager::Init();
    for (int i = 0; i < 4; ++i) race(i == 0);
    EXPECT_THAT(sections, ElementsAre(1, 2, 1, 1)) << "nobody falls below the first";
}

TEST(Rank, ChestsPayWhatTheyHold) {
    RankManager::Init();
    RankManager::Integral = 1210;  // from the first rank to the fifth: those between stay locked
    RankRewardManager::UnlockReached();
    for (int key = 0; key < RankRewardManager::ChestCount; ++key)
        EXPECT_EQ(RankRewardManager::IsUnlocked(key), key == 4) << key;
    EXPECT_TRUE(RankRewardManager::hasRewardNotGet());

    BoostManager::InitBoosts();
    int coins = DataManager::Coins(), nitro = BoostManager::GetBoost(BoostManager::BoostType::Nitro).Count;
    EXPECT_TRUE(RankRewardManager::CollectReward(4, {}));
    EXPECT_EQ(DataManager::Coins(), coins + RankRewardManager::RewardsOf(4)[0].Amount);
    EXPECT_EQ(BoostManager::GetBoost(BoostManager::BoostType::Nitro).Count,
              nitro + RankRewardManager::RewardsOf(4)[1].Amount);
    EXPECT_FALSE(RankRewardManager::hasRewardNotGet());
    int tickets = DataManager::TicketsOwned;
    // Key 5 pays although it was still locked above, so a caller has to ask IsUnlocked() for
    // itself.
    EXPECT_TRUE(RankRewardManager::CollectReward(5, {}));
    EXPECT_EQ(DataManager::TicketsOwned, tickets + 3);
    EXPECT_FALSE(RankRewardManager::CollectReward(8, {}));
}

TEST(Leaderboard, AlwaysHoldsThePlayerWhereHisPointsPutHim) {
    MultiplayerManager::SetCupsWoAchie(20);
    LeaderboardRecordList list;
    list.NewList(
        JsonNode::Parse(R"([{"name":"A","cups":10},{"name":"B","cups":30},{"name":"C","cups":30}])").value(),
        LeaderboardTypes::GLOBAL, "leaderboard", "");
    auto names = [&] {
        std::string all;
        for (int i = 0; i < list.GetLength(); ++i)
            all += list.GetItem(i)->IsMe ? "me " : list.GetItem(i)->Name + " ";
        return all;
    };
    // The server's list lacks the player, so NewList() puts him in: 20 lies between 30 and 10. B
    // and C are level and keep the order they came in.
    EXPECT_EQ(names(), "B C me A ");
    MultiplayerManager::SetCupsWoAchie(31);
    list.ReSort();
    EXPECT_EQ(names(), "me B C A ");
    EXPECT_EQ(list.GetItem(3)->Rank, 4);
}
