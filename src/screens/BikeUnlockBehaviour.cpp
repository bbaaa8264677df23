#include "screens/BikeUnlockBehaviour.h"

#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

template struct Registered<BikeUnlockBehaviour>;

void BikeUnlockBehaviour::OnCreate() {
    if (!StartupState::Initialized) return;
    SceneObject& panel = Object().Child(0);
    auto bind = [&](const char* name, void (BikeUnlockBehaviour::*action)()) {
        if (Ref<SceneObject> button = panel.Find(name))
            button->Get<Button>()->Clicked.Add(Action<>(this, action));
    };
    bind("GarageButton", &BikeUnlockBehaviour::SwitchToNewBike);
    bind("ShareButton", &BikeUnlockBehaviour::ShareNewBike);
    Ref<SceneObject> picture = Object().Find("BikeRider/BikeDisplayPanel/BikeRiderImage");
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike();
    if (picture && bike && bike->BikeGarageRecord)
        EngineUiExtensions::TrySetSprite(picture->Get<Image>(),
                                         bike->BikeGarageRecord->GetGarageImageSprite());
}

void BikeUnlockBehaviour::SwitchToNewBike() {
    if (std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike())
        UIManager::ShowGarageWithSelectedBike(bike, true);
}

void BikeUnlockBehaviour::ShareNewBike() {
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetJustUnlockedBike();
    if (!bike) return;
    GameManager::unlockedBike = bike->ID() - 1;
    GameManager::ExecuteCommand(GameCommand::ShareFBNewCharacterUnlocked);
}
