#pragma once

#include <optional>

#include "level/IResettable.h"
#include "objects/ParameterSet.h"

class BikeControl;

// Water that slows the bike and changes its weight. Under it, the rider holds his breath for so long.
class PSWater : public ParameterSet, public IResettable {
public:
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    void Enter(const SceneObject& part);
    void Splash(float x);
    void HideSplash();
    void Dive();
    void ExtendTime();
    void CheckIfActivateShield();
    void HoldBack() const;
    void Breathe();
    void ShowTimeLeft() const;
    void ChangeGravity();  // back to the bike's own

    std::vector<vec2> _outline;
    float _gravityDecrease = 1;
    float _speedDecrease = 1;
    float _maxTimeUnderWater = 4;
    Ref<PolygonCollider> _polyCollider;
    Ref<SceneObject> _splash;

    Ref<BikeControl> _bike;
    bool _splashOnce = true;
    int _wheelCollisionCount = 0;
    bool _inContact = false;
    float _timeUnderWater = 0;
    float _additionalMaxTime = 0;
    std::optional<bool> _isInvincible;
};
