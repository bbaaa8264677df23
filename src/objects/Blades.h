#pragma once

#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// Blades that kill whoever touches them. Speeds in degrees a second.

class SawBehaviour : public ObstacleInterface, public IResettable {
public:
    float RotationSpeed = 0;

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnCollisionEntered() override;

private:
    Ref<SceneObject> _mainPiece;
};

class PSSaw : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<SawBehaviour> _saw;
};

// Turns in full circles, or swings between two angles and may rest at each of them.
class AxeBehaviour : public ObstacleInterface, public IResettable {
public:
    float RotationSpeed = 0;
    bool Deadly = false;
    float StartRotation = 0;
    bool UseLimits = false;
    vec2 Limits;              // the lower and the upper angle
    float ReverseTime = 0;    // seconds from full speed to full speed the other way
    int IterationCount = -1;  // turns back before it stops; negative: endless
    float WaitTime = 0;       // seconds at each end
    bool UseStartTrigger = false;

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnStartEntered() override;
    void OnCollisionEntered() override;

private:
    void TurnBack(bool atUpper);
    Routine Wait();

    Ref<SceneObject> _mainPiece;
    float _currentSpeed = 0;
    bool _waitForTrigger = false;
    bool _inAction = false;
    bool _wasAtUpper = false;  // the last time that it turned back
    int _iterationCount = 0;
};

class PSAxe : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<AxeBehaviour> _axe;
};
