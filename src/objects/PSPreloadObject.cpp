/*
 * Hides a group of objects while the player's rider is far off and shows them once he is near.
 * Hiding sets _checkMe, and OnFrame measures the distance just as long as it is set. Once shown,
 * they stay until Reset or the next enabling looks again.
 */
#include "objects/PSPreloadObject.h"

#include "core/Utils.h"
#include "data/LevelState.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"

template struct Registered<PSPreloadObject>;

static constexpr float Near = 50;

void PSPreloadObject::Describe(Fields& fields) {
    fields("ObjToShow", ObjToShow);
    fields("ObjsToShow", ObjsToShow);
}

bool PSPreloadObject::IsRiderClose() const {
    if (LevelState::isEditMode) return true;
    if (!RaceState::player || !RaceState::playerRider) return false;
    return glm::distance(RaceState::playerRider->Position(), Object().Position()) < Near;
}

void PSPreloadObject::Active(bool show) {
    for (const Ref<SceneObject>& object : ObjsToShow) Utils::Active(object, show);
    Utils::Active(ObjToShow, show);
}

void PSPreloadObject::HideIfFar() {
    _checkMe = !IsRiderClose();
    if (_checkMe) Active(false);
}

void PSPreloadObject::OnEnable() { HideIfFar(); }

void PSPreloadObject::OnFrame() {
    if (!_checkMe || !IsRiderClose()) return;
    Active(true);
    _checkMe = false;
}

void PSPreloadObject::Reset() {
    // Shown first, because HideIfFar can't show: with the rider near it clears _checkMe, and
    // OnFrame would then leave hidden things hidden.
    Active(true);
    HideIfFar();
}
