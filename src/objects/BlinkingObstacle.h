#pragma once

#include "core/serialization/RecordKeys.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"

// What levels say of fire and lasers: whether they burn, and when they change.
class BlinkingObstacle : public ObstacleInterface, public IResettable {
public:
    bool On = true;  // after each restart
    bool Blink = false;
    float TurnOnTime = 1;   // seconds for which it is out
    float TurnOffTime = 1;  // seconds for which it burns
    bool WaitForStart = false;

    void ListBlinking(RecordKeys& keys) {
        keys.WithDefault("on", On, true);
        keys.WithDefault("blink", Blink, false);
        keys.WithDefault("turnOn", TurnOnTime, 1);
        keys.WithDefault("turnOff", TurnOffTime, 1);
        keys.WithDefault("startTrigger", WaitForStart, false);
    }
};
