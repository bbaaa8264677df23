/*
 * Checks that sharing pays once and links to the right page, with Network in the role of the
 * social network, which answers at once or keeps a post waiting. It signs on with SocialNetwork in
 * its constructor and off in its destructor, so a test creates it before sharing anything and uses
 * one at a time.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/RaceState.h"
#include "online/ShareManager.h"

namespace {

// Friends who answer what they are told to.
struct Network : SocialNetwork {
    std::string Answer = R"({"id":"12_34"})";
    bool IsIn = true, LetsIn = true;
    std::vector<FeedPost> Posts;
    Callback Waiting;

    Network() { Use(this); }
    ~Network() override { Use(nullptr); }
    bool IsLoggedIn() const override { return IsIn; }
    void LogIn(const std::vector<std::string>&, Callback done) override {
        IsIn = LetsIn;
        done({.Error = LetsIn ? "" : "wrong password"});
    }
    void FeedShare(const FeedPost& post, Callback done) override {
        Posts.push_back(post);
        Waiting = done;
        // With an empty Answer the caller hears nothing until the test itself calls Waiting.
        if (!Answer.empty()) done({.RawText = Answer});
    }
    std::string LastLink() const { return Posts.empty() ? "none" : Posts.back().Link; }
};

constexpr const char* Site = "https://dirtwing.example/";

}  // namespace

TEST(Sharing, PaysOnceForWhatWasReallyShared) {
    Network network;
    int coins = DataManager::Coins();
    for (const char* answer : {"", "no JSON", R"({"message":"invalid token"})",
                               R"({"id":"1","cancelled":true})", R"({"id":"1","error":{"code":190}})"}) {
        network.Answer = answer;
        ShareManager::ShareToFacebookForFreeCoins();
        EXPECT_EQ(DataManager::Coins(), coins) << answer;
    }
    network.IsIn = network.LetsIn = false;
    network.Answer = R"({"post_id":"1"})";
    ShareManager::ShareToFacebookForFreeCoins();
    // Five from the loop above; the refused log-in added none.
    EXPECT_EQ(network.Posts.size(), 5u) << "who doesn't log in shares nothing";
    network.LetsIn = true;
    for (int i = 0; i < 2; ++i) {
        ShareManager::ShareToFacebookForFreeCoins();
        // Both rounds expect the same sum: the first pays 7500, the second nothing.
        EXPECT_EQ(DataManager::Coins(), coins + 7500);
    }
    EXPECT_TRUE(DataManager::FreeCoinsReceived);
}

TEST(Sharing, LeadsToWhatIsShared) {
    Network network;
    // Regular posts take three links in turn, so the fourth is the first again.
    for (const char* postfix : {"", "fba/", "fbb/", ""}) {
        ShareManager::ShareToFacebook(FBShareType::Regular);
        EXPECT_EQ(network.LastLink(), std::string(Site) + postfix);
    }
    ShareManager::ShareToFacebook(FBShareType::NewRecord);
    EXPECT_EQ(network.LastLink(), std::string(Site) + "record/");

    RaceState::unlockedBike = 3;
    network.Answer = "";
    network.Posts.clear();
    for (int i = 0; i < 2; ++i) ShareManager::ShareToFacebook(FBShareType::NewCharacter);
    EXPECT_EQ(network.Posts.size(), 1u) << "one at a time";
    EXPECT_EQ(network.LastLink(), std::string(Site) + "ch3/");
    // Even a failure frees the place: after it the next share is posted, the second in all.
    network.Waiting({.Error = "lost"});
    ShareManager::ShareToFacebook(FBShareType::NewCharacter);
    EXPECT_EQ(network.Posts.size(), 2u);
}
