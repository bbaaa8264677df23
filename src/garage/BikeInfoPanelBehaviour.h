#pragma once

#include <memory>

#include "data/BikeRequirements.h"
#include "engine/ui/Graphic.h"
#include "ui/PointerUpHandler.h"

class BikeRecord;
class GarageButtonBehaviour;
class UpgradePanelBehaviour;

// Unlocks a bike step by step, a video each.
class BikeAdBehaviour : public Component {
public:
    Action<> callback;  // after a video

    void SetUp(std::shared_ptr<BikeRecord> record);
    void PressedAd();
    void UpdateText();

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<PointerUpHandler> _pointerUpHandler;
    Ref<Label> _text;
    Ref<Label> _caption;  // how many it takes
    std::shared_ptr<BikeRecord> _bikeRecord;
};

// The name of a bike, and what one says of it.
class BikeBasicInfoBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRecord> record);
    void LoadInfo();

    void Describe(Fields& fields) override;

private:
    Ref<Label> _bikeTitle;
    Ref<Label> _bikeDescription;
    Ref<SceneObject> _new;
    std::shared_ptr<BikeRecord> _bikeRecord;
};

// What unlocks a bike without coins.
class BikeRequirementsBehaviour : public Component {
public:
    void Init(std::shared_ptr<BikeRequirementRecord> reqData);
    void Reload();
    void Clear();

private:
    Ref<SceneObject> _container;
    std::shared_ptr<BikeRequirementRecord> _bikeRequirements;
};

// All about the bike on display, and what can be done with it.
class BikeInfoPanelBehaviour : public Component {
public:
    Action<> BuyPanelDelegate;
    Action<> SelectPanelDelegate;
    Action<> LoadLevelDelegate;
    Action<> AdWatchedDelegate;

    void Init(int index);
    void LoadInfo();
    void ShowRacePointer();
    void BuyBike();
    void RaceButton();
    void AdRaceButton();
    void AdWatched();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetUp();
    void OnTried(bool watched);

    Ref<SceneObject> RacePointer;
    Ref<PointerUpHandler> _smallBuyBikeBtn;
    Ref<PointerUpHandler> _largeBuyBikeBtn;
    Ref<PointerUpHandler> _raceBtn;
    Ref<PointerUpHandler> _adRaceBtn;
    Ref<BikeAdBehaviour> _smallBikeAdBehaviour;
    Ref<BikeAdBehaviour> _largeBikeAdBehaviour;
    Ref<GarageButtonBehaviour> _buyRaceButtonBehaviour;
    Ref<SceneObject> _leftInfoPanel;
    Ref<UpgradePanelBehaviour> _upgradePanelBehaviour;
    std::shared_ptr<BikeRecord> _bikeRecord;
    Ref<SceneObject> _bikeBasicInfoPrefab;
    Ref<BikeBasicInfoBehaviour> _bikeBasicInfo;
    bool _initialized = false;
};
