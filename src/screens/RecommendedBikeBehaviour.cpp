/*
 * Offers the bike that suits the selected level and leads the player to it in the garage.
 * CheckIfShouldShow decides by the number of restarts, SetState shows or hides the container and
 * keeps the bike in _bike, and a click on the button works with that kept bike.
 */
#include "screens/RecommendedBikeBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "screens/LeavingGate.h"
#include "ui/UIManager.h"

template struct Registered<RecommendedBikeBehaviour>;

void RecommendedBikeBehaviour::Describe(Fields& fields) {
    fields("_container", _container);
    fields("_bikeImage", _bikeImage);
    fields("_button", _button);
}

void RecommendedBikeBehaviour::OnCreate() {
    _button->Clicked.Add(Action<>(this, &RecommendedBikeBehaviour::SetRecommendedBike));
}

void RecommendedBikeBehaviour::CheckIfShouldShow(bool withCondition) {
    if (!LevelLineupManager::data().SelectedRecord()) return;
    constexpr int PatientRestarts = 2;
    bool isOnAnother = BikeLineupManager::data().GetPreferedBikeByLevel() != nullptr;
    // The third restart is the first that can bring the offer, since 2 isn't yet above
    // PatientRestarts.
    SetState(isOnAnother && RaceState::TotalTimesRestarted > PatientRestarts && withCondition);
}

void RecommendedBikeBehaviour::SetState(bool active) {
    EngineUiExtensions::TrySetActive(_container, active);
    if (!active) return;
    _bike = BikeLineupManager::data().GetPreferedBikeByLevel();
    if (_bike && _bike->BikeGarageRecord)
        _bikeImage->Sprite = _bike->BikeGarageRecord->GetIconSprite(nullptr);
}

void RecommendedBikeBehaviour::SetRecommendedBike() {
    if (!_bike) return;
    // A locked bike isn't selected, but the garage opens on it all the same.
    if (!_bike->IsLocked()) BikeLineupManager::data().SetSelectedByBike(_bike);
    // The lambda holds its own share of the bike, so it doesn't depend on this component when it
    // is called.
    LeavingGate::EndRace([bike = _bike] { UIManager::ShowGarageWithSelectedBike(bike, false); });
}
