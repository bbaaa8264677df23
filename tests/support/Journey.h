#pragma once

#include <functional>
#include <string>

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "support/AdsDouble.h"

// Plays the whole game without a window, from its first scene on, with a player's files of its own.
class Journey {
public:
    explicit Journey(const std::string& name = TestName());  // pictures are named after it
    static std::string TestName();                           // of the running test

    void Open();   // until the player is asked for his consent
    void Start();  // until the first screen stands
    // Frames of 0.02 s until it holds; false after so many seconds of the game.
    bool Until(const std::function<bool()>& holds, float seconds = 20);
    void Wait(float seconds);
    void OpenLevel(const std::string& name);       // until the bike stands at the start
    void OpenLevelFile(const std::string& bytes);  // the same for one that isn't in the table
    // So many times at the same place, whatever lies there by then.
    void Tap(const std::string& objectPath, int times = 1);
    void Tap(const SceneObject& target, int times = 1);
    void Picture(const std::string& name);  // build/shots/<journey>-<name>.png

    bool HasTutorial = false;  // else it ends with the start
    AdsDouble Ads;             // there are none, unless a journey wants some

private:
    std::string _name;
};
