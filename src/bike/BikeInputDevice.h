#pragma once

#include "bike/GameReplay.h"
#include "engine/scene/Component.h"

class BikeControl;
class BikeStateData;

// Hands on to the bike what the player does, and records his ride.
class BikeInputDevice : public Component {
public:
    bool passInputToControl = true;
    bool PausePass = false;         // no input while the race is paused
    bool loggingCompleted = false;  // the ride is over

    const ::GameReplay& GetReplay();
    void StartRecord();  // with the race clock, from zero
    void Reset();        // at every restart

    void OnCreate() override;
    void OnFrame() override;
    void OnPhysicsStep() override;

private:
    void PassInput();
    void ReadTilt();
    void ReadButtons();
    void ReadNitroAndReverse();
    void ReadKeys();
    void Log();

    Ref<BikeControl> control;
    Ref<BikeStateData> stateData;
    bool firstInputReceived = false;

    ::GameReplay GameReplay;
    bool _didReset = false;
    bool finishEventLogged = false;
    int counter = 0;  // physics steps of slow motion
};
