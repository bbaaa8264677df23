#pragma once

#include "engine/animation/Animator.h"

class BikeStateData;

// The rider's movements. Each restart puts him back into the saddle.
class RiderAnimationControl : public Component {
public:
    void Init();
    void Reset();
    void OnStart() override;

private:
    Ref<Animator> animator;
    Ref<BikeStateData> stateData;
};
