#pragma once

#include "engine/ui/Button.h"

// Announces a new rider at home, unless the result of a race has done so.
class BikeUnlockBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    void SwitchToNewBike();
    void ShareNewBike();

    Ref<Button> _switchToNewBike;
    Ref<Button> _shareNewBike;
    Ref<Image> _bikeRider;
    Ref<Label> _name;
    Ref<Label> _description;
};
