#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/GameScreenType.h"

class BikeControl;
class BikeWheelTrigger;

// Keeps count of what a ride was like: jumps, turns, and the way on one wheel.
class BikeAchievementGatherer : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    // The quarters of a turn that have been passed, one way round.
    struct Turn {
        float Count = 0;
        float OnGoing = 0;
        bool Check90 = false;
        bool Check180 = false;
        bool Check270 = false;

        void Pass(float angle, float first, float last, bool inAir);
    };
    void FollowScreens();
    void StartRide();
    void FinishLevel();
    void CountAir(float seconds);
    void CountWay(float way);
    Routine ClearEachSecond();

    Ref<BikeWheelTrigger> wheelA;
    Ref<BikeWheelTrigger> wheelB;
    Ref<BikeControl> controlScript;
    bool controllerFound = true;
    GameScreenType _lastScreen = GameScreenType::None;
    float bodyScale = 1;
    float airTime = 0;
    float airTimeOnGoing = 0;
    int jumps = 0;
    float distance = 0;
    float distanceWheelieA = 0;
    float distanceWheelieB = 0;
    float distanceFromStart = 0;
    bool frontWheelTouchedGround = false;
    int didLevelOnBackWheel = 0;
    Turn backflips;
    Turn frontflips;
};
