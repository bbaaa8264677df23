#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "engine/base/Random.h"
#include "support/RoadAhead.h"

// Rides a level as a player with two thumbs does: he sees what was a moment ago, chooses a pace that he
// believes in, and leans.
class TestRider {
public:
    enum class Style {
        Easy,      // keeps to 13 units a second and his wheels below him
        Steady,    // the same at 17
        Brisk,     // the same at 20
        Fast,      // takes any pace that ends well, but never turns over
        Daring,    // the same, and turns over whenever it fits
        Newcomer,  // would like to be daring
    };
    struct Result {
        bool finished = false;
        float time = 0;            // on the road
        float score = 0;           // of the race clock, less its bonuses
        std::vector<float> falls;  // where
    };

    // No two rides with different seeds are the same; without one he makes no mistakes.
    TestRider(const Course& course, Style style, unsigned seed = 0);

    // The level has to be open, and the bike to stand at its start. `watch` is called in each frame.
    Result Ride(const std::function<void()>& watch = {});

private:
    struct Sight {
        vec2 place, velocity;  // of the wheels
        float angle = 0, spin = 0;
        bool front = false, back = false;
        bool Flies() const { return !front && !back; }
    };
    // A thumb needs a moment before it changes its mind.
    struct Thumb {
        int wants = 0;
        float changed = -1;
        void Decide(int wish, float now);
    };

    struct Skill {
        int delay;                               // frames between what is and what he sees
        float speedError, angleError, lateness;  // usual ones: a share of the speed, degrees, seconds
        float caution;                           // how far off he may be, as he believes
        float view;                              // how far he sees
        float topPace;
        bool turnsOver;
    };
    static const Skill& SkillOf(Style style);

    float Wrong(float usualError);
    Sight Look() const;
    Sight See() const;
    float ChoosePace(const Sight& see) const;
    float PaceForCarrier(const Sight& see, float pace) const;
    float PaceAfterFalls(float x, float pace) const;
    void Think(const Sight& see);
    void Fell(const Sight& see);
    void UseRightThumb(const Sight& see);
    float ChooseGoal(float angle, float level, float time) const;
    void LeanInAir(const Sight& see);
    void LeanOnGround(const Sight& see);
    void Press() const;
    void SetOut();
    void GetUp();

    RoadAhead _road;
    Skill _skill;
    Random _random;
    bool _isHuman;
    float _speedError = 0, _angleError = 0;  // of this moment
    float _leansFrom = 0;                    // in this jump
    struct Fall {
        float x, pace;  // where he took off to it; on the ground, where it was
        int times = 1;
    };
    std::vector<Fall> _falls;
    std::deque<Sight> _memory;
    float _now = 0;
    float _pace = 0;
    float _nextThought = 0;
    bool _flew = false;
    vec2 _tookOff;         // x and speed; a hop right after a landing doesn't count
    float _inAirAt = -10;  // when he last was
    float _goal = 0;       // angle of the bike in this jump
    float _hungFor = 0;    // seconds without both wheels on the ground, and without flying
    float _stoodSince = 0;
    float _rollsUntil = 0;
    Thumb _right, _left;  // brake -1, throttle 1; forward -1, back 1
};
