/*
 * Switches edit mode off when the component is created, both in its own field and in LevelManager.
 */
#include "level/InEditModeBehaviour.h"

#include "engine/scene/Fields.h"
#include "level/LevelManager.h"

template struct Registered<InEditModeBehaviour>;

void InEditModeBehaviour::Describe(Fields& fields) { fields("isMakingLevel", isMakingLevel); }

void InEditModeBehaviour::OnCreate() {
    isMakingLevel = false;
    LevelManager::SetEditMode(false);
}
