#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

class BikeAdBehaviour;
class BikeRecord;
class BikeRequirementsBehaviour;

// The race button, with the level that it leads to.
class RacePanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<SceneObject> _tag;
    Ref<Label> _level;
};

// What a locked bike costs: coins or videos.
struct BikeOffer {
    Ref<SceneObject> Panel;
    Ref<SceneObject> Buy;
    Ref<Label> Price;
    Ref<BikeAdBehaviour> Watch;

    void Show(const std::shared_ptr<BikeRecord>& bike, bool isShown) const;
    void Describe(Fields& fields);
};

// What can be done with the bike on display: race, or buy, earn and try it.
class GarageButtonBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRecord> bikeRecord);
    void LoadButton();

    void Describe(Fields& fields) override;

private:
    Ref<RacePanelBehaviour> RacePanel;
    Ref<::BikeRequirementsBehaviour> BikeRequirementsBehaviour;
    Ref<SceneObject> _background;
    BikeOffer _single;
    BikeOffer _double;  // beside the button that lets one try it
    Ref<Label> _adsAmountRemaining;
    std::shared_ptr<BikeRecord> _bikeRecord;
};
