/*
 * Opens single popups in a started game, fills in the state they read, taps their buttons and
 * checks what the player is told, pays or gets. Much of that state is static and outlives a popup,
 * so the tests set it before showing one and put back the callbacks they replace. Popups are
 * closed again before the next round of a loop, since each round must see a fresh opening.
 */
#include <gtest/gtest.h>

#include <thread>

#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerLoadingBehaviour.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "screens/GameButtons.h"
#include "screens/popups/PopupGenericErrorBehaviour.h"
#include "support/Journey.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

namespace {

class Popups : public testing::Test {
protected:
    void SetUp() override { _game.Start(); }

    // The wait gives the popup time to open before its texts are read or its buttons tapped.
    void Show(GameScreenType popup) {
        UIManager::ToggleScreen(popup, true);
        _game.Wait(0.4f);
    }
    static std::string Text(const std::string& label) { return Scene::Find(label)->Get<Label>()->Text(); }
    static void Choose(std::shared_ptr<LevelRecord> level) {
        // A failed assertion leaves only this helper, not the test that called it. It still keeps
        // an empty level from being selected.
        ASSERT_TRUE(level);
        LevelLineupManager::data().SetSelectedRecord(std::move(level));
    }

    // Each test gets a journey named after itself, so that no two tests here share a name.
    Journey _game{std::string("popups-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
};

}  // namespace

TEST_F(Popups, TellWhatWentWrongAndWhatTheRaceSays) {
    int closed = 0;
    PopupGenericErrorBehaviour::ErrorMessage = "The road is out";
    // The callback refers to a local counter, so it must be taken away before the test ends.
    PopupGenericErrorBehaviour::buttonDelegate = Action<>::Free([&] { ++closed; });
    Show(GameScreenType::PopupGenericError);
    EXPECT_EQ(Text("PopupGenericError/ErrorPanel/InfoText"), "The road is out");
    _game.Tap("PopupGenericError/ErrorPanel/CloseButton");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupGenericError));

    MultiplayerLoadingBehaviour::ErrorMessage = "Nobody is there";
    // While this is set, the race's message goes before the general one. The first showing uses it
    // up, so the second falls back to "The road is out", which was set earlier.
    MultiplayerLoadingBehaviour::HasError = true;
    for (const char* message : {"Nobody is there", "The road is out"}) {
        Show(GameScreenType::PopupGenericError);
        EXPECT_EQ(Text("PopupGenericError/ErrorPanel/InfoText"), message) << "a race's error is told once";
        UIManager::ToggleScreen(GameScreenType::PopupGenericError, false);
    }
    PopupGenericErrorBehaviour::buttonDelegate = nullptr;
}

TEST_F(Popups, TakeOnlyNamesThatFit) {
    int refused = 0;
    // Counts the refusals in place of showing them. The callback holds a reference to a local
    // variable, so the usual one is put back at the end.
    auto usual = std::exchange(
        AlertManager::Instance().SetMessage,
        Action<const std::string&, AlertType>::Free([&](const std::string&, AlertType) { ++refused; }));
    // "Mo" is too short and "Mud" just long enough; 11 characters fit and 12 don't. "Rider" and
    // "Rider2" are refused although their length would do, as are mere blanks, while letters
    // outside ASCII are accepted.
    struct {
        const char* Name;
        bool IsTaken;
    } const names[] = {{"Mo", false},     {"Mud", true},    {"MudRunner11", true}, {"MudRunner123", false},
                       {"Rider2", false}, {"Żółwik", true}, {"Rider", false},      {"    ", false}};
    for (const auto& [name, isTaken] : names) {
        Show(GameScreenType::PopupNameInput);
        // Cleared in each round, or a name taken earlier could pass for the present one.
        MultiplayerManager::tempName = "";
        refused = 0;
        Ref<InputField> field = Scene::Find("PopupNameInput/Panel/Input")->Get<InputField>();
        // The field is emptied first, so each name arrives as a change. Changed is called by hand
        // after SetText to tell the popup of the new text.
        for (const char* text : {"", name}) {
            field->SetText(text);
            field->Changed(text);
        }
        _game.Tap("PopupNameInput/Panel/Submit");
        EXPECT_EQ(MultiplayerManager::tempName, isTaken ? name : "") << name;
        EXPECT_EQ(refused, isTaken ? 0 : 1) << name;
        auto isTold = [] {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the connection has its own thread
            return UIManager::IsScreenActive(GameScreenType::PopupGenericError);
        };
        // A name that is taken leads to a connection, which fails here and must say so within 20
        // seconds. A refused name must not connect, so its round doesn't wait.
        EXPECT_EQ(_game.Until(isTold, isTaken ? 20 : 0), isTaken) << "there is no server";
        UIManager::ToggleScreen(GameScreenType::PopupGenericError, false);
        UIManager::ToggleScreen(GameScreenType::PopupNameInput, false);
    }
    AlertManager::Instance().SetMessage = usual;
}

// Also without an opponent the question must go: it would hold back whatever waits to be shown.
TEST_F(Popups, CostWhoeverGivesUpAndAlwaysLeave) {
    LevelData& levels = LevelLineupManager::data();
    // Whatever the race cost, quitting has to close the question and lead to the levels.
    auto giveUp = [&](GameScreenType popup) {
        Show(popup);
        _game.Tap(std::string(NameOf(popup)) + "/Panel/Quit");
        EXPECT_FALSE(UIManager::IsScreenActive(popup));
        EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
    };
    Choose(levels.GetMPLevels().front());
    // Without an opponent there is no loss to read, so the 3 cups must stay.
    MultiplayerManager::CurrentOpponent = nullptr;
    MultiplayerManager::SetCups(3);
    giveUp(GameScreenType::PopupAreYouSure);
    EXPECT_EQ(MultiplayerManager::Cups(), 3);

    auto opponent = std::make_shared<MPOpponent>();
    opponent->CupsTrackLose = 10;
    MultiplayerManager::CurrentOpponent = opponent;
    Show(GameScreenType::PopupAreYouSure);
    // The full loss is shown although the player has only 3 cups. Paying it gives 3 - 10, which is
    // held at 0.
    EXPECT_EQ(Text("PopupAreYouSure/Panel/Loss/Cups"), "-10");
    giveUp(GameScreenType::PopupAreYouSure);
    EXPECT_EQ(MultiplayerManager::Cups(), 0) << "nobody has less than none";

    Choose(levels.GetRankLevelByName("1001_RP"));
    RankManager::currentOpponent = std::make_shared<RankOpponent>();
    int coins = DataManager::Coins();
    // Coins from the track are kept apart from the player's own until the race is left; giving up
    // must add these 40.
    PickupManager::CoinsCollected = 40;
    giveUp(GameScreenType::PopupAreYouSureRank);
    EXPECT_EQ(DataManager::Coins(), coins + 40) << "what was collected stays the player's";
}

TEST_F(Popups, PayForWinningAllRaces) {
    // The first bike stands in if none has a bonus, and then the extra is 0. Otherwise the last
    // bike with a bonus is used.
    auto rider = BikeLineupManager::data().GetBike(0);
    for (int i = 0; i < BikeLineupManager::LengthOfBikes(); ++i)
        if (auto bike = BikeLineupManager::data().GetBike(i); bike->Features->GetMpWinBonus() > 0)
            rider = bike;
    // The bonus is a share of the 1500 coins, cut to whole coins: 0.5 would give 750.
    int bonus = static_cast<int>(rider->Features->GetMpWinBonus() * 1500);
    // An id that belongs to no bike must still pay the plain 1500 and hide the line for the extra.
    for (const std::string& id : {std::to_string(rider->ID()), std::string("nobody")}) {
        int coins = DataManager::Coins();
        Show(GameScreenType::PopupMultiplayerAllWins);
        Scene::Find("PopupMultiplayerAllWins")->Send("AddExtraCoint", id);
        int extra = id == "nobody" ? 0 : bonus;
        EXPECT_EQ(bool(Scene::Find("PopupMultiplayerAllWins/Panel/Extra")), extra > 0);
        _game.Tap("PopupMultiplayerAllWins/Panel/Collect");
        EXPECT_EQ(DataManager::Coins(), coins + 1500 + extra);
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupMultiplayerAllWins));
    }
}

TEST_F(Popups, TellHowABonusLevelOpens) {
    auto level = LevelLineupManager::data().GetLevelFromList(0);
    struct {
        const char* Name;
        GameCommand Command;
    } const levels[] = {{"Bonus level 3", GameCommand::ShareFB},
                        {"Bonus level 4", GameCommand::InviteFBFriends},
                        {"Bonus level five", GameCommand::InviteFBFriends}};
    for (const auto& [name, command] : levels) {
        // The popup goes by the level's name, so one level is renamed for each case. Number 3 asks
        // for sharing, number 4 for inviting, and a name without a digit must also end in
        // inviting.
        level->Name = name;
        Choose(level);
        Show(GameScreenType::PopupUnlockBonusLevels);
        EXPECT_EQ(
            Scene::Find("PopupUnlockBonusLevels/DefaultPanel/Open")->Get<UIButtonGameCommand>()->command,
            command)
            << name;
        UIManager::ToggleScreen(GameScreenType::PopupUnlockBonusLevels, false);
    }
}
