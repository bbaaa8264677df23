// After a ride through a whole level, a restart has put everything back that can be touched.

#include <gtest/gtest.h>

#include <map>

#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "support/TestRider.h"

namespace {

// What is compared of an object with a collider: where it is, how it is turned about z and whether
// its collider is running.
struct Trace {
    vec2 place;
    float angle = 0;
    bool isSolid = false;

    bool IsLike(const Trace& other) const {
        // Angles are compared around the circle: 359 and 1 differ by 358, whose remainder is -2,
        // so they count as alike. Small shifts below 0.1 are tolerated because physics won't
        // settle at exactly the same spot.
        return glm::distance(place, other.place) < 0.1f &&
               std::fabs(std::remainder(angle - other.angle, 360.0f)) < 3 && isSolid == other.isSolid;
    }
};

// These stay as the bike has left them.
bool IsLeftAlone(const SceneObject& object) {
    return object.HasTag("Barrel") || object.HasTag("Bird") || object.Name().starts_with("SwingPlatform") ||
           object.Name() == "BombChain" || object.Name() == "Money";
}

void Collect(const SceneObject& object, const std::string& path, std::map<std::string, Trace>& traces) {
    // Returning before the children are visited leaves out everything below such an object as
    // well.
    if (IsLeftAlone(object)) return;
    if (Ref<Collider> collider = object.Get<Collider>())
        traces[path] = {object.Position(), object.Euler().z, collider->IsRunning()};
    for (int i = 0; i < object.ChildCount(); ++i) {
        const SceneObject& child = object.Child(i);
        // The index keeps siblings with the same name apart; without it they would overwrite each
        // other's entry. It also means that paths match only while the order of children stays the
        // same.
        Collect(child, path + "/" + child.Name() + "#" + std::to_string(i), traces);
    }
}

std::map<std::string, Trace> LookAround() {
    std::map<std::string, Trace> traces;
    Collect(*Scene::Find("LevelContainer/GeoContainer"), "", traces);
    return traces;
}

class Restart : public testing::TestWithParam<std::string> {};

}  // namespace

TEST_P(Restart, PutsTheLevelBack) {
    // "2-timber-yard" gives the name "2" for opening the level, while the rider needs the full
    // file name.
    std::string file = GetParam(), name = file.substr(0, file.find('-'));
    Journey game("restart-" + name);
    game.Start();
    game.OpenLevel(name);
    std::map<std::string, Trace> before = LookAround();
    // An almost empty map would let the comparison below pass without checking anything.
    ASSERT_GT(before.size(), 50u);
    TestRider(("assets/levels/" + file + ".json"), TestRider::Style::Steady).Ride();
    game.Wait(1);
    std::map<std::string, Trace> ridden = LookAround();
    GameManager::ExecuteCommand(GameCommand::HardReset);
    game.Wait(0.1f);
    // The reset may take several frames, so the second look has to wait until the game reports
    // that it is ready.
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }));
    std::map<std::string, Trace> after = LookAround();
    int moved = 0;
    for (const auto& [path, trace] : before) {
        // Looking up a path that has vanished adds an empty Trace at (0, 0) that isn't solid, so a
        // lost object normally shows up as a difference. Objects that exist only after the restart
        // are not compared.
        moved += !trace.IsLike(ridden[path]);
        EXPECT_TRUE(trace.IsLike(after[path]))
            << path << ": " << after[path].place.x - trace.place.x << ", "
            << after[path].place.y - trace.place.y << ", turned by " << after[path].angle - trace.angle
            << ", solid " << after[path].isSolid;
    }
    // Without enough changes during the ride, an unchanged level would prove nothing about the
    // restart.
    EXPECT_GT(moved, 20) << "the ride has changed something";
}

// Test names use only the first character, such as "Level2", so a further level must start with a
// different one.
INSTANTIATE_TEST_SUITE_P(Shipped, Restart,
                         testing::Values("2-timber-yard", "3-high-water", "5-the-works", "6-green-wave",
                                         "7-short-fuse", "8-king-of-the-hill"),
                         [](const auto& level) { return "Level" + level.param.substr(0, 1); });
