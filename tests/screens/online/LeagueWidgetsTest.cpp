/*
 * Puts small panels and popups of the online screens under the safe area of a started game and
 * checks what they show for given numbers. The fixture starts the game first, since the canvas can
 * be found after that; Show then builds a widget from its template and Text reads a label inside
 * it. Wins in a row and the level are static in MultiplayerManager, so a test sets them itself
 * before it looks at a widget.
 */
#include <gtest/gtest.h>

#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "online/MultiplayerManager.h"
#include "screens/online/LeagueWidgets.h"
#include "support/Journey.h"
#include "ui/CanvasOneAtATimeBehaviour.h"
#include "ui/UIManager.h"

namespace {

class LeagueWidgets : public testing::Test {
protected:
    void SetUp() override {
        _game.Start();
        _canvas = Scene::FindComponent<CanvasOneAtATimeBehaviour>()->CanvasSafeArea;
    }
    SceneObject& Show(const std::string& name) {
        return Resources::Load<Template>("ui/versus/" + name)->Create(_canvas.Get());
    }
    static std::string Text(const SceneObject& object, const char* path) {
        return object.Find(path)->Get<Label>()->Text();
    }

    Journey _game{std::string("league-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
    Ref<SceneObject> _canvas;
};

}  // namespace

TEST_F(LeagueWidgets, CountWinsInARow) {
    SceneObject& panel = Show("WinBonus");
    for (int wins : {0, 2, 7}) {
        // Seven wins are more than there are bars: i < 7 holds for all five, so the row is simply
        // full.
        MultiplayerManager::SetWinsInARow(wins);
        // The count changes behind the panel's back, so the panel is switched off and on to make
        // its bars look again.
        panel.SetActive(false);
        panel.SetActive(true);
        auto bars = panel.GetAllInChildren<MPWinBonusBarBehaviour>();
        ASSERT_EQ(bars.size(), 5u);
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(bars[static_cast<std::size_t>(i)]->Get<Image>()->Sprite->Name(),
                      i < wins ? "star-full" : "star-empty")
                << wins;
    }
}

TEST_F(LeagueWidgets, TellTimesThatWereMet) {
    SceneObject& panel = Show("TierPanel");
    Ref<TierPanelBehaviour> tier = panel.Get<TierPanelBehaviour>();
    Ref<Label> text = panel.Find("TimeText")->Get<Label>();
    auto colourAt = [&](double time) {
        tier->SetData(time, 30);
        return text->Style.Colour;
    };
    // Times are compared as they are written, in hundredths: 29.995 and 30.004 count as meeting
    // 30, while 30.01 misses it and gets another colour. The time 12 serves as the colour of a
    // target surely met.
    EXPECT_EQ(colourAt(29.995), colourAt(12));
    EXPECT_EQ(colourAt(30.004), colourAt(12));
    EXPECT_FALSE(colourAt(30.01) == colourAt(12));
    EXPECT_EQ(text->Text(), "30.00");
    // A negative target means that there is none, and the label is switched off.
    tier->SetData(12, -1);
    EXPECT_FALSE(text->Enabled());
}

TEST_F(LeagueWidgets, ShowGainsAndFade) {
    SceneObject& slider = Show("TeamSlider");
    Ref<TeamSliderBehaviour> points = slider.Get<TeamSliderBehaviour>();
    points->SetDelta(3);
    EXPECT_EQ(Text(slider, "Fill Area/Fill/DeltaText"), "+3");
    points->SetDelta(-3);
    EXPECT_EQ(Text(slider, "Fill Area/Fill/DeltaText"), "-3");

    SceneObject& badge = Show("GainedPower");
    Ref<GainedPowerPanelBehaviour> power = badge.Get<GainedPowerPanelBehaviour>();
    power->InitData(100);
    _game.Wait(0.1f);
    // Until rankTo differs from the first value the badge stays at scale zero; then it grows and
    // shows the difference, 120 - 100 = "+20".
    EXPECT_EQ(badge.LocalScale().x, 0);
    power->rankTo = 120;
    _game.Wait(1.1f);
    EXPECT_EQ(badge.LocalScale().x, 1);
    EXPECT_EQ(Text(badge, "PowerText"), "+20");
    _game.Wait(1);
    // A second later the picture has all but faded, though the badge keeps its scale.
    EXPECT_LT(badge.Find("Image")->Get<Image>()->Tint.a, 0.05f);
}

TEST_F(LeagueWidgets, TheFirstLeagueIsForNothing) {
    for (int level : {1, 2}) {
        MultiplayerManager::MPLevel = level;
        UIManager::ToggleScreen(GameScreenType::PopupMultiplayerLevelUp, true);
        Ref<SceneObject> popup = UIManager::GetScreen(GameScreenType::PopupMultiplayerLevelUp);
        EXPECT_EQ(popup->Find("InfoPanel/CoinText")->IsShown(), level > 1);
        _game.Wait(0.5f);
        _game.Picture("level-" + std::to_string(level));
        _game.Tap("PopupMultiplayerLevelUp/ContinueButton");
        EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupMultiplayerLevelUp));
    }
    UIManager::ToggleScreen(GameScreenType::PopupMultiplayerLeagueWon, true);
    Ref<MultiplayerLeagueWonBehaviour> won = Scene::FindComponent<MultiplayerLeagueWonBehaviour>();
    won->SetCoins(500);
    won->SetCups(20);
    _game.Wait(0.5f);
    _game.Picture("won");
}
