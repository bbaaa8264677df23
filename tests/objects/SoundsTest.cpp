// What one hears of things on the road.

#include <gtest/gtest.h>

#include <set>

#include "ObstacleCourse.h"
#include "bike/BikeStateData.h"
#include "race/GameManager.h"
#include "ui/AudioController.h"

using Sound = AudioController::Sound;

// Static because the listener below captures nothing and can't reach a local set.
static std::set<std::string> heard;

TEST(Sounds, TellWhatTheWheelsMeetAndWhatMoves) {
    ObstacleCourse course("thing-sounds");
    AudioController::OnUISoundPlay.Add(Action<Sound, SoundBehaviourType, float>::Free(
        [](Sound sound, SoundBehaviourType, float) { heard.insert(sound->SoundType); }));
    struct Case {
        const char* name;
        const char* values;
        const char* sound;
    };
    // The two barrels differ only in how long they last after a hit. The ride of 20 units at speed
    // 10 takes about two seconds, so 0.1 runs out on the way and 5 does not.
    for (const Case& test : {
             Case{"Barrel", R"("lifeAfterCollision": 5, "mass": 0.1)", "MetalKnock"},
             Case{"Barrel", R"("lifeAfterCollision": 0.1, "mass": 0.1)", "WoodBreaks"},
             Case{"Crate", R"("mass": 0.2)", "WoodKnock"},
             Case{"Laser", R"("on": false, "blink": true, "turnOn": 0.3, "turnOff": 9)", "Laser"},
         }) {
        course.Add(test.name, {5, 0}, test.values);
        // Cleared after Add, which rides for a moment itself and could already cause sounds.
        heard.clear();
        course.RollTo(12, 10);
        EXPECT_TRUE(heard.contains(test.sound)) << test.name;
        course.Clear();

        // Too far off to matter.
        course.Add(test.name, {90, 0}, test.values);
        heard.clear();
        course.RollTo(12, 10);
        EXPECT_FALSE(heard.contains(test.sound)) << test.name;
        course.Clear();
    }

    // Who lands in water isn't heard as on the road.
    for (bool isWet : {false, true}) {
        if (isWet)
            course.Add("Water", {20, 0},
                       R"("verts": ["-20,-3", "20,-3", "20,4", "-20,4"], "grav": 1, "speed": 1)");
        heard.clear();
        // A crash in an earlier ride must not carry over into this landing.
        GameManager::playerState->dead = false;
        course.Put({10, 12}, 5);
        course.Ride(3);
        EXPECT_EQ(heard.contains("BikeLanding"), !isWet);
    }
}
