/*
 * Plays through the part bonus on the result screen of a cup race. A run of wins is set, SetUp
 * shows the result, the bar fills over about a second and the claim button appears; claiming hands
 * over the part and sets the run back to zero. The parts paid in a period are counted in
 * MultiplayerManager, which is what stops a third one.
 */
#include <gtest/gtest.h>

#include "data/BikePartData.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "online/MultiplayerManager.h"
#include "screens/online/PartBonusBehaviour.h"
#include "support/Journey.h"
#include "ui/CanvasOneAtATimeBehaviour.h"

// Four won races pay a part, twice; then the player waits for the next period.
TEST(PartBonus, PaysTwoPartsInAPeriod) {
    Journey game("part-bonus");
    game.Start();
    Ref<SceneObject> canvas = Scene::FindComponent<CanvasOneAtATimeBehaviour>()->CanvasSafeArea;
    SceneObject& screen =
        Resources::Load<Template>("Prefabs/UI/Screens/MultiplayerPostGame")->Create(canvas.Get());
    Ref<PartBonusBehaviour> bonus = screen.Get<PartBonusBehaviour>();
    auto text = [&](const char* path) { return screen.Find(path)->Get<Label>()->Text(); };
    bonus->ValidatePartBonus(false);
    bonus->SetUp(0);
    for (int part = 1; part <= 2; ++part) {
        MultiplayerManager::SetWinsInARow(4);
        bonus->SetUp(1);
        // The run is already 4, but the panel starts at the count before this win, so the player
        // sees it fill.
        EXPECT_EQ(text("Bottom/PartBonus/Count"), "3/4");
        EXPECT_FALSE(screen.Find("Claim")->Active());
        game.Wait(0.4f);
        if (part == 1) game.Picture("fills");
        game.Wait(0.6f);
        EXPECT_EQ(text("Bottom/PartBonus/Count"), "4/4");
        ASSERT_TRUE(screen.Find("Claim")->Active());
        if (part == 1) game.Picture("pays");
        // Kept before claiming, so that the count is read from the same record afterwards,
        // whatever is offered next.
        std::shared_ptr<BikePartRecord> offered = MultiplayerManager::UpgradePartBonus;
        int owned = offered->Count;
        bonus->ClaimPressed();
        EXPECT_EQ(offered->Count, owned + 1);
        EXPECT_EQ(MultiplayerManager::NumWinsInARow(), 0);
    }
    // One claim more than allowed: the number of parts stays at two.
    bonus->ClaimPressed();
    EXPECT_EQ(MultiplayerManager::UpgradePartsRecieved, 2);
    EXPECT_EQ(text("Bottom/PartBonus/Count"), "");
    game.Picture("waits");
    for (const DateTime& end : {DateTime(), DateTime(2090, 1, 1)}) {  // it is over, or was never sound
        MultiplayerManager::UpgradePartsRecieved = 2;
        // An end in 2090 would keep the player waiting for decades, so it is dropped like one long
        // past, and counting begins again at 0/4.
        MultiplayerManager::UpgradePartsValidUntil = end;
        game.Wait(0.1f);
        EXPECT_EQ(text("Bottom/PartBonus/Count"), "0/4");
    }
}
