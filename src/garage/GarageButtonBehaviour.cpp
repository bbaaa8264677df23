/*
 * Decides which buttons the garage shows for the bike on display. Init stores the bike, shows its
 * goals if it is locked and has some, and ends in LoadButton, which picks exactly one of three:
 * the race panel, the single offer or the double one. The race panel fills in its own level tag
 * whenever it is enabled.
 */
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

void BikeOffer::Describe(Fields& fields) {
    fields("Panel", Panel);
    fields("Buy", Buy);
    fields("Price", Price);
    fields("Watch", Watch);
}

void BikeOffer::Show(const std::shared_ptr<BikeRecord>& bike, bool isShown) const {
    TrySetActive(Panel, isShown);
    // A hidden offer keeps its old texts, as they are filled in again when it is next shown.
    if (!isShown) return;
    // An ad bike can't be bought, so only its way through videos remains.
    TrySetActive(Buy, !bike->IsAdBike());
    Price->SetText(NumberExtensions::PrettyString(bike->Price));
    Watch->SetUp(bike);
}

void GarageButtonBehaviour::Describe(Fields& fields) {
    fields("RacePanel", RacePanel);
    fields("BikeRequirementsBehaviour", BikeRequirementsBehaviour);
    fields("_background", _background);
    fields("_single", _single);
    fields("_double", _double);
    fields("_adsAmountRemaining", _adsAmountRemaining);
}

void GarageButtonBehaviour::Init(std::shared_ptr<BikeRecord> bikeRecord) {
    _bikeRecord = std::move(bikeRecord);
    auto& requirements = _bikeRecord->Requirements;
    // The requirements may be null, so they are tested before use, and the goals panel gets them
    // only if this holds.
    bool hasGoals = _bikeRecord->IsLocked() && requirements && requirements->HasRequirements();
    TrySetActive(_background, hasGoals);
    BikeRequirementsBehaviour->Object().SetActive(hasGoals);
    if (hasGoals) BikeRequirementsBehaviour->Init(requirements);
    _adsAmountRemaining->SetText(ToText(AdService::Instance().GetTestBikeAmountLeft()));
    LoadButton();
}

// Needs the bike from Init, which must have run before.
void GarageButtonBehaviour::LoadButton() {
    // An unlocked bike can be raced. A locked one gets the double offer while a test ride is
    // available, otherwise the single one.
    bool isLocked = _bikeRecord->IsLocked(), canTry = isLocked && AdService::Instance().CanTestBike();
    TrySetActive(RacePanel->Object(), !isLocked);
    _single.Show(_bikeRecord, isLocked && !canTry);
    _double.Show(_bikeRecord, canTry);
}
