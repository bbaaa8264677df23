#include "garage/GarageButtonBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "garage/BikeInfoPanelBehaviour.h"
#include "rewards/AdService.h"

template struct Registered<RacePanelBehaviour>;
template struct Registered<GarageButtonBehaviour>;

using EngineUiExtensions::TrySetActive;

void RacePanelBehaviour::Describe(Fields& fields) {
    fields("_tag", _tag);
    fields("_level", _level);
}

void RacePanelBehaviour::OnEnable() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Against others, the opponent decides on the track.
    TrySetActive(_tag, level && level->RaceType == RaceType::Regular && !level->Prefix.empty());
    if (level) _level->SetText(Fill(Translated("UI:LevelTag"), {level->Prefix}));
}

void GarageButtonBehaviour::Describe(Fields& fields) {
    fields("RacePanel", RacePanel);
    fields("BikeRequirementsBehaviour", BikeRequirementsBehaviour);
    fields("_background", _background);
    fields("_singlePanel", _singlePanel);
    fields("_doublePanel", _doublePanel);
    fields("_largeBuyWCoin", _largeBuyWCoin);
    fields("_smallBuyWCoin", _smallBuyWCoin);
    fields("_largeMoneyText", _largeMoneyText);
    fields("_smallMoneyText", _smallMoneyText);
    fields("_largeWatchAds", _largeWatchAds);
    fields("_smallWatchAds", _smallWatchAds);
    fields("_largeBikeAdBehaviour", _largeBikeAdBehaviour);
    fields("_smallBikeAdBehaviour", _smallBikeAdBehaviour);
    fields("_tryMe", _tryMe);
    fields("_adsAmountRemaining", _adsAmountRemaining);
}

void GarageButtonBehaviour::Init(std::shared_ptr<BikeRecord> bikeRecord) {
    _bikeRecord = std::move(bikeRecord);
    auto& requirements = _bikeRecord->Requirements;
    bool hasGoals = _bikeRecord->IsLocked() && requirements && requirements->HasRequirements();
    TrySetActive(_background, hasGoals);
    BikeRequirementsBehaviour->Object().SetActive(hasGoals);
    if (hasGoals) BikeRequirementsBehaviour->Init(requirements);
    _adsAmountRemaining->SetText(ToText(AdService::Instance().GetTestBikeAmountLeft()));
    LoadButton();
}

void GarageButtonBehaviour::LoadButton() {
    bool isLocked = _bikeRecord->IsLocked(), isAdBike = _bikeRecord->IsAdBike();
    bool canTry = isLocked && AdService::Instance().CanTestBike();
    TrySetActive(RacePanel->Object(), !isLocked);
    TrySetActive(_singlePanel, isLocked && !canTry);
    TrySetActive(_doublePanel, canTry);
    TrySetActive(_tryMe, canTry);
    if (!isLocked) return;
    TrySetActive(canTry ? _smallBuyWCoin : _largeBuyWCoin, !isAdBike);
    TrySetActive(canTry ? _smallWatchAds : _largeWatchAds, isAdBike);
    (canTry ? _smallMoneyText : _largeMoneyText)->SetText(NumberExtensions::PrettyString(_bikeRecord->Price));
    (canTry ? _smallBikeAdBehaviour : _largeBikeAdBehaviour)->SetUp(_bikeRecord);
}
