#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "support/Race.h"

namespace {

// Where the bike is on the screen, in each frame that is drawn.
class Watcher : public Component {
public:
    void OnBeforeDraw() override {
        Ref<Camera> camera = Camera::Find("Main Camera");
        Places.emplace_back(vec2(camera->WorldToScreen(GameManager::player->Position())));
    }
    std::vector<vec2> Places;
};

}  // namespace

// There are 60 frames for 50 steps of physics a second, and still nothing may jerk. More road is seen ahead than
// behind.
TEST(SmoothRide, TheBikeKeepsItsPlaceOnTheScreen) {
    Race race;
    Input::Simulate(Key::Up, true);
    race.Ride(2);
    Watcher& watcher = SceneObject::Create("watcher").Add<Watcher>();
    for (int i = 0; i < 30; ++i) Engine::Frame(1.0 / 60);
    const std::vector<vec2>& places = watcher.Places;
    ASSERT_EQ(places.size(), 30u);
    for (std::size_t i = 2; i < places.size(); ++i)
        EXPECT_LT(glm::length(places[i] - 2.0f * places[i - 1] + places[i - 2]), 1.5f) << i;
    EXPECT_NEAR(places.back().x / static_cast<float>(Display::Size().x), 0.41f, 0.04f);
}
