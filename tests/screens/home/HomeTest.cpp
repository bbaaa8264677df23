/*
 * Checks the home screen from the first start to the races online: what it shows to whom, what it
 * announces, and where its buttons lead. The tests change the player's data directly, mostly
 * stars, races and unlocked levels, then leave home and come back so that it shows the change.
 * Taps and waits follow, and the scene or the current screen is compared with what is expected. A
 * last test uses a game with a server, as a name has to be accepted before racing others.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "core/ServerTime.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "rewards/gifts/GiftBoxUsageRecord.h"
#include "screens/home/MainLevelsBehaviour.h"
#include "support/OnlineGame.h"
#include "ui/NewsListManager.h"
#include "ui/UIManager.h"

namespace {

class Home : public testing::Test {
protected:
    // For tests that begin with home ready to be touched. Those that watch it open, or write a
    // saved game first, start the journey themselves.
    void Start() {
        _game.Start();
        _game.Wait(2.2f);  // until it has opened
    }
    // Goes through another screen, because home has to be entered again to take in changed data.
    // The wait covers its buttons sliding in.
    void ComeBack() {
        UIManager::SwitchScreen(GameScreenType::Settings);
        _game.Wait(0.1f);
        UIManager::SwitchScreen(GameScreenType::Levels);
        _game.Wait(1);
    }
    // Bubbles are hidden by their scale, not removed: 0 is closed and 1 fully open. The object has
    // to exist, since the result of the search is used without a check.
    static float Size(const std::string& object) { return Scene::Find(object)->LocalScale().x; }

    Journey _game{std::string("home-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
};

}  // namespace

TEST_F(Home, OpensUpAsThePlayerGetsOn) {
    _game.Start();
    EXPECT_TRUE(Scene::Find("Levels/TouchBlocker")) << "nothing can be touched while it opens";
    _game.Wait(2.2f);
    EXPECT_FALSE(Scene::Find("Levels/TouchBlocker"));
    EXPECT_TRUE(Scene::Find("Levels/Tools"));
    EXPECT_FALSE(Scene::Find("Levels/Footer")) << "a new player finds no more than the way to his first race";
    DataManager::RaceCount = 1;
    // Three times, so that something which shows up only on the first return is noticed.
    for (int i = 0; i < 3; ++i) {
        ComeBack();
        EXPECT_TRUE(Scene::Find("Levels/Footer"));
        EXPECT_TRUE(Scene::Find("Levels/Menu/HomeScreen_Rider3D"));
        EXPECT_TRUE(Scene::Find("Levels/Menu/LevelsButton/SphericPlay"));
    }
}

TEST_F(Home, ShowsTheRiderWhomThePlayerHasChosen) {
    _game.Start();
    // Searches the rider and everything below him for a picture with this path, so it doesn't
    // matter which object carries it.
    auto shows = [](const std::string& piece) {
        auto pictures = Scene::Find("Levels/Menu/HomeScreen_Rider3D")->GetAllInChildren<SpriteRenderer>();
        return std::ranges::any_of(pictures,
                                   [&](const auto& picture) { return picture->Sprite->Path() == piece; });
    };
    EXPECT_TRUE(shows("riders/first/head") && shows("bikes/first/body"));
    BikeLineupManager::data().SetSelected(1);
    ComeBack();
    EXPECT_TRUE(shows("riders/Goat/head") && shows("bikes/Goat/body"));
}

TEST_F(Home, OffersOnceWhatWaitsForAReturningPlayer) {
    // Written before the game starts, so that it loads a player with five races and not a new one.
    Files::Write(DataManager::GameDataFilePath(), R"({"RaceCount":"5"})");
    _game.Start();
    ASSERT_TRUE(_game.Until([] { return bool(Scene::Find("Levels/Tools")); }, 3));
    _game.Wait(0.34f);
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels") << "its buttons are still sliding in";
    // Tapped while popups are about to come. The tap must lead nowhere, or the settings would get
    // in their way.
    _game.Tap("Levels/Tools/Settings");
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels") << "nothing comes before what waits";
    for (auto popup : {GameScreenType::PopupSubscriptionRewards, GameScreenType::PopupDailyCheckIn}) {
        _game.Wait(0.5f);
        ASSERT_TRUE(UIManager::IsScreenActive(popup)) << NameOf(popup);
        _game.Tap(std::string(NameOf(popup)) + "/Panel/Close");
        EXPECT_FALSE(UIManager::IsScreenActive(popup));
        // Looks at the shade of the second popup right after the first one closed. It already has
        // to be dark, with no time for fading in.
        if (Ref<SceneObject> next = Scene::Find("PopupDailyCheckIn/Shade"); next && next->IsShown()) {
            EXPECT_GT(next->Get<Image>()->Tint.a, 0.7f) << "home flashes up between them";
        }
    }
    ComeBack();
    EXPECT_EQ(UIManager::CurrentScreen(), "Levels");
}

TEST_F(Home, ShowsEachLineOfNewsOnce) {
    using Type = NewsListItemType;
    Start();
    DataManager::RaceCount = 1;
    auto push = [](const char* text, Type type) {
        NewsListManager::Push(text, type, GameScreenType::Garage, "", "");
    };
    // Three of the four lines are shown, one at each return: the booster first although it was
    // pushed third, then the prizes in the order they came. The second booster is dropped.
    push("first prize", Type::prize);
    push("second prize", Type::prize);
    push("booster", Type::boost);
    push("one too many", Type::boost);
    for (const char* text : {"booster", "first prize", "second prize"}) {
        ComeBack();
        ASSERT_TRUE(Scene::Find("Levels/Player/NewsPanel/Insides")) << text;
        EXPECT_EQ(Scene::Find("Levels/Player/NewsPanel/Insides/MainText")->Get<Label>()->Text(), text);
        EXPECT_FALSE(Scene::Find("Levels/Player/InfoPanel"));
    }
    ComeBack();
    EXPECT_FALSE(Scene::Find("Levels/Player/NewsPanel/Insides"));
    EXPECT_TRUE(Scene::Find("Levels/Player/InfoPanel")) << "the player's card has its place back";

    // This line leads to the screen the player is already on, so a tap on it just brings up the
    // next line. The second one leads to the garage.
    NewsListManager::Push("read here", Type::prize, GameScreenType::Levels, "", "");
    push("read there", Type::prize);
    ComeBack();
    _game.Tap("Levels/Player/NewsPanel/Insides/Button");
    _game.Wait(0.1f);
    EXPECT_EQ(Scene::Find("Levels/Player/NewsPanel/Insides/MainText")->Get<Label>()->Text(), "read there");
    EXPECT_TRUE(Scene::Find("Levels/Tools")) << "nothing else moves";
    _game.Tap("Levels/Player/NewsPanel/Insides/Button");
    EXPECT_EQ(UIManager::CurrentScreen(), "Garage");
}

TEST_F(Home, TellsWhyAModeIsLocked) {
    Start();
    DataManager::RaceCount = 1;
    DataManager::SetStars(0);
    ComeBack();
    _game.Tap("Levels/Footer/Leaderboard");
    _game.Wait(0.3f);
    EXPECT_EQ(Size("Levels/Footer/Leaderboard/Bubble"), 1);
    _game.Tap("Levels/Footer/Ranked");
    _game.Wait(0.3f);
    EXPECT_EQ(Size("Levels/Footer/Leaderboard/Bubble"), 0) << "one bubble at a time";
    EXPECT_EQ(Size("Levels/Footer/Ranked/Bubble"), 1);
    // Long enough for the bubble to close without another tap.
    _game.Wait(3.5f);
    EXPECT_EQ(Size("Levels/Footer/Ranked/Bubble"), 0) << "it goes by itself";
    EXPECT_TRUE(Scene::Find("Levels/Footer/Ranked/Lock/Note"));

    DataManager::SetStars(20);
    ComeBack();
    EXPECT_FALSE(Scene::Find("Levels/Footer/Ranked/Lock/Note")) << "he has the stars";
    EXPECT_TRUE(Scene::Find("Levels/Footer/Ranked/Lock/Offline"));
    _game.Tap("Levels/Footer/Leaderboard");
    // With enough stars only the missing server time can stand in the way, so the error has to
    // appear exactly when the time isn't known.
    EXPECT_EQ(UIManager::IsScreenActive(GameScreenType::PopupGenericError), !ServerTime::Initialized);
}

TEST_F(Home, AnnouncesOneNewModeAfterTheOther) {
    Start();
    DataManager::RaceCount = 1;
    DataManager::SetStars(20);
    MultiplayerManager::CanPlay = true;
    ComeBack();
    // Joins the names of the modes whose bubble is open. Two at once would give a longer text,
    // such as "SpinRanked", and fail the comparison.
    auto open = [] {
        std::string names;
        for (const char* mode : {"Spin", "Multiplayer", "Ranked", "Leaderboard"})
            if (Size(std::string("Levels/Footer/") + mode + "/Bubble") > 0) names += mode;
        return names;
    };
    EXPECT_EQ(open(), "Spin");
    _game.Tap("Levels/Footer/Multiplayer");
    _game.Wait(0.3f);
    EXPECT_EQ(open(), "Multiplayer") << "why it is locked goes before";
    _game.Tap("Levels/Daily/CheckIn");
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupDailyCheckIn)) << "the bubble lies over it";
    UIManager::ToggleScreen(GameScreenType::PopupDailyCheckIn, false);
    // The bubble that was tapped open closes by itself. Spin has had its turn, so the news goes on
    // with Ranked.
    _game.Wait(3.5f);
    EXPECT_EQ(open(), "Ranked") << "the next one in line";
    _game.Wait(4);
    EXPECT_EQ(open(), "Ranked") << "news stay until they are followed";
}

// Whoever leaves the last result of a chapter for home finds out, too.
TEST_F(Home, ShowsANewChapterOnTheWayToTheLevels) {
    Start();
    DataManager::RaceCount = DataManager::LastUnlockedChapter = 1;
    // Opens a level of the second chapter while the player's data still says 1, which is what
    // marks the chapter as new.
    LevelLineupManager::data().GetChapters().at(2).front()->Unlock();
    // The same button leads to the announcement the first time and straight to the chapters the
    // second time.
    for (auto leadsTo : {GameScreenType::ChapterUnlocked, GameScreenType::ChapterSelect}) {
        _game.Tap("Levels/Menu/LevelsButton");
        EXPECT_TRUE(_game.Until([&] { return UIManager::IsScreenActive(leadsTo); }, 2)) << NameOf(leadsTo);
        _game.Wait(0.5f);
        if (leadsTo == GameScreenType::ChapterUnlocked) _game.Picture("chapter");
        EXPECT_FALSE(Scene::Find("ChapterSelect/Chapters/Content/2/Card/Lock"));
        if (leadsTo == GameScreenType::ChapterSelect) {
            EXPECT_TRUE(Scene::Find("ChapterSelect/Chapters/Content/3/Card/Lock"));
        }
        ComeBack();
    }
}

TEST_F(Home, OpensOnlyWhatTheFirstOfTwoTapsMeans) {
    Start();
    DataManager::RaceCount = 1;
    // The second tap falls on the same spot, where the next screen has a chapter. It has to be
    // lost, and a later tap on a chapter has to work again.
    _game.Tap("Levels/Menu/LevelsButton", 2);
    _game.Wait(0.5f);
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::ChapterSelect) << "a chapter lies where PLAY was";
    _game.Tap("ChapterSelect/Chapters/Content/3");
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::LevelSelect);
}

// Looking at the last pages opens nothing, whatever is raced next.
TEST_F(Home, CountsOnlyChaptersThatWereRidden) {
    Start();
    LevelData& levels = LevelLineupManager::data();
    for (const auto& level : {levels.GetRankLevelByName("1001_RP"), levels.GetLevelFromButtonID("1")}) {
        // Stands for a player who has leafed to page 9. The rank level comes first and leaves the
        // last unlocked chapter at 0, while level 1 then sets it to 1, not to 9.
        LevelState::CurrentChapter = 9;
        levels.SetSelectedRecord(level);
        LevelManager::LoadLevel();
        EXPECT_EQ(DataManager::LastUnlockedChapter, level->IsRankPlayer() ? 0 : 1);
    }
    EXPECT_EQ(LevelState::CurrentChapter, 1);
}

TEST_F(Home, ForgetsTheStarsOfAFormerPlayer) {
    Start();
    LevelLineupManager::data().GetLevelFromButtonID("1")->SetWinState();
    // The first round sees the three stars of the level that was won, then the reset at its end
    // takes them away, so the second round has to read 0.
    for (const char* stars : {"3/", "0/"}) {
        UIManager::SwitchScreen(GameScreenType::ChapterSelect);
        std::string text;
        for (const auto& label : Scene::Find("ChapterSelect/Chapters/Content/1")->GetAllInChildren<Label>())
            text += label->Text();
        EXPECT_NE(text.find(stars), std::string::npos) << text;
        UIManager::SwitchScreen(GameScreenType::Levels);
        GameManager::ExecuteCommand(GameCommand::ResetPlayerData);
    }
}

TEST_F(Home, PaysAGiftOnce) {
    Start();
    auto box = GiftBoxUsageRecord::Load("birthday");
    int coins = DataManager::Coins(), claimed = 0;
    // The same box is offered twice. The first time it is claimed, the second time no panel may
    // appear, so coins and callback count once.
    for (int i = 0; i < 2; ++i) {
        UIManager::ShowClaimPopup(RewardType::Coins, 300, box, Action<>::Free([&] { ++claimed; }));
        _game.Wait(0.5f);
        if (i == 0) _game.Picture("gift");
        if (i == 0) _game.Tap("Levels/ClaimGiftPanel/Panel/ClaimButton");
        EXPECT_FALSE(Scene::Find("Levels/ClaimGiftPanel"));
    }
    EXPECT_EQ(DataManager::Coins(), coins + 300);
    EXPECT_EQ(claimed, 1);
    // Reads the data back from the file, so the coins have to be saved by the claim itself and not
    // at some later moment.
    DataManager::LoadData();
    EXPECT_EQ(DataManager::Coins(), coins + 300) << "the game ends at once";
    // Changes only the record held here. Loading it again has to give the used one from the file.
    box->Usage = GiftBoxUsage::Pending;
    EXPECT_EQ(GiftBoxUsageRecord::Load("birthday")->Usage, GiftBoxUsage::Used) << "the file knows";
}

TEST(HomeOnline, LeadsToRacesAgainstOthersUnderANameOfOnesOwn) {
    OnlineGame online;
    Journey& game = online.Game;
    game.Wait(2.2f);
    DataManager::RaceCount = 1;
    // Comes before the screens are visited, so that home finds the level won when it decides what
    // is open.
    LevelLineupManager::data().GetLevelFromButtonID("25")->SetWinState();
    for (auto screen : {GameScreenType::ChapterSelect, GameScreenType::Levels}) {
        UIManager::SwitchScreen(screen);
        game.Wait(1);
    }
    game.Tap("Levels/Footer/Multiplayer");
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Garage);
    EXPECT_TRUE(LevelLineupManager::data().IsSelectedMultiplayer());
    game.Wait(0.5f);
    ASSERT_TRUE(UIManager::IsScreenActive(GameScreenType::PopupNameInput));
    Ref<InputField> field = Scene::Find("PopupNameInput/Panel/Input")->Get<InputField>();
    // SetText fills the field, and Changed is called by hand to pass on the text as typing would.
    field->SetText("MudQueen");
    field->Changed("MudQueen");
    game.Tap("PopupNameInput/Panel/Submit");
    // Waits through the online game, since the popup closes only after the name was accepted.
    EXPECT_TRUE(online.Until([] { return !UIManager::IsScreenActive(GameScreenType::PopupNameInput); }));
    EXPECT_EQ(MultiplayerManager::PlayerName(), "MudQueen");
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Garage) << "he can race";
}
