#pragma once

#include "bike/GameReplay.h"
#include "engine/scene/Component.h"

class AngleCorrectionTest;
class BikeControl;
class BikeStateData;

// Rides a ghost along a recorded ride, so that it finishes when that ride did.
class BikeInputFile : public Component {
public:
    bool passInputToControl = true;
    int frameNumber = 0;  // to be played next
    int totalFrameCount = 0;
    GameReplay Replay;

    void SetData(GameReplay replay);
    void Initialize();
    void Reset();

    void OnCreate() override;
    void OnEnable() override;
    void OnPhysicsStep() override;

private:
    void Step();
    void StandStill();
    void PassInput(const ReplayFrameData& frame);
    void PlaceBike(float progress);
    void TurnWheels(vec2 way) const;
    void PlayEvents(int last);  // all that haven't been played yet
    void PlayCrash(const CrashEventData& event) const;
    void PlayBooster(const BoosterEventData& event) const;

    Ref<BikeControl> control;
    Ref<BikeStateData> stateData;
    Ref<AngleCorrectionTest> spine;
    bool inputEndReached = false;
    int finishEventFrame = -1;
    int _lastPlayed = -1;  // frame, whose events have been played
    bool initialized = false;
};
