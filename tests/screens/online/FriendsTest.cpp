// Friends from the social network: logging in, inviting them, and what others see of the player.

#include <gtest/gtest.h>

#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "engine/Device.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "native/SocialNetwork.h"
#include "online/MultiplayerManager.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

namespace {

// Asks nobody, and lets in whom it is told to.
struct Network : SocialNetwork {
    bool IsIn = false, LetsIn = true;
    // The answer names three friends, which is the number the server must hear of. An empty text
    // stands for a closed dialog.
    std::string Invited = R"({"request":"1","to":"11,22,33"})";
    int Dialogs = 0;

    // The network registers itself as long as it lives and takes itself out at the end, so no
    // pointer to a destroyed one remains.
    Network() { Use(this); }
    ~Network() override { Use(nullptr); }
    bool IsLoggedIn() const override { return IsIn; }
    std::string UserId() const override { return IsIn ? "4711" : ""; }
    void LogIn(const std::vector<std::string>&, Callback done) override {
        // The answer comes within the call itself. A refusal leaves the player logged out and
        // hands over an error text.
        IsIn = LetsIn;
        done({.Error = LetsIn ? "" : "refused"});
    }
    void Get(const std::string&, Callback done) override { done({.RawText = R"({"first_name":"Romy"})"}); }
    void InviteFriends(const std::string&, const std::string&, Callback done) override {
        // Counted before the answer, so a test can tell whether the dialog was opened at all.
        ++Dialogs;
        done({.RawText = Invited, .Cancelled = Invited.empty()});
    }
};

// Deriving from OnlineGame gives the tests Game, Server and Until directly. As a member, the
// network is created after the game and destroyed before it.
class Friends : public testing::Test, protected OnlineGame {
protected:
    void SetUp() override {
        Game.Wait(2.2f);
        DataManager::RaceCount = 1;
        // Leaving the home screen and coming back makes it open again with the network and the
        // race count now in place.
        UIManager::SwitchScreen(GameScreenType::Settings);
        UIManager::SwitchScreen(GameScreenType::Levels);
        Game.Wait(1);
    }
    static std::string NameAtHome() {
        return Scene::Find("Levels/Player/InfoPanel/NameCard/Content/Name")->Get<Label>()->Text();
    }
    static bool IsShown(GameScreenType screen) { return UIManager::IsScreenActive(screen); }
    void Invite() {
        Game.Tap("Levels/Tools/Friends");
        Game.Wait(0.5f);
        Game.Tap("PopupInviteFriends/Panel/Invite");
        Game.Wait(0.5f);
    }

    Network _network;
};

}  // namespace

TEST_F(Friends, AreRemembered) {
    // The reminder is decided when the home screen opens, so after each change the test leaves it
    // and returns.
    auto home = [&] {
        UIManager::SwitchScreen(GameScreenType::Settings);
        UIManager::SwitchScreen(GameScreenType::Levels);
        Game.Wait(1);
    };
    auto isReminded = [] { return bool(Scene::Find("Levels/Tools/Friends/Pointer")); };
    EXPECT_TRUE(isReminded());
    SocialNetwork::Use(nullptr);
    home();
    EXPECT_FALSE(isReminded()) << "they bring nothing";
    SocialNetwork::Use(&_network);
    // An invitation sent this very moment keeps the reminder away; deleting the entry below brings
    // it back.
    Preferences::SetText("LastInviteTimestamp", ServerTime::Now().Format());
    home();
    EXPECT_FALSE(isReminded()) << "some were invited just now";
    Preferences::Delete("LastInviteTimestamp");
    home();
    EXPECT_TRUE(isReminded());
    Game.Picture("reminder");
    Game.Tap("Levels/Tools/Friends");
    // The pointer goes with the tap, and the next visit checks that this has been remembered.
    EXPECT_FALSE(isReminded());
    home();
    EXPECT_FALSE(isReminded()) << "he knows";
}

TEST_F(Friends, AreInvitedOnceThePlayerHasLoggedIn) {
    Game.Picture("home");
    EXPECT_EQ(NameAtHome(), "Rider");
    // A refused login must stop before the dialog, take the loading screen away and leave the
    // popup open, since the next try taps the same button.
    _network.LetsIn = false;
    Invite();
    Game.Picture("refused");
    EXPECT_EQ(Scene::Find("PopupInviteFriends/Panel5/CoinText")->Get<Label>()->Text(), "250000");
    EXPECT_FALSE(IsShown(GameScreenType::PopupLoading)) << "he can go on";
    EXPECT_EQ(_network.Dialogs, 0);

    _network.LetsIn = true;
    Game.Tap("PopupInviteFriends/Panel/Invite");
    // The invitation is reported only after login and dialog, so its request shows that the whole
    // chain has run.
    ASSERT_TRUE(Until([&] { return !Server.Requests("post_invites").empty(); }));
    Game.Wait(0.5f);
    EXPECT_EQ(_network.Dialogs, 1);
    EXPECT_FALSE(IsShown(GameScreenType::PopupLoading));
    EXPECT_FALSE(IsShown(GameScreenType::PopupInviteFriends));
    // "11,22,33" makes three friends. The account is the network's user number, and the name at
    // home is the first name that Get returns.
    EXPECT_EQ(OnServer().Invited, 3);
    EXPECT_EQ(OnServer().Account, "4711");
    EXPECT_EQ(NameAtHome(), "Romy");
    Game.Picture("home-linked");
}

TEST_F(Friends, AServerThatFailsDoesntHoldThePlayer) {
    // The network already knows the player, but the game's own server doesn't, and it answers with
    // an error. The loading screen must still go.
    _network.IsIn = true;
    MultiplayerManager::LoggedIn = false;
    Server.Status = 500;
    Invite();
    EXPECT_FALSE(IsShown(GameScreenType::PopupLoading));
}

TEST_F(Friends, AreToldByHandWhereThereIsNoNetwork) {
    SocialNetwork::Use(nullptr);
    Game.Tap("Levels/Tools/Friends");
    Game.Wait(0.5f);
    Game.Picture("by-hand");
    // The panel with the reward belongs to the network's invitations and must be missing without
    // one.
    EXPECT_FALSE(Scene::Find("PopupInviteFriends/Panel5")) << "nobody would pay";
    EXPECT_TRUE(Scene::Find("PopupInviteFriends/Panel/ByHand"));
    Game.Tap("PopupInviteFriends/Panel/Invite");
    Game.Wait(0.5f);
    Game.Picture("copied");
    EXPECT_FALSE(IsShown(GameScreenType::PopupInviteFriends));
    // The invitation lands in the clipboard with a link in it, and the server hears nothing of it.
    EXPECT_NE(Device::CopiedText().find("https://"), std::string::npos);
    EXPECT_FALSE(IsShown(GameScreenType::PopupLoading));
    EXPECT_EQ(Server.Requests("post_invites").size(), 0u);
}

TEST_F(Friends, SeeTheNameAndPictureThatStandAtHome) {
    Game.Tap("Levels/Player/InfoPanel/NameCard");
    Game.Wait(0.4f);
    Game.Picture("name");
    Scene::Find("PopupNameInput/Panel/Input")->Get<InputField>()->SetText("Ida");
    // The slow answer keeps the new name on its way while the picture is taken. However the button
    // was tapped, one request may go out.
    Server.Milliseconds = 100;
    Game.Tap("PopupNameInput/Panel/Submit", 2);
    Game.Picture("name-sent");
    Server.Milliseconds = 0;
    ASSERT_TRUE(Until([] { return NameAtHome() == "Ida"; }));
    EXPECT_EQ(Server.Requests("name_change").size(), 1u);
    EXPECT_FALSE(IsShown(GameScreenType::PopupNameInput));
    EXPECT_EQ(OnServer().Name, "Ida");

    // Looks the picture up anew at each call, since it changes during the test.
    auto picture = [] {
        return Scene::Find("Levels/Player/InfoPanel/NameCard/Content/Picture")->Get<Image>()->Sprite;
    };
    Ref<Sprite> usual = GameSettings::Instance().UiSettings.DefaultProfileImage;
    EXPECT_EQ(picture(), usual);
    // The server hands out the screenshot taken above as the player's picture, so that shot has to
    // come first. The path holds the same user number that the network gives.
    Server.Say(Files::Read("build/shots/" + Name + "-name.png").value_or(""), "pictures/4711/picture");
    MultiplayerManager::FBConnect();
    EXPECT_TRUE(Until([&] { return picture() != usual; }));
    // The network calls him Romy, but connecting must not overwrite a name he has typed himself.
    EXPECT_EQ(NameAtHome(), "Ida") << "he has chosen it";
    MultiplayerManager::FBLogOut();
    // Logging out puts the usual picture back at once, without a wait.
    EXPECT_EQ(picture(), usual);
}
