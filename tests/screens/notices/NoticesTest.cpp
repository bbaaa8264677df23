/*
 * Checks two kinds of notice: the toast for an achievement and the notification that slides in
 * over the game. The first test raises achievements on different screens and reads the toast's
 * title, which must wait during a race and appear after it. The second adds popups and watches how
 * long they stay and what a drag does to them. Both rely on waits, since the notices come and go
 * with time.
 */
#include <gtest/gtest.h>

#include "data/AchievementData.h"
#include "data/LevelData.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "screens/notices/NotificationPopupManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

using Screen = GameScreenType;

// An empty text stands for no toast, so a check can compare texts without first looking for the
// object.
std::string Announced() {
    Ref<SceneObject> title = Scene::Find("Notifications/AchievementToast/Title");
    return title ? title->Get<Label>()->Text() : "";
}

}  // namespace

TEST(Notices, OfARaceComeAfterItOneByOneAndOnce) {
    Journey game("notices");
    game.Start();
    game.Wait(2.2f);
    AchievementData& achievements = AchievementData::Instance();
    // Sets the type alone and opens no screen. That is why the stored notices have to be asked for
    // by hand further down.
    UIManager::currentScreenType = Screen::Game;
    achievements.Increment(AchievementType::BackflipsMade, 10);
    // Both achievements are reached during the race, and neither may show before it ends.
    achievements.Increment(AchievementType::FrontflipsMade, 1);
    game.Wait(0.5f);
    EXPECT_EQ(Announced(), "");
    UIManager::currentScreenType = Screen::PostGame;
    achievements.CheckStoredNotifications();
    EXPECT_EQ(Announced(), "Over backwards");
    // The second toast waits for the first to leave, and after it nothing more may be in the
    // queue.
    ASSERT_TRUE(game.Until([] { return Announced() == "Head over heels"; }, 7));
    ASSERT_TRUE(game.Until([] { return Announced().empty(); }, 7));
    achievements.GetView(AchievementType::BackflipsMade);  // looked at, and not claimed yet
    // One more backflip on an achievement that was announced and not claimed must not announce it
    // again.
    achievements.Increment(AchievementType::BackflipsMade, 1);
    game.Wait(0.5f);
    EXPECT_EQ(Announced(), "");

    UIManager::SwitchScreen(Screen::Levels);
    achievements.Increment(AchievementType::Crashed, 10);
    game.Wait(0.5f);
    game.Tap("Notifications/AchievementToast");
    game.Wait(0.5f);
    EXPECT_TRUE(UIManager::IsScreenActive(Screen::Achievements));
    EXPECT_EQ(Announced(), "");
    UIManager::ToggleScreen(Screen::Achievements, false);

    // A popup is open this time. The tap has to bring the achievements to the front and not leave
    // them beneath it.
    UIManager::ToggleScreen(Screen::PopupFreeCoins, true);
    achievements.Increment(AchievementType::StarsCollected, 10);
    game.Wait(0.5f);
    game.Tap("Notifications/AchievementToast");
    game.Wait(0.5f);
    EXPECT_EQ(UIManager::CurrentScreen(), "Achievements") << "nothing lies over what he asked for";
    UIManager::ToggleScreen(Screen::Achievements, false);
    UIManager::ToggleScreen(Screen::PopupFreeCoins, false);

    achievements.Increment(AchievementType::UpgradesMade, 1);
    game.Wait(0.5f);
    std::string notice = Announced();
    EXPECT_NE(notice, "");
    // The toast is on view when the race begins. It has to vanish at once and return with the same
    // text afterwards; here the switch of screens does both.
    UIManager::SwitchScreen(Screen::Game);
    EXPECT_EQ(Announced(), "") << "the race has begun";
    UIManager::SwitchScreen(Screen::PostGame);
    EXPECT_EQ(Announced(), notice);
}

TEST(Notices, SlideInAndLeaveByThemselvesOrByAFinger) {
    Journey game("slider");
    game.Start();
    game.Wait(2.2f);
    LevelData& levels = LevelLineupManager::data();
    levels.SetSelectedRecord(levels.GetLevelFromList(4));
    for (int i = 0; i < 2; ++i) {  // at first it only prepares itself
        UIManager::ToggleScreen(Screen::PopupSliderContainer, true);
        game.Wait(0.1f);
    }
    Ref<SceneObject> screen = UIManager::GetScreen(Screen::PopupSliderContainer);
    ASSERT_TRUE(screen);
    // The notice has to slide, wait and leave even while the game's time stands still.
    Time::Scale = 0;
    auto isThere = [] { return bool(Scene::Find("PopupSliderContainer/Notification")); };
    auto show = [&] {
        screen->GetOrAdd<NotificationPopupManager>().AddPopup(NotificationPopupType::PERFORMANCE, "");
        game.Wait(1);
    };
    // Touches the middle of the notice and pulls it up in four steps: for 18 these are 0, 5.4,
    // 10.8 and 18. The second after the lift lets it spring back or leave.
    auto drag = [&](float way) {
        Ref<SceneObject> notice = Scene::Find("PopupSliderContainer/Notification");
        vec2 place(notice->ToWorld(vec3(notice->Rectangle()->Rect().Middle(), 0)));
        for (float share : {0.0f, 0.3f, 0.6f, 1.0f}) {
            Input::SimulateTouch(1, place + vec2(0, way * share), true);
            game.Wait(0.02f);
        }
        Input::SimulateTouch(1, place + vec2(0, way), false);
        game.Wait(1);
    };
    show();
    game.Picture("notice");
    // With the second inside show, the notice has now been there for 7 seconds.
    game.Wait(6);
    EXPECT_TRUE(isThere());
    drag(18);
    EXPECT_TRUE(isThere()) << "it springs back, and stays as long again";
    // The short drag starts the time anew. About 6 seconds after the lift the notice is still
    // there, and after about 9 it is gone. Without the new start it would have left during this
    // wait.
    game.Wait(5);
    EXPECT_TRUE(isThere());
    game.Wait(3);
    EXPECT_FALSE(isThere());
    show();
    // 50 is far enough to send it away at once, long before its time is up.
    drag(50);
    EXPECT_FALSE(isThere());
}
