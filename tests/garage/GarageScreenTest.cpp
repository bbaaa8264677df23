#include <gtest/gtest.h>

#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "level/LevelState.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/ScrollWidgets.h"
#include "ui/UIManager.h"

namespace {

constexpr const char* Buttons = "Garage/BikeCustomizePanel/Info/BuyRaceButton/";
constexpr const char* Styles = "Garage/BikeCustomizePanel/BikePanel/Content";

void OpenGarage(const std::string& level) {
    LevelData& levels = LevelLineupManager::data();
    levels.SetSelectedRecord(levels.GetLevelFromButtonID(level));
    UIManager::SwitchScreen(GameScreenType::Garage);
}

float DistanceFromMiddle(int rider) {
    Ref<SceneObject> riders = Scene::Find("Garage/BikeCustomizePanel/Riders");
    return riders->Get<ScrollViewController>()->CenterOnItem(
        *riders->Find("Content")->Child(rider).Get<RectTransform>());
}

}  // namespace

// What is bought is there after the next start, and what it cost is gone.
TEST(GarageScreen, SellsABikeAndAnUpgradeForGood) {
    Journey game("garage");
    game.Start();
    DataManager::RaceCount = 1;
    DataManager::SetCoins(10000);
    OpenGarage("1");
    game.Wait(1);
    game.Picture("first");
    EXPECT_NEAR(DistanceFromMiddle(0), 0, 1) << "it opens on the player's rider";
    BikeData& bikes = BikeLineupManager::data();
    auto goat = bikes.GetBike(1);
    ASSERT_TRUE(goat->IsLocked());
    Scene::Find(Styles)->Child(1).Send("Click");
    game.Wait(1);
    EXPECT_NE(bikes.GetSelected(), goat) << "looking isn't choosing";
    game.Picture("locked");
    game.Tap(std::string(Buttons) + "Double/Buy");
    game.Wait(0.5f);
    game.Picture("bought");
    EXPECT_FALSE(goat->IsLocked());
    EXPECT_EQ(bikes.GetSelected(), goat);
    EXPECT_EQ(DataManager::Coins(), 10000 - goat->Price);
    game.Wait(2);

    int price = goat->Upgrades->GetUpgrade(0)->GetNextLevelPriceInt();
    game.Tap("Garage/BikeCustomizePanel/Info/UpgradePanel/Contents/TopSpeed/Buttons/Buy");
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
    DataManager::SetCoinsWOAchievement(0);
    DataManager::LoadData();
    EXPECT_FALSE(bikes.GetBike(1)->IsLocked());
    EXPECT_EQ(bikes.GetBike(1)->Upgrades->GetCurrentLevel(0), 1);
    EXPECT_EQ(DataManager::Coins(), coins);
    EXPECT_EQ(bikes.GetSelected()->ID(), goat->ID());
}
