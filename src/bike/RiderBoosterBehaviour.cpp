/*
 * Switches the booster objects of riders other than the player and lines up the active children
 * over a target. CheckIfActive collects those children, and OnLateFrame places only what was
 * collected, so a child switched on elsewhere waits for the next call.
 */
#include "bike/RiderBoosterBehaviour.h"

#include "core/Utils.h"
#include "engine/scene/Fields.h"

template struct Registered<RiderBoosterBehaviour>;

void RiderBoosterBehaviour::Describe(Fields& fields) {
    fields("_revive", _revive);
    fields("_invincibility", _invincibility);
    fields("_nitro", _nitro);
    fields("_target", _target);
    fields("_offset", _offset);
}

void RiderBoosterBehaviour::CheckIfActive(bool rev, bool invin, bool nit, bool player) {
    Utils::Active(_revive, rev && !player);
    Utils::Active(_invincibility, invin && !player);
    Utils::Active(_nitro, nit && !player);
    if (player) return;
    _activeObjects.clear();
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (Object().Child(i).Active()) _activeObjects.push_back(Object().Child(i));
}

void RiderBoosterBehaviour::OnLateFrame() {
    if (!_target) return;
    auto count = static_cast<float>(_activeObjects.size());
    for (std::size_t i = 0; i < _activeObjects.size(); ++i) {
        // Shares are even and leave the ends free: two objects get 1/3 and 2/3, which puts them
        // about 0.67 to the left and right of the middle.
        float share = count == 1 ? 0.5f : static_cast<float>(i + 1) / (count + 1);
        if (_activeObjects[i])
            _activeObjects[i]->SetPosition(_target->Position() + _offset +
                                           vec3(Lerp(-2, 2, share), 0.37f, 0));
    }
}
