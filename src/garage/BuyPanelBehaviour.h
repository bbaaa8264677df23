#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

class BikeAdBehaviour;
class BikeRecord;
class BikeRequirementsBehaviour;

// What a bike costs, in a panel of its own. No template has it yet.
class BuyPanelBehaviour : public Component {
public:
    void SetUp(std::shared_ptr<BikeRecord> record);
    void SetPerformanceStat() {}
    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> Background;
    Ref<Label> MoneyText;
    Ref<::BikeRequirementsBehaviour> BikeRequirementsBehaviour;
    Ref<SceneObject> _defaultPos;
    Ref<SceneObject> _specialPos;  // without goals
    Ref<SceneObject> _buyButton;
    Ref<BikeAdBehaviour> _bikeAdBehaviour;
    Ref<SceneObject> _adRaceButton;
    Ref<Label> _adsAmountRemaining;
    std::shared_ptr<BikeRecord> _bikeRecord;
};
