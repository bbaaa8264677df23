/*
 * Fills a popup with the picture, name and description of the rider that was unlocked last, and
 * lets the player switch to him or share him. A listener added at static initialisation queues
 * that popup when a requirement has been met. Opening the popup and pressing either button each
 * ask the lineup for the bike again instead of keeping it, so each has to cope with getting none.
 */
#include "screens/BikeUnlockBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "ui/PopupManager.h"
#include "ui/UIManager.h"

template struct Registered<BikeUnlockBehaviour>;

// Whoever buys a rider or watches videos for him has him before his eyes.
static void AnnounceAtHome(const BikeRecord&, BikeUnlockReason reason) {
    if (reason == BikeUnlockReason::RequirementDone)
        UIManager::AddPopup(Popup::AtHome(PopupType::PopupBikeUnlocked, PopupPriority::MEDIUM), false);
}

static const bool announcesRiders = [] {
    // Initialising the constant is what adds the listener; its value serves only to have something
    // to initialise.
    BikeRecord::Unlocking.Add(AnnounceAtHome);
    return true;
}();

void BikeUnlockBehaviour::Describe(Fields& fields) {
    fields("_switchToNewBike", _switchToNewBike);
    fields("_shareNewBike", _shareNewBike);
    fields("_bikeRider", _bikeRider);
    fields("_name", _name);
    fields("_description", _description);
}

void BikeUnlockBehaviour::OnCreate() {
    _switchToNewBike->Clicked.Add(Action<>(this, &BikeUnlockBehaviour::SwitchToNewBike));
    _shareNewBike->Clicked.Add(Action<>(this, &BikeUnlockBehaviour::ShareNewBike));
}

void BikeUnlockBehaviour::OnEnable() {
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike();
    // He may have been ridden meanwhile.
    if (!bike || !bike->BikeGarageRecord)
        return UIManager::ToggleScreen(GameScreenType::PopupBikeUnlocked, false);
    const BikeGarageRecord& rider = *bike->BikeGarageRecord;
    EngineUiExtensions::TrySetSprite(_bikeRider, rider.GetGarageImageSprite());
    EngineUiExtensions::TrySetText(_name, rider.DisplayName);
    EngineUiExtensions::TrySetText(_description, rider.Description);
}

void BikeUnlockBehaviour::SwitchToNewBike() {
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike();
    if (!bike) return;
    UIManager::ShowGarageWithSelectedBike(bike, true);
    UIManager::ToggleScreen(GameScreenType::PopupBikeUnlocked, false);  // now none of home's follows it
}

void BikeUnlockBehaviour::ShareNewBike() {
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike();
    if (!bike) return;
    // The command carries no rider, so he is left in this static field before it runs. The field
    // counts from one lower than the ID: ID 5 is stored as 4.
    GameManager::unlockedBike = bike->ID() - 1;
    GameManager::ExecuteCommand(GameCommand::ShareFBNewCharacterUnlocked);
}
