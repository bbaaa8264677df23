/*
 * Walks through screens and popups and presses the back key on each, comparing where it leads with
 * where it should. Screens are switched to directly, so each pair is tested without the way a
 * player would take to it. Popups are opened over home one after the other and have to leave it in
 * place. At the end a chest is opened, since leaving it also has to take its prizes along.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/LevelState.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// Each screen gives way to the one before, each popup to what lies below.
TEST(BackKey, LeadsOutOfEveryScreen) {
    Journey game("back");
    game.Start();
    game.Wait(2.2f);
    DataManager::RaceCount = 1;
    LevelState::CurrentChapter = 1;
    // The release belongs to it, so that the next call is a new press.
    auto back = [&] {
        Input::Simulate(Key::Escape, true);
        game.Wait(0.1f);
        Input::Simulate(Key::Escape, false);
        game.Wait(0.1f);
    };
    using Type = GameScreenType;
    // Home leads to itself, as nothing lies before it. Leaving ChapterUnlocked also moves the
    // current chapter from 1 to 2.
    for (auto [from, to] : {std::pair{Type::LevelSelect, Type::ChapterSelect},
                            {Type::ChapterSelect, Type::Levels},
                            {Type::Levels, Type::Levels},
                            {Type::ChapterUnlocked, Type::LevelSelect},
                            {Type::Crash, Type::PreGame},
                            {Type::PostGame, Type::Levels},
                            {Type::MultiplayerPostGame, Type::Levels},
                            {Type::RankPostGame, Type::Levels}}) {
        UIManager::SwitchScreen(from);
        game.Wait(0.5f);
        back();
        EXPECT_EQ(NameOf(UIManager::currentScreenType), NameOf(to));
    }
    EXPECT_EQ(LevelState::CurrentChapter, 2) << "the new chapter is the next one";

    UIManager::SwitchScreen(Type::Levels);
    for (Type popup :
         {Type::PopupGenericError, Type::PopupAreYouSure, Type::PopupAreYouSureRank, Type::PopupFreeCoins,
          Type::PopupInviteFriends, Type::PopupLongLevel, Type::PopupMultiplayerNewSeason,
          Type::PopupMultiplayerAllWins, Type::PopupNameInput, Type::PopupRateUs,
          Type::PopupUnlockBonusLevels, Type::PopupLevelUp, Type::PopupOutOfEnergy, Type::PopupPrivacyPolicy,
          Type::PopupDataManagement, Type::PopupCloseInterestAds, Type::PopupEndgame}) {
        UIManager::ToggleScreen(popup, true);
        game.Wait(0.5f);
        ASSERT_TRUE(UIManager::IsScreenActive(popup)) << NameOf(popup);
        back();
        EXPECT_FALSE(UIManager::IsScreenActive(popup)) << NameOf(popup);
        // Closes a popup that ignored the key, so it can't cover the next one.
        UIManager::ToggleScreen(popup, false);
    }
    EXPECT_EQ(UIManager::currentScreenType, Type::Levels);

    // The stars are set before home is entered anew, where the chest is then tapped.
    DataManager::SetStars(10);
    UIManager::SwitchScreen(Type::Settings);
    UIManager::SwitchScreen(Type::Levels);
    game.Wait(1.5f);
    game.Tap("Levels/Chests/Star");
    ASSERT_TRUE(game.Until([] { return bool(Scene::Find("PopupChestClaim/Prizes/Claim/OneRow")); }, 10));
    back();
    EXPECT_FALSE(UIManager::IsScreenActive(Type::PopupChestClaim)) << "what a chest held is taken along";
}
