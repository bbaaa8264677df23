/*
 * Leads a logged-in player through an online race, ranked or not: OpenGarage, FindOpponent,
 * StartRace and Finish, in that order, since each begins at the screen where the one before ends.
 * Touches and frames go through Game, and what the server knows of the player can be read with
 * OnServer.
 */
#include "support/OnlineGame.h"

#include <gtest/gtest.h>

#include "data/LevelData.h"
#include "engine/Device.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

OnlineGame::OnlineGame(AdsDouble::Answer ads) : Name(Journey::TestName()), Game(Name) {
    // Set before Start, which already lets frames pass.
    Game.Ads.Loads = ads;
    Game.Start();
    EXPECT_TRUE(Until([] { return MultiplayerManager::LoggedIn; }));
}

bool OnlineGame::Until(const std::function<bool()>& holds, float seconds) {
    return Game.Until(
        [&] {
            // Game time could run ahead of the server's answers: 60 s are about 3000 frames, and
            // this gives them at least 3 s of real time.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            return holds();
        },
        seconds);
}

GameServerDouble::Player OnlineGame::OnServer() { return Server.PlayerOf(Device::UniqueId()); }

void OnlineGame::OpenGarage(bool isRanked) {
    const LevelData& levels = LevelLineupManager::data();
    LevelLineupManager::data().SetSelectedRecord(isRanked ? levels.GetRankLevelByName("1001_RP")
                                                          : levels.GetMPLevelByName("1_MP"));
    UIManager::SwitchScreen(GameScreenType::Garage);
    // At home, a prize of the day may still wait for him.
    while (UIManager::CurrentScreen().starts_with("Popup")) UIManager::TopScreen()->SetActive(false);
    Game.Wait(0.5f);
}

void OnlineGame::FindOpponent(bool isRanked) {
    GameScreenType preGame = isRanked ? GameScreenType::RankPreGame : GameScreenType::MultiplayerPreGame;
    Game.Tap("Garage/BikeCustomizePanel/Info/BuyRaceButton/Race/Play");
    ASSERT_TRUE(Until([&] {
        return UIManager::IsScreenActive(preGame) && LevelManager::loadedLevel && GameManager::AllReady;
    }));
    ASSERT_TRUE(GameManager::ai);
    Game.Wait(1);
}

void OnlineGame::StartRace() {
    Game.Tap(UIManager::CurrentScreen() + "/Start/Play");
    ASSERT_TRUE(Game.Until(
        [] {
            return UIManager::currentScreenType == GameScreenType::MultiplayerGame ||
                   UIManager::currentScreenType == GameScreenType::RankGame;
        },
        5));
}

void OnlineGame::Finish(float opponentsTime) {
    // Read first, since the screen changes once the race is over.
    bool isRanked = UIManager::currentScreenType == GameScreenType::RankGame;
    (isRanked ? RankManager::currentOpponent->Time : MultiplayerManager::CurrentOpponent->Time) =
        opponentsTime;
    // Ends the race without riding to the finish; the opponent's time has to be in place by now.
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(Game.Until(
        [] {
            return UIManager::currentScreenType != GameScreenType::MultiplayerGame &&
                   UIManager::currentScreenType != GameScreenType::RankGame;
        },
        5));
}
