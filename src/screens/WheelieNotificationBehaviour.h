#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

class BikeControl;

// Pays for riding on the back wheel: counts coins for the way, more for long jumps in between, and pays them
// out when the front wheel comes down.
class WheelieNotificationBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void LookForWheelie();
    void InitiateWheelie();
    Routine UpdateWheelieText();
    void CountCoins();
    void CheckMultiplier();
    void UpdateAmount();
    void Pay();
    void FinishedWheelie();
    Routine ShowWheelieScore();
    void ResetEverything();
    void ShowCoins(int coins);

    // Set in the template.
    Ref<Label> _wheelieAmount;
    Ref<Label> _multiplierText;
    vec3 _coinSize{1.3f};
    vec3 _multiplierSize{1.2f};
    Ref<SceneObject> _particles;
    Ref<SceneObject> _wheelieContainer;
    float AmountRateModifier = 2;  // units for each coin
    float GroundTimeNeeded = 0.2f;

    Ref<BikeControl> _bike;
    bool _inProccess = false;  // until its score has faded
    bool _isUnpaid = false;    // also in a jump, in which it is none
    float _timeWheelying = 0;
    float _coinsExactly = 0;
    int _lastAmount = 0;
    int _currentAmount = 0;
    int _multiplier = 0;
    bool _increaseMultiplier = false;  // after a long jump
    bool _resetDistance = false;       // what was flown doesn't count
    vec2 _lastLocation{0};
    vec3 _multiplierTextStartingPos;
};
