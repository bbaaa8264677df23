/*
 * Plays the garage with simulated taps, flicks, wheel and keys, and compares what the screen shows
 * with what the bike, part and coin data hold. A test names its Journey, prepares the data, opens
 * the garage and gives the game time between its steps. Widgets are found by their path in the
 * scene, so renaming an object there breaks the tests that look for it. The data is shared by the
 * whole program, which is why tests set coins, levels and RaceCount themselves before they rely on
 * them.
 */
#include <SDL_events.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "data/AchievementData.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "garage/StylePanelBehaviour2.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"
#include "ui/lists/ScrollViewController.h"

namespace {

constexpr const char* Buttons = "Garage/BikeCustomizePanel/Info/BuyRaceButton/";
constexpr const char* SpeedPrice =
    "Garage/BikeCustomizePanel/Info/UpgradePanel/Contents/TopSpeed/Buttons/Buy";
// The row itself; its Content holds the helmets in the order of the riders, so a child's index is
// the rider's.
constexpr const char* Helmets = "Garage/BikeCustomizePanel/BikePanel";
constexpr const char* Styles = "Garage/BikeCustomizePanel/BikePanel/Content";

void OpenGarage(const std::string& level) {
    LevelData& levels = LevelLineupManager::data();
    // A ride from the garage needs a level. Without one, trying a bike leads to the choice of a
    // chapter, as LendsABikeForOneRace checks.
    levels.SetSelectedRecord(levels.GetLevelFromButtonID(level));
    UIManager::SwitchScreen(GameScreenType::Garage);
}

// By his helmet.
void Pick(Journey& game, int rider) {
    game.Tap(Scene::Find(Styles)->Child(rider));
    // The list needs time to move, and callers check its position right afterwards.
    game.Wait(1);
}

// The rider being looked at, which may differ from the selected bike. Several tests compare the
// two.
int OnDisplay() { return Scene::Find(Helmets)->Get<StylePanelBehaviour2>()->ActiveStyleIndex; }

float DistanceFromMiddle(int rider) {
    Ref<SceneObject> riders = Scene::Find("Garage/BikeCustomizePanel/Window/Riders");
    // The answer of CenterOnItem serves as the distance: 0 is exactly in the middle, and the tests
    // accept up to 1.
    return riders->Get<ScrollViewController>()->CenterOnItem(
        *riders->Find("Content")->Child(rider).Get<RectTransform>());
}

bool IsHelmetInView(int rider) {
    Ref<RectTransform> row = Scene::Find(Helmets)->Get<RectTransform>();
    Ref<RectTransform> helmet = Scene::Find(Styles)->Child(rider).Get<RectTransform>();
    // The two rectangles lie in different local spaces, so the point goes through world space into
    // that of the row. Only the helmet's middle counts; one that is cut off at the edge still
    // passes while its middle is inside.
    vec3 middle = helmet->Object().ToWorld(vec3(helmet->Rect().Middle(), 0));
    return row->Rect().Contains(vec2(row->Object().ToLocal(middle)));
}

}  // namespace

// What is bought is there after the next start, and what it cost is gone.
TEST(GarageScreen, SellsABikeAndAnUpgradeForGood) {
    Journey game("garage");
    game.Start();
    // With no race behind him he would be kept on bike 0, as in KeepsANewcomerOnHisOwnBike, and
    // couldn't pick another.
    DataManager::RaceCount = 1;
    DataManager::SetCoins(10000);
    OpenGarage("1");
    game.Wait(1);
    game.Picture("first");
    EXPECT_NEAR(DistanceFromMiddle(0), 0, 1) << "it opens on the player's rider";
    BikeData& bikes = BikeLineupManager::data();
    auto goat = bikes.GetBike(1);
    ASSERT_TRUE(goat->IsLocked());
    Pick(game, 1);
    EXPECT_NEAR(DistanceFromMiddle(1), 0, 1);
    EXPECT_NE(bikes.GetSelected(), goat) << "looking isn't choosing";
    game.Picture("locked");
    game.Tap(std::string(Buttons) + "Double/Buy");
    game.Wait(0.5f);
    game.Picture("bought");
    EXPECT_FALSE(goat->IsLocked());
    EXPECT_EQ(bikes.GetSelected(), goat);
    EXPECT_EQ(DataManager::Coins(), 10000 - goat->Price);
    EXPECT_TRUE(Scene::Find(std::string(Buttons) + "Race/Pointer")) << "his first one: now he can ride it";
    game.Wait(2);

    // Read before the tap, for afterwards it would be the price of the level after that.
    int price = goat->Upgrades->GetUpgrade(0)->GetNextLevelPriceInt();
    game.Tap(SpeedPrice);
    game.Wait(0.3f);
    game.Picture("upgraded");
    EXPECT_EQ(goat->Upgrades->GetCurrentLevel(0), 1);
    int coins = 10000 - goat->Price - price;
    EXPECT_EQ(DataManager::Coins(), coins);
    game.Wait(2);
    game.Tap(std::string(Buttons) + "Race/Play");
    ASSERT_TRUE(game.Until([] { return GameManager::initialized && LevelState::loadedLevel; }));
    EXPECT_EQ(GameManager::RaceBike, goat);

    // As the next start reads it.
    bikes.LoadBikes();
    // Clears the sum in memory, so that the one expected below can only come from LoadData.
    DataManager::SetCoinsWOAchievement(0);
    DataManager::LoadData();
    // The bike is asked for again by its index, as goat was fetched before the load. For the same
    // reason the selected one is compared by ID.
    EXPECT_FALSE(bikes.GetBike(1)->IsLocked());
    EXPECT_EQ(bikes.GetBike(1)->Upgrades->GetCurrentLevel(0), 1);
    EXPECT_EQ(DataManager::Coins(), coins);
    EXPECT_EQ(bikes.GetSelected()->ID(), goat->ID());
}

// One flick brings the next rider, and so does the wheel; a strong flick ends at the last of them.
TEST(GarageScreen, IsBrowsedByFingerAndWheel) {
    Journey game("garage-finger");
    game.Start();
    DataManager::RaceCount = 1;
    OpenGarage("1");
    game.Wait(0.5f);
    // Five touches 0.02 seconds apart, then the finger lifts. With way = -200 it touches at x =
    // 450, 410, 370, 330 and 290 and lets go at 250.
    auto flick = [&](float way) {
        vec2 finger(450, 380);
        for (int i = 0; i < 5; ++i, finger.x += way / 5) {
            Input::SimulateTouch(1, finger, true);
            game.Wait(0.02f);
        }
        Input::SimulateTouch(1, finger, false);
        game.Wait(1);
    };
    flick(-200);
    EXPECT_NEAR(DistanceFromMiddle(1), 0, 1);
    // A turn of the wheel has no position of its own, so the mouse is first put over the riders.
    SDL_Event mouse{.motion = {.type = SDL_MOUSEMOTION, .x = 500, .y = 300}};
    SDL_PushEvent(&mouse);
    // The flick left rider 1 in the middle. So the first turn goes up, back to 0, and the next two
    // go down, to 1 and 2.
    for (int rider : {0, 1, 2}) {
        Input::SimulateWheel({0, rider == 0 ? 1.0f : -1.0f});
        game.Wait(0.5f);
        EXPECT_NEAR(DistanceFromMiddle(rider), 0, 1);
    }
    for (int i = 0; i < 3; ++i) flick(-400);
    int last = BikeLineupManager::LengthOfBikes() - 1;
    EXPECT_NEAR(DistanceFromMiddle(last), 0, 1);
    EXPECT_EQ(OnDisplay(), last);
}

// Else the first lesson would point at a bike that he can't pay.
TEST(GarageScreen, KeepsANewcomerOnHisOwnBike) {
    Journey game("garage-newcomer");
    game.Start();
    OpenGarage("1");
    game.Wait(0.5f);
    Pick(game, 1);
    EXPECT_EQ(OnDisplay(), 0);
    // The rider in the window is a second way to pick a bike, and it must be barred like the
    // helmet.
    game.Tap(Scene::Find("Garage/BikeCustomizePanel/Window/Riders/Content")->Child(1));
    game.Wait(1);
    EXPECT_EQ(OnDisplay(), 0);
    EXPECT_TRUE(Scene::Find(std::string(Buttons) + "Race/Play"));
}

// A notice sends him there. Who leaves without the bike is back on his own.
TEST(GarageScreen, ShowsABikeWithoutChoosingIt) {
    Journey game("garage-shows");
    game.Start();
    DataManager::RaceCount = 1;
    OpenGarage("1");
    game.Wait(0.1f);
    Scene::Find(Helmets)->Get<RectTransform>()->SetSize({300, 96});  // as if there were more riders than room
    UIManager::SwitchScreen(GameScreenType::Levels);
    BikeData& bikes = BikeLineupManager::data();
    int last = bikes.Length() - 1;
    UIManager::ShowGarageWithSelectedBike(bikes.GetBike(last), false);
    game.Wait(1);
    EXPECT_EQ(OnDisplay(), last);
    EXPECT_NEAR(DistanceFromMiddle(last), 0, 1);
    EXPECT_TRUE(IsHelmetInView(last));
    EXPECT_EQ(bikes.GetSelected(), bikes.GetBike(0));
    UIManager::SwitchScreen(GameScreenType::Levels);
    // He left without buying, so opening the garage again must show the selected bike, not the one
    // last looked at.
    OpenGarage("1");
    EXPECT_EQ(OnDisplay(), 0);
}

// The garage was open with the old data when the reset came. Were the button still tied to the old
// upgrade, the tap would raise that one from 3 to 4 and leave the new one at 0.
TEST(GarageScreen, SellsNothingFromBeforeAReset) {
    Journey game("garage-reset");
    game.Start();
    DataManager::RaceCount = 1;
    // Looks the upgrade up at each call, so that after the reset it isn't one that was kept from
    // before.
    auto speed = [] { return BikeLineupManager::data().GetBike(0)->Upgrades->GetUpgrade(0); };
    speed()->SetCurrent(3);
    OpenGarage("1");
    game.Wait(0.5f);
    GameManager::ExecuteCommand(GameCommand::ResetPlayerData);
    game.Wait(0.5f);
    OpenGarage("1");
    game.Wait(0.5f);
    int coins = DataManager::Coins(), price = speed()->GetNextLevelPriceInt();
    game.Tap(SpeedPrice);
    EXPECT_EQ(speed()->CurrentLevel(), 1);
    EXPECT_EQ(DataManager::Coins(), coins - price);
}

// The program is killed as soon as it has taken the money. The next one knows what it was for.
TEST(GarageScreen, KeepsWhatWasBoughtWhenItIsKilled) {
    constexpr int Coins = 10000;
    // The process splits before a Journey exists, so the child plays a game of its own. The parent
    // waits for its end and only then starts the second one below.
    if (pid_t player = fork(); player != 0) {
        int status = 0;
        waitpid(player, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "see the messages above";
    } else {
        Journey game("garage-killed");
        game.Start();
        DataManager::RaceCount = 1;
        DataManager::SetCoins(Coins);
        OpenGarage("1");
        game.Wait(0.5f);
        Pick(game, 1);
        game.Tap(std::string(Buttons) + "Double/Buy");
        game.Tap("Garage/BikeCustomizePanel/Info/UpgradePanel/Contents/Jumps/Buttons/Buy");
        // Nothing waits or flushes after the last purchase, so only what was already written
        // survives. The signal also tells the parent that coins were taken; if none were, the exit
        // code fails its check.
        if (DataManager::Coins() < Coins) kill(getpid(), SIGKILL);
        // Leaves at once, else the child would run on into the parent's half of the test and the
        // tests after it.
        _exit(1);
    }

    Journey game("garage-restarted");
    // Must come before the scene is loaded, so that the game reads what the killed one left
    // behind.
    Files::SetFolder("build/journeys/garage-killed");
    Scene::Load("MainOneAtATime");
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::Levels); }));
    auto goat = BikeLineupManager::data().GetBike(1);
    BikeUpgrade& jumps = *goat->Upgrades->GetUpgrade(3);
    EXPECT_FALSE(goat->IsLocked());
    EXPECT_EQ(BikeLineupManager::data().GetSelected(), goat);
    EXPECT_EQ(jumps.CurrentLevel(), 1);
    // At level 1 the current record holds the price of the step from 0 to 1, which is what was
    // paid.
    EXPECT_EQ(DataManager::Coins(), Coins - goat->Price - jumps.GetCurrentLevelRecord().Price());
    OpenGarage("1");
    game.Wait(1);
    game.Picture("again");
}

// Parts that were chosen for one upgrade pay no other one, and those that are missing can't be spent.
TEST(GarageScreen, TakesThePartsThatAnUpgradeAsksFor) {
    Journey game("garage-parts");
    game.Start();
    DataManager::RaceCount = 1;
    DataManager::SetCoins(10000);
    auto bike = BikeLineupManager::data().GetBike(0);
    BikeUpgrade &speed = *bike->Upgrades->GetUpgrade(0), &force = *bike->Upgrades->GetUpgrade(1);
    speed.SetCurrent(8);  // two parts for the next level
    force.SetCurrent(8);
    BikePartData& parts = BikePartManager::data();
    // One part for any bike and two for this one. A level takes two, so he needs at least one of
    // his own kind.
    parts.AddPart(0, 0, 1);
    parts.AddPart(0, bike->ID(), 2);
    OpenGarage("1");
    game.Wait(0.5f);

    const std::string panel = "Garage/BikeCustomizePanel/Info/UpgradePanel/", picker = panel + "PartPanel/";
    game.Tap(panel + "Contents/TopSpeed/Buttons/Upgrade");
    game.Wait(0.1f);
    game.Tap(picker + "Contents/Universal");
    // The second tap must not count: with one part chosen of two, the purchase below is refused.
    game.Tap(picker + "Contents/Universal");  // there is only one
    game.Wait(0.1f);
    game.Tap(picker + "Contents/Row/Buy");
    EXPECT_EQ(speed.CurrentLevel(), 8) << "one part is missing";
    game.Tap(picker + "Contents/Own");
    game.Wait(0.1f);
    game.Picture("chosen");
    // Now the choice is complete, but he closes without buying. That leaves two chosen parts which
    // the other upgrade must not take over.
    game.Tap(picker + "Close");
    game.Wait(0.1f);
    game.Tap(panel + "Contents/Acceleration/Buttons/Upgrade");
    game.Wait(0.1f);
    game.Tap(picker + "Contents/Row/Buy");
    EXPECT_EQ(force.CurrentLevel(), 8) << "it asks for parts of its own";
    EXPECT_EQ(DataManager::Coins(), 10000);

    game.Tap(picker + "Close");
    game.Wait(0.1f);
    game.Tap(panel + "Contents/TopSpeed/Buttons/Upgrade");
    game.Wait(0.1f);
    game.Tap(picker + "Contents/Universal");
    game.Tap(picker + "Contents/Own");
    // The choice was made afresh, one part of each kind. The stock then falls from 1 to 0 and from
    // 2 to 1.
    int price = speed.GetNextLevelPriceInt();
    game.Wait(0.1f);
    game.Tap(picker + "Contents/Row/Buy");
    EXPECT_EQ(speed.CurrentLevel(), 9);
    EXPECT_EQ(DataManager::Coins(), 10000 - price);
    EXPECT_EQ(parts.GetPartRecord(0, 0)->Count, 0);
    EXPECT_EQ(parts.GetPartRecord(0, bike->ID())->Count, 1);

    Input::Simulate(Key::Escape, true);
    game.Wait(0.1f);
    Input::Simulate(Key::Escape, false);
    EXPECT_FALSE(Scene::Find(picker + "Close"));
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Garage)) << "only the parts are closed";

    // First without coins, then with enough: the badge must be missing, then appear, though the
    // garage was never left.
    for (int coins : {0, 10000}) {  // won while the shop lies over the garage
        UIManager::ToggleScreen(GameScreenType::PopupShop, true);
        DataManager::SetCoins(coins);
        UIManager::ToggleScreen(GameScreenType::PopupShop, false);
        game.Wait(0.1f);
        EXPECT_EQ(bool(Scene::Find(panel + "Contents/Jumps/Buttons/Badge")), coins > 0);
    }
}

// A bike that is tried once goes back, and can be bought afterwards. Whoever he earns with it is his choice.
TEST(GarageScreen, LendsABikeForOneRace) {
    Journey game("garage-lends");
    game.Ads.Loads = AdsDouble::Answer::Comes;
    game.Start();
    DataManager::RaceCount = 1;
    BikeData& bikes = BikeLineupManager::data();
    auto own = bikes.GetBike(0), lent = bikes.GetBike(1), earned = bikes.GetBike(2);
    // Comes here without choosing a level, unlike OpenGarage, to see that no video is shown before
    // there is a race to ride.
    UIManager::ShowGarageWithSelectedBike(lent, false);
    game.Wait(0.5f);
    game.Tap(std::string(Buttons) + "Double/Stage/Try");
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::ChapterSelect)) << "he has no level yet";
    EXPECT_TRUE(game.Ads.Shows.empty()) << "so he would have watched for nothing";
    // The round without earning comes first, since after the other one he owns a new bike and no
    // longer has his first one selected.
    for (bool earns : {false, true}) {
        SCOPED_TRACE(earns);
        OpenGarage("1");
        game.Wait(0.5f);
        Pick(game, 1);
        game.Tap(std::string(Buttons) + "Double/Stage/Try");
        ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PreGame); }));
        game.Wait(0.5f);
        EXPECT_EQ(GameManager::RaceBike, lent);
        EXPECT_TRUE(lent->IsLockedSimple());
        // Writes out what is pending while the lent bike is in the race, the moment at which it
        // could be taken for his own.
        DataManager::Flush();
        EXPECT_EQ(bikes.GetSelected(), own) << "it is kept as his choice";
        game.Tap("PreGame/Start/Play");
        game.Tap("PreGame/Ride/Background");
        game.Wait(1);
        // The 60 stars bring him bike 2 before the race ends. So the way forward leads to the
        // garage and shows that bike, which is now selected.
        if (earns) AchievementData::Instance().Increment(AchievementType::StarsCollected, 60);
        GameManager::PlayerJustFinished();
        ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }));
        game.Wait(5);
        game.Tap(earns ? "PostGame/Forward/Next" : "PostGame/Buttons/Garage");
        ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::Garage); }));
        game.Wait(1);
        game.Picture(earns ? "earned" : "given-back");
        EXPECT_EQ(OnDisplay(), earns ? 2 : 0);
        EXPECT_EQ(bikes.GetSelected(), earns ? earned : own);
        EXPECT_EQ(lent->used, BikeUsage::NONE);
    }

    // Exactly the price, so the purchase must leave 0. That the bike was lent twice makes it
    // neither cheaper nor his.
    DataManager::SetCoinsWOAchievement(lent->Price);
    Pick(game, 1);
    game.Tap(std::string(Buttons) + "Double/Buy");
    EXPECT_FALSE(lent->IsLocked());
    EXPECT_EQ(DataManager::Coins(), 0);
}

// Some bikes cost videos in place of coins, and a video lets one try any of them.
TEST(GarageScreen, TakesVideosForBikes) {
    Journey game("garage-videos");
    game.Ads.Loads = AdsDouble::Answer::Comes;
    game.Start();
    DataManager::RaceCount = 1;
    OpenGarage("1");
    game.Wait(0.5f);
    BikeData& bikes = BikeLineupManager::data();
    const auto& all = bikes.GetBikeArray();
    // Searched for by its kind, so the test doesn't depend on the order of the bikes. Its position
    // in the array is also the index of its rider.
    auto forVideos = std::ranges::find_if(all, [](const auto& bike) { return bike->IsAdBike(); });
    ASSERT_NE(forVideos, all.end());
    Pick(game, static_cast<int>(forVideos - all.begin()));
    const std::string watch = std::string(Buttons) + "Double/Watch";
    // The text counts the videos already seen. For a bike that costs 3 it reads 0 / 3, 1 / 3 and 2
    // / 3 before the taps, and the third tap unlocks it.
    for (int seen = 0; seen < (*forVideos)->AdsToWatch; ++seen) {
        EXPECT_EQ(Scene::Find(watch + "/Content/Text")->Get<Label>()->Text(),
                  ToText(seen) + " / " + ToText((*forVideos)->AdsToWatch));
        game.Tap(watch);
        game.Wait(0.5f);
    }
    EXPECT_FALSE((*forVideos)->IsLocked());
    EXPECT_TRUE(Scene::Find(std::string(Buttons) + "Race/Play")->IsShown());
    EXPECT_TRUE(Scene::Find(SpeedPrice)->IsShown()) << "it can be upgraded";
    EXPECT_TRUE(Scene::Find("Garage/BikeCustomizePanel/Stage/Sparkles")->IsShown());
    game.Picture("won");
}
