/*
 * Puts a start, a finish and two bikes on one straight line, creates the meter from its template
 * and reads its bars back as shares of their full length. The bikes are moved by hand and OnFrame
 * is called directly after each move.
 */
#include <gtest/gtest.h>

#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "screens/online/RacemeterBehavior.h"

// A bike that rolls back keeps its mark; only one that is put back loses it.
TEST(Racemeter, ShowsHowFarBothHaveCome) {
    auto add = [](const char* tag, float x) -> SceneObject& {
        SceneObject& object = SceneObject::Create(tag);
        object.SetTag(tag);
        object.SetPosition({x, 0, 0});
        return object;
    };
    add("StartZone", 10);
    add("Finish", 110);
    SceneObject &player = add("Player", 10), &ai = add("AI", 10);
    SceneObject& meter = Resources::Load<Template>("ui/versus/Racemeter")->Create(nullptr);
    // A full bar ends at the middle of the finish mark, so half of that mark's width is taken off.
    float length =
        meter.Get<RectTransform>()->Size().x - meter.Find("Finish")->Get<RectTransform>()->Size().x / 2;
    auto share = [&](const char* bar) { return meter.Find(bar)->Get<LayoutElement>()->Preferred.x / length; };
    auto ride = [&](SceneObject& bike, float x) {
        bike.SetPosition({x, 0, 0});
        meter.Get<RacemeterBehavior>()->OnFrame();
        return share(&bike == &player ? "PlayerLane/Player" : "OpponentLane/Opponent");
    };
    EXPECT_EQ(share("PlayerLane/Player"), 0);
    // The track runs from 10 to 110: (60 - 10) / 100 = 0.5.
    EXPECT_NEAR(ride(player, 60), 0.5f, 0.001f);
    EXPECT_NEAR(ride(ai, 30), 0.2f, 0.001f);
    // Position 50 alone would give 0.4.
    float rolledBack = ride(player, 50);
    EXPECT_GE(rolledBack, 0.5f);
    EXPECT_LT(rolledBack, 0.52f);
    RacemeterBehavior::ForceUpdate(true);
    EXPECT_NEAR(ride(player, 40), 0.3f, 0.001f);
    EXPECT_NEAR(share("OpponentLane/Opponent"), 0.2f, 0.001f);
    // Beyond the finish the share would be 1.2, but the bar stops at 1.
    EXPECT_EQ(ride(player, 130), 1);

    // The screen is kept: in the next race it begins anew.
    meter.SetActive(false);
    player.SetPosition({10, 0, 0});
    meter.SetActive(true);
    EXPECT_EQ(share("PlayerLane/Player"), 0);
}
