/*
 * Plays from the first start through a chapter into the next by tapping buttons, waiting for the
 * screen each leads to and saving pictures. Press covers a single step between screens, Race a
 * level from its button to its result, and OpenChests the rewards after it. The steps depend on
 * each other, since progress made by one unlocks what a later one taps. A second test goes the way
 * to the race with a single key.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

// The whole game with one finger, from the first start on. Every screen on the way leaves a picture.
class WayToTheRace : public testing::Test {
protected:
    // Returns a question for Until to ask again and again. The screen must be both the current one
    // and active, so one that is still being switched to doesn't pass.
    static std::function<bool()> IsOn(GameScreenType type) {
        return [type] { return UIManager::currentScreenType == type && UIManager::IsScreenActive(type); };
    }
    void Press(const std::string& button, GameScreenType leadsTo) {
        _game.Tap(button);
        // A failed ASSERT leaves this method but not the test that called it, which goes on with
        // its next step.
        ASSERT_TRUE(_game.Until(IsOn(leadsTo), 5)) << button << " doesn't lead to " << NameOf(leadsTo);
        _game.Wait(0.8f);
        _game.Picture(std::string(NameOf(leadsTo)));
    }
    static std::string Text(const std::string& label) { return Scene::Find(label)->Get<Label>()->Text(); }

    // From the button of a level through the race to its result.
    void Race(const std::string& name) {
        _game.Tap("LevelSelect/Pages/Content/Page/Levels/" + name);
        ASSERT_TRUE(_game.Until(IsOn(GameScreenType::Garage), 5));
        _game.Wait(0.8f);
        _game.Picture("Garage");
        _game.Tap("Garage/BikeCustomizePanel/Info/BuyRaceButton/Race/Play");
        ASSERT_TRUE(_game.Until([&] {
            // The name is compared as well, so that a level loaded earlier isn't taken for the one
            // just chosen.
            return IsOn(GameScreenType::PreGame)() && GameManager::AllReady &&
                   GameManager::LevelRecord->Name == name;
        }));
        _game.Wait(0.3f);
        _game.Picture("PreGame");
        _game.Tap("PreGame/Start/Play");
        _game.Tap("PreGame/Ride/Background");
        ASSERT_TRUE(_game.Until(IsOn(GameScreenType::Game), 2));
        // The bike rides for a second and a half under a held key. The finish is then declared by
        // hand, so the test needn't master the track.
        Input::Simulate(Key::Up, true);
        _game.Wait(1.5f);
        Input::Simulate(Key::Up, false);
        _game.Picture("Game");
        GameManager::PlayerJustFinished();
        ASSERT_TRUE(_game.Until(IsOn(GameScreenType::PostGame), 4));
        _game.Wait(3);
        _game.Picture("PostGame");
    }

    // Those that the race has earned stand between its result and what follows.
    int OpenChests() {
        int count = 0;
        // Ends when half a second passes without a chest, so it returns 0 if none was earned. A
        // chest is counted after it has been claimed.
        for (; _game.Until(IsShown(GameScreenType::PopupChestClaim), 0.5f); ++count) {
            _game.Wait(0.6f);
            _game.Picture("Chest");
            _game.Tap("PopupChestClaim/Waiting");
            _game.Wait(2);
            _game.Picture("Chest-open");
            _game.Tap("PopupChestClaim/Prizes/Claim/OneRow");
            // If another chest follows at once, its shade must already be dark, or the result
            // would be seen for a moment.
            if (Ref<SceneObject> next = Scene::Find("PopupChestClaim/Shade")) {
                EXPECT_GT(next->Get<Image>()->Tint.a, 0.7f) << "the result flashes up between them";
            }
        }
        return count;
    }
    // Unlike IsOn, this doesn't ask for the current screen, as a chest lies over another one.
    static std::function<bool()> IsShown(GameScreenType type) {
        return [type] { return UIManager::IsScreenActive(type); };
    }

    Journey _game{"way"};
};

}  // namespace

TEST_F(WayToTheRace, LeadsThroughAChapterIntoTheNext) {
    _game.Start();
    _game.Wait(2.2f);
    _game.Picture("Levels");
    Press("Levels/Menu/LevelsButton", GameScreenType::ChapterSelect);
    // The second chapter is still locked, so this tap must lead nowhere.
    _game.Tap("ChapterSelect/Chapters/Content/2");
    EXPECT_TRUE(IsOn(GameScreenType::ChapterSelect)()) << "a new player begins with the first chapter";
    Press("ChapterSelect/Chapters/Content/1", GameScreenType::LevelSelect);
    EXPECT_FALSE(Scene::Find("LevelSelect/Right"));
    _game.Tap("LevelSelect/Pages/Content/Page/Levels/2");
    EXPECT_TRUE(IsOn(GameScreenType::LevelSelect)()) << "the second level is locked";
    _game.Wait(0.3f);
    _game.Picture("LevelSelect-locked");
    Race("1");

    _game.Tap("PostGame/Forward/Next");
    // The next level loads without a stop in the garage, so this waits for the loaded level and
    // not for a screen.
    ASSERT_TRUE(_game.Until([] { return GameManager::AllReady && LevelManager::loadedLevel; }));
    EXPECT_EQ(GameManager::LevelRecord->Name, "2");
    _game.Wait(0.5f);

    // On to the end of the chapter.
    const auto& chapter = LevelLineupManager::data().GetChapters().at(1);
    // Wins all levels but the last without riding them. The last is left to Race, because its
    // finish has to set off the chests and the new chapter. The record is selected before its win
    // is set.
    for (const auto& level : chapter) {
        if (level == chapter.back()) break;
        LevelLineupManager::data().SetSelectedRecord(level);
        level->SetWinState();
    }
    // The levels were won behind the back of the open screens, so the way leads home and into the
    // selection again, where level 8 can now be tapped.
    Press("PreGame/PauseButton", GameScreenType::PreGamePause);
    Press("PreGamePause/Home", GameScreenType::Levels);
    Press("Levels/Menu/LevelsButton", GameScreenType::ChapterSelect);
    Press("ChapterSelect/Chapters/Content/1", GameScreenType::LevelSelect);
    Race("8");
    _game.Tap("PostGame/Forward/Next");
    // The third level was won without a result screen, so its chest is still waiting and comes
    // together with that of the eighth.
    EXPECT_EQ(OpenChests(), 2) << "for the third level and for the eighth";
    ASSERT_TRUE(_game.Until(IsOn(GameScreenType::ChapterUnlocked), 5));
    _game.Wait(1);
    _game.Picture("ChapterUnlocked");
    Press("ChapterUnlocked/Ok", GameScreenType::LevelSelect);
    EXPECT_EQ(Text("LevelSelect/Title/Text"), "CHAPTER 2 SYDNEY");
}

TEST(WayToTheRaceByKeys, NeedsNoMoreThanOne) {
    Journey game("keys");
    game.Open();
    // Presses Enter up to eight times, with three seconds after each press for the next screen to
    // come up, and stops as soon as the race can begin.
    for (int i = 0; i < 8 && UIManager::currentScreenType != GameScreenType::PreGame; ++i) {
        Input::Simulate(Key::Enter, true);
        game.Wait(0.1f);
        Input::Simulate(Key::Enter, false);
        game.Wait(3);
    }
    EXPECT_EQ(UIManager::CurrentScreen(), "PreGame");
}
