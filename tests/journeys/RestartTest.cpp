/*
 * Rides through each listed level and checks that a hard reset puts its obstacles and coins back.
 * Their state is recorded three times: before the ride, after it and after the reset. A search
 * goes down from the level's container to whatever can be reset or holds a pickup, and from there
 * on each part is recorded under its path. The first and last records have to agree, and the
 * middle one shows that the ride changed something.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <map>

#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "race/IResettable.h"
#include "support/Journey.h"
#include "support/TestRider.h"

namespace {

struct State {
    vec2 place;
    float angle;
    float height;       // a picked coin is flat
    // Begins with "shown" or "hidden", then has a mark for each collider and each sprite, with a
    // dash for one that is disabled: "shown c - p" has one collider on, one off and its sprite on.
    std::string parts;  // which of its parts are there

    // Small differences in place, angle and height are allowed, as bodies settle a little; the
    // parts have to be the same. The remainder makes angles meet across the full turn: 359 and 1
    // differ by 358, which becomes -2 and is within the 3 degrees.
    bool IsLike(const State& other) const {
        return glm::distance(place, other.place) < 0.1f &&
               std::abs(std::remainder(angle - other.angle, 360.0f)) < 3 &&
               std::abs(height - other.height) < 0.2f && parts == other.parts;
    }
};

using States = std::map<std::string, State>;

// An obstacle or a coin with all its parts, but for particles.
void LookAt(const SceneObject& object, const std::string& path, States& states) {
    // Leaves out the particles together with whatever hangs below them.
    if (object.Get<ParticleSystem>()) return;
    State& state = states[path];
    state = {vec2(object.Position()), object.Euler().z, object.LocalScale().y,
             object.Active() ? "shown" : "hidden"};
    for (const auto& collider : object.GetAll<Collider>()) state.parts += collider->Enabled() ? " c" : " -";
    for (const auto& picture : object.GetAll<SpriteRenderer>())
        state.parts += picture->Enabled() ? " p" : " -";
    // The number of the child is part of the path, so that children with the same name don't
    // overwrite each other's state.
    for (int i = 0; i < object.ChildCount(); ++i)
        LookAt(object.Child(i), path + "/" + object.Child(i).Name() + std::to_string(i), states);
}

// Only the first child is asked for the tag.
bool HoldsPickup(const SceneObject& object) {
    return object.ChildCount() > 0 && object.Child(0).HasTag("Pickup");
}

void LookForObstacles(const SceneObject& object, const std::string& path, States& states) {
    // The search ends here: LookAt records all that is below, so nested obstacles aren't searched
    // for again.
    if (object.Get<IResettable>() || HoldsPickup(object)) return LookAt(object, path, states);
    for (int i = 0; i < object.ChildCount(); ++i)
        LookForObstacles(object.Child(i), path + "/" + object.Child(i).Name() + std::to_string(i), states);
}

States LookAround() {
    States states;
    LookForObstacles(*Scene::Find("LevelContainer/GeoContainer"), "", states);
    return states;
}

}  // namespace

class Restart : public testing::TestWithParam<std::string> {};

// After a whole ride, everything that was taken, has tipped, burnt, broken or blown up is as it was.
TEST_P(Restart, PutsEverythingBack) {
    // The part before the first dash names the level: "1-first-light" opens level "1", while the
    // rider reads the whole name's file.
    std::string file = GetParam(), name = file.substr(0, file.find('-'));
    Journey game("restart-" + name);
    game.Start();
    game.OpenLevel(name);
    States before = LookAround();
    TestRider("assets/levels/" + file + ".json", TestRider::Style::Steady).Ride();
    States ridden = LookAround();
    GameManager::ExecuteCommand(GameCommand::HardReset);
    // The reset takes some time, so the level is looked at only once the game is ready and has had
    // a moment to settle.
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }));
    game.Wait(0.1f);
    EXPECT_TRUE(GameManager::gamePaused);
    States after = LookAround();
    int changed = 0;
    for (const auto& [path, was] : before) {
        // A path that has gone missing gets an empty state here and below. Its parts lack even
        // "shown" or "hidden", so it counts as changed after the ride and fails after the reset.
        changed += !ridden[path].IsLike(was);
        const State& is = after[path];
        EXPECT_TRUE(is.IsLike(was)) << path << ": " << was.place.x << ", " << was.place.y << " at "
                                    << was.angle << ", " << was.parts << "; now " << is.place.x << ", "
                                    << is.place.y << " at " << is.angle << ", " << is.parts;
    }
    // Guards against a ride that touched next to nothing, after which the comparison would pass
    // without a reset.
    EXPECT_GT(changed, 5);
}

// Tests are named by the first character, "Level1" to "Level8", so these must differ among the
// files.
INSTANTIATE_TEST_SUITE_P(Shipped, Restart,
                         testing::Values("1-first-light", "2-timber-yard", "3-high-water", "4-thin-air",
                                         "5-the-works", "6-green-wave", "7-short-fuse", "8-king-of-the-hill"),
                         [](const auto& level) { return "Level" + level.param.substr(0, 1); });
