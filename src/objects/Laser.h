#pragma once

#include "engine/render/ParticleSystem.h"
#include "objects/BlinkingObstacle.h"
#include "objects/ParameterSet.h"

// A beam from emitter A down to B that kills. What stands in it cuts it short, and shields the rider.
class LaserBehaviour : public BlinkingObstacle {
public:
    float Width = 0.25f;

    void UpdateItself();  // after a change of the values
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnStartEntered() override;
    void OnColliderEntered(Collider& other) override;
    void OnColliderExited(Collider& other) override;

private:
    Routine WaitAndFlip();
    void Flip();
    void ShowGlow();
    void DrawBeam(vec3 end);
    void AimSparks(vec2 from, vec2 to);

    Ref<SceneObject> _emitterA;
    Ref<SceneObject> _emitterB;
    Ref<SceneObject> _trailA;
    Ref<SceneObject> _trailB;
    Ref<LineRenderer> _laser;  // on an object of its own, which also holds the death trigger
    Ref<PolygonCollider> _deathTrigger;
    Ref<ParticleSystem> _sparks;

    bool _on = true;
    bool _inBlink = false;
    bool _waitForStart = false;
    bool _hasTarget = false;  // something other than the bike is in the beam
};

class PSLaser : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<LaserBehaviour> _laser;
    Ref<Collider> _startTrigger;
};
