#pragma once

#include "engine/render/ParticleSystem.h"
#include "objects/BlinkingObstacle.h"
#include "objects/ParameterSet.h"

// A jet of fire that burns, blinks, or is switched by the bike as it comes.
class FlamePodBehaviour : public BlinkingObstacle {
public:
    float Height = 0.25f;  // factor on how long the flames live

    void UpdateItself();  // after a change of the values
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnStartEntered() override;
    void OnCollisionEntered() override;
    void OnCollisionExited() override { _colliding = false; }

private:
    void CheckIfActivateShield() const;
    Routine WaitAndFlip();
    void Burn(bool on);

    Ref<ParticleSystem> _flame;
    Ref<Collider> _death;
    bool _on = true;
    bool _inBlink = false;
    bool _waitForStart = false;
    bool _colliding = false;
};

class PSFlamePod : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<FlamePodBehaviour> _flamePod;
    Ref<Collider> _startTrigger;
};
