/*
 * Fills a purchase panel from one bike record: price, goals, and the ways to get or try the bike
 * by ads. SetUp does it all in one pass and needs a record that isn't null.
 */
#include "garage/BuyPanelBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "garage/BikeInfoPanelBehaviour.h"
#include "rewards/AdService.h"

template struct Registered<BuyPanelBehaviour>;

using EngineUiExtensions::TrySetActive;

void BuyPanelBehaviour::Describe(Fields& fields) {
    fields("Background", Background);
    fields("MoneyText", MoneyText);
    fields("BikeRequirementsBehaviour", BikeRequirementsBehaviour);
    fields("_defaultPos", _defaultPos);
    fields("_specialPos", _specialPos);
    fields("_buyButton", _buyButton);
    fields("_bikeAdBehaviour", _bikeAdBehaviour);
    fields("_adRaceButton", _adRaceButton);
    fields("_adsAmountRemaining", _adsAmountRemaining);
}

void BuyPanelBehaviour::SetUp(std::shared_ptr<BikeRecord> record) {
    _bikeRecord = std::move(record);
    // A bike may have no requirements at all, so the pointer is tested before it is asked.
    bool hasGoals = _bikeRecord->Requirements && _bikeRecord->Requirements->HasRequirements();
    TrySetActive(Background, hasGoals);
    // Without goals the background is hidden and the button moves to its special place.
    _buyButton->SetPosition((hasGoals ? _defaultPos : _specialPos)->Position());
    if (hasGoals) BikeRequirementsBehaviour->Init(_bikeRecord->Requirements);
    MoneyText->SetText(NumberExtensions::PrettyString(_bikeRecord->Price));
    // A bike unlocked by ads can't be bought, though its price text is still set.
    TrySetActive(_buyButton, !_bikeRecord->IsAdBike());
    // Test rides depend on the ad service and not on this bike.
    TrySetActive(_adRaceButton, AdService::Instance().CanTestBike());
    _adsAmountRemaining->SetText(ToText(AdService::Instance().GetTestBikeAmountLeft()));
    _bikeAdBehaviour->SetUp(_bikeRecord);
}
