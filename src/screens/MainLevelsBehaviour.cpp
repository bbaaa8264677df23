#include "screens/MainLevelsBehaviour.h"

#include "core/Utils.h"
#include "app/debug/DebugBehaviour.h"
#include "engine/scene/Fields.h"

static const Registered<MainLevelsBehaviour> registered("MainLevelsBehaviour");

Ref<MainLevelsBehaviour> MainLevelsBehaviour::Default;

void MainLevelsBehaviour::Describe(Fields& fields) { fields("_touchBlocker", _touchBlocker); }

void MainLevelsBehaviour::OnEnable() {
    if (DebugBehaviour::instance && !DebugBehaviour::StuffBeingDebugged) DebugBehaviour::instance->OnClick();
}

void MainLevelsBehaviour::OnDisable() { DebugBehaviour::Minimize(); }

void MainLevelsBehaviour::UpdateViews(const Data&) { Utils::Active(_touchBlocker, false); }
