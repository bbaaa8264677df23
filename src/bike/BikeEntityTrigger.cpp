/*
 * Turns trigger contacts into race events by the tag of what was touched. The player's sensor
 * reports finish, death, spike and stunt zones to GameManager and the player's state, while a
 * ghost's reports the finish alone. The magnet and freeze sensors are objects of their own that
 * follow the player every frame. The name and tag last touched are kept until an exit, a Reset, or
 * the sensor's collider being switched off.
 */
#include "bike/BikeEntityTrigger.h"

#include "bike/BikeControl.h"
#include "bike/BikeDeathTrigger.h"
#include "bike/BikeStateData.h"
#include "engine/physics/Collider.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

template struct Registered<BikeEntityTrigger>;
template struct Registered<AIBikeEntityTrigger>;
template struct Registered<BikeMagnetTrigger>;
template struct Registered<BikeFreezeTrigger>;

static bool IsSwitchedOff(const Component& trigger) {
    Ref<Collider> own = trigger.Get<Collider>();
    // A sensor without a collider doesn't count as switched off.
    return own && !own->Enabled();
}

// --- The player's bike ---

void BikeEntityTrigger::OnTriggerEnter(Collider& other) {
    collName = other.Object().Name();
    collTag = other.Object().Tag();
    Ref<BikeStateData> state = GameManager::playerState;
    if (collTag == "PreFinishZone") {
        GameManager::PlayerEnteredPreFinishZone();
    } else if (collTag == "Finish") {
        ReachFinish();
    } else if (collTag == "DeathZone") {
        FallToDeath();
    } else if (collTag == "SpikeZone") {
        // SetDeath applies its own shield rules after this check, so the sound also plays when a
        // shield takes the hit.
        if (!state || state->invincible || !GameManager::playerControl->DeathTrigger) return;
        GameManager::playerControl->DeathTrigger->SetDeath();
        AudioController::PlaySound("Spikes", 0);
    } else if (collTag == "StuntZone" && state) {
        state->stunt = true;
    }
}

void BikeEntityTrigger::ReachFinish() const {
    // A rider who is already dead can't finish by sliding over the line.
    if (!GameManager::playerState || GameManager::playerState->dead) return;
    GameManager::PlayerJustFinished();
    AudioController::TuneDownThemeSound();
    // The call toggles, so it is made only while the popup is open; otherwise it would bring it
    // up.
    if (UIManager::IsScreenActive(GameScreenType::PopupSliderContainer))
        UIManager::ToggleScreen(GameScreenType::PopupSliderContainer);
}

void BikeEntityTrigger::FallToDeath() const {
    Ref<BikeStateData> state = GameManager::playerState;
    if (!GameManager::initialized || !state) return;
    // Invincibility doesn't help against a fall, so it ends before the bike goes back. After the
    // finish the bike isn't sent back any more.
    state->invincible = false;
    if (!state->finished) GameManager::GoBack();
}

void BikeEntityTrigger::OnTriggerExit(Collider& other) {
    collName.clear();
    collTag.clear();
    if (other.Object().HasTag("StuntZone") && GameManager::playerState)
        GameManager::playerState->stunt = false;
}

void BikeEntityTrigger::OnFrame() {
    // Clears the names without waiting for an exit once the collider is off; the name is tested
    // first, so an idle sensor skips the lookup.
    if (!collName.empty() && IsSwitchedOff(*this)) Reset();
}

void BikeEntityTrigger::Reset() {
    collName.clear();
    collTag.clear();
}

// --- A ghost ---

void AIBikeEntityTrigger::OnTriggerEnter(Collider& other) {
    collName = other.Object().Name();
    collTag = other.Object().Tag();
    if (collTag == "Finish") GameManager::AIJustFinished();
}

void AIBikeEntityTrigger::OnTriggerExit(Collider&) { Reset(); }

void AIBikeEntityTrigger::OnFrame() {
    if (!collName.empty() && IsSwitchedOff(*this)) Reset();
}

void AIBikeEntityTrigger::Reset() {
    collName.clear();
    collTag.clear();
}

// --- Around the bike ---

void BikeMagnetTrigger::OnStart() {
    Ref<CircleCollider> own = Get<CircleCollider>();
    if (!own) return;
    // Remembered before anything widens the magnet, so that Reset has a size to return to.
    defaultRadius = own->Radius;
    // The magnet surrounds the bike, so it is told to ignore the colliders of the bike's own
    // sensor.
    if (GameManager::entityTrigger)
        for (const Ref<Collider>& other : GameManager::entityTrigger->GetAll<Collider>()) own->Ignore(*other);
}

void BikeMagnetTrigger::OnTriggerEnter(Collider& other) {
    if (other.Object().HasTag("Pickup")) PickupManager::PickUp(other.Object());
}

void BikeMagnetTrigger::OnFrame() {
    if (GameManager::player)
        Object().SetPose(GameManager::player->Position(), GameManager::player->Rotation());
}

void BikeMagnetTrigger::Reset() {
    Ref<CircleCollider> own = Get<CircleCollider>();
    // A radius of 0 means that OnStart hasn't stored one yet; the collider then keeps its size.
    if (!own || defaultRadius == 0) return;
    own->Radius = defaultRadius;
    own->Rebuild();
}

void BikeFreezeTrigger::OnFrame() {
    if (GameManager::player) Object().SetPosition(GameManager::player->Position());
}
