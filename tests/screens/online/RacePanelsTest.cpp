/*
 * Builds panels from short template texts, without a started game, and checks the marks and
 * numbers they show. The lives panel reads RaceState by itself in every frame, so its test sets
 * the state and runs a frame before counting. The others are given their numbers by calls and can
 * be read at once.
 */
#include <gtest/gtest.h>

#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/Engine.h"
#include "engine/scene/Template.h"
#include "screens/online/MultiplayerGameBehaviour.h"
#include "screens/online/RankPanelBehaviour.h"

// The smaller panels of races against others.

static SceneObject& Make(const char* text) { return Template::Read("panel", text)->Create(nullptr); }

TEST(RacePanels, LightAMarkForEachLifeThatIsLeft) {
    SceneObject& panel = Make(R"({"name": "Lives", "children": [{"name": "0"}, {"name": "1"}, {"name": "2"}],
        "components": {"MultiplayerLivesPanelBehaviour": {"liveVisuals": ["0", "1", "2"]}}})");
    auto lit = [&] {
        // The marks follow the state when a frame runs; without one the count would be that of the
        // state before.
        Engine::Frame(0.02f, false);
        int count = 0;
        for (int i = 0; i < panel.ChildCount(); ++i) count += panel.Child(i).Active();
        return count;
    };
    EXPECT_EQ(lit(), 0) << "there is no race";
    RaceState::LevelRecord = std::make_shared<LevelRecord>();
    RaceState::LevelRecord->RaceType = RaceType::Multiplayer;
    for (int restarts : {1, 0, 9999}) {
        RaceState::multiPlayerRestarts = restarts;
        // The present ride counts as a life too: 1 restart lights 2 marks and 0 light 1. With 9999
        // there are still three marks to light.
        EXPECT_EQ(lit(), std::min(restarts + 1, 3));
    }
}

TEST(RacePanels, CountAndSignTheirNumbers) {
    SceneObject& stake =
        Make(R"({"name": "Stake", "components": {"MultiplayerDifficultyInfoPanelBehaviour": {}},
        "children": [{"name": "CupText", "components": {"Label": {}}}, {"name": "CoinText", "components": {"Label": {}}}]})");
    auto text = [](const SceneObject& panel, const char* name) {
        return panel.Find(name)->Get<Label>()->Text();
    };
    // Before a number is set the template shows a plain zero; the sign comes with SetCups and
    // SetCoins.
    EXPECT_EQ(text(stake, "CupText"), "0");
    stake.Get<MultiplayerDifficultyInfoPanelBehaviour>()->SetCups(12);
    stake.Get<MultiplayerDifficultyInfoPanelBehaviour>()->SetCoins(-3);
    EXPECT_EQ(text(stake, "CupText") + text(stake, "CoinText"), "+12-3");

    SceneObject& rank = Make(R"({"name": "Rank", "components": {"RankPanelBehaviour": {}},
        "children": [{"name": "Text", "components": {"Label": {}}}]})");
    rank.Get<RankPanelBehaviour>()->InitData(7);
    EXPECT_EQ(text(rank, "Text"), "7");
}
