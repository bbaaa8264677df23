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
    Ref<SceneObject> _singlePanel;
    Ref<SceneObject> _doublePanel;
    Ref<SceneObject> _largeBuyWCoin;
    Ref<SceneObject> _smallBuyWCoin;
    Ref<Label> _largeMoneyText;
    Ref<Label> _smallMoneyText;
    Ref<SceneObject> _largeWatchAds;
    Ref<SceneObject> _smallWatchAds;
    Ref<BikeAdBehaviour> _largeBikeAdBehaviour;
    Ref<BikeAdBehaviour> _smallBikeAdBehaviour;
    Ref<SceneObject> _tryMe;
    Ref<Label> _adsAmountRemaining;
    std::shared_ptr<BikeRecord> _bikeRecord;
};
