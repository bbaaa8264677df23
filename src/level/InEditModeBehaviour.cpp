#include "level/InEditModeBehaviour.h"

#include "engine/scene/Fields.h"
#include "level/LevelManager.h"

static const Registered<InEditModeBehaviour> registered("InEditModeBehaviour");

void InEditModeBehaviour::Describe(Fields& fields) { fields("isMakingLevel", isMakingLevel); }

void InEditModeBehaviour::OnCreate() {
    isMakingLevel = false;
    LevelManager::SetEditMode(false);
}
