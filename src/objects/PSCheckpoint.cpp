/*
 * Reports to the race that the rider has reached a place on the course and raises its pole. A
 * player's sensor in the trigger leads to Activate, and _visited then keeps further sensors from
 * reporting again. That check is in OnTriggerEnter, so a direct call of Activate reports each
 * time.
 */
#include "objects/PSCheckpoint.h"

#include "bike/BikeStateData.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"

template struct Registered<CheckpointPoleBehaviour>;
template struct Registered<PSCheckpoint>;
template struct Registered<PSCheckpointPole>;

void CheckpointPoleBehaviour::Describe(Fields& fields) { fields("_animator", _animator); }

void CheckpointPoleBehaviour::Activate() {
    if (_animator->State() != "Checkpoint") _animator->SetTrigger("Activate");
}

void CheckpointPoleBehaviour::Deactivate() { _animator->SetTrigger("Deactivate"); }

void PSCheckpoint::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("Id", Id);
    fields("_pole", _pole);
}

void PSCheckpoint::ListKeys(RecordKeys& keys) { keys("id", Id); }

void PSCheckpoint::OnTriggerEnter(Collider& other) {
    if (_visited || !IsPlayerSensor(other)) return;
    Ref<BikeStateData> state = other.Object().Parent()->Get<BikeStateData>();
    // A dead rider leaves _visited false, so the checkpoint can still count later.
    if (state && !state->dead) Activate();
}

void PSCheckpoint::Activate() {
    _visited = true;
    GameManager::PlayerReachedCheckpoint(Id, Object(), PickupManager::CoinsCollected);
    if (_pole) _pole->Activate();
}

void PSCheckpoint::Reset() {
    // Cleared whether or not the pole goes down, so a pole that stays up can still report again.
    _visited = false;
    if (GameManager::_resetTimer && _pole) _pole->Deactivate();
}

void PSCheckpointPole::ListKeys(RecordKeys& keys) { keys("group", group); }
