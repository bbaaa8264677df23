#pragma once

#include "screens/RaceScreenBehaviour.h"

// The screen of a running race against another rider: it also shows how far both have come.
class VersusGameBehaviour : public RaceScreenBehaviour {
public:
    void Reset() override;

    void OnCreate() override;
    void OnEnable() override;

private:
    void CountFlips(int flips) override;

    Ref<SceneObject> skipButton;
};
