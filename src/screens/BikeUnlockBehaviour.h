#pragma once

#include "engine/ui/Button.h"

// Announces a rider that has just been unlocked. No template has it yet.
class BikeUnlockBehaviour : public Component {
public:
    void OnCreate() override;

private:
    void SwitchToNewBike();
    void ShareNewBike();
};
