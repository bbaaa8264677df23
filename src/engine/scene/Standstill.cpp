/*
 * Keeps a list of what goes on during a standstill, and finds out whether a thing or an object
 * above it is listed. Begin and End leave the list alone, so what was spared once stays spared the
 * next time.
 */
#include "engine/scene/Standstill.h"

#include <algorithm>
#include <vector>

#include "engine/scene/SceneObject.h"

static std::vector<Ref<const Linkable>> spared;

static void Add(const Linkable& thing) {
    std::erase_if(spared, [&](const auto& other) { return !other || other == &thing; });
    spared.emplace_back(thing);
}

void Standstill::Spare(const Component& component) { Add(component); }
void Standstill::Spare(const SceneObject& object) { Add(object); }

bool Standstill::IsSpared(const Linkable& thing) {
    auto isListed = [](const Linkable* one) { return std::ranges::find(spared, one) != spared.end(); };
    if (isListed(&thing)) return true;
    const auto* component = dynamic_cast<const Component*>(&thing);
    // A component counts as spared through its object or an ancestor of that; without an object,
    // only its own entry helps.
    const SceneObject* object =
        component && component->HasObject() ? &component->Object() : dynamic_cast<const SceneObject*>(&thing);
    for (; object; object = object->Parent())
        if (isListed(object)) return true;
    return false;
}
