/*
 * Clicks the debug panel when the home screen is enabled, unless something is being debugged
 * already, and minimizes it on leaving. UpdateViews switches the touch blocker off whatever its
 * data says.
 */
#include "screens/MainLevelsBehaviour.h"

#include "app/debug/DebugBehaviour.h"
#include "core/Utils.h"
#include "engine/scene/Fields.h"

static const Registered<MainLevelsBehaviour> registered("MainLevelsBehaviour");

void MainLevelsBehaviour::Describe(Fields& fields) { fields("_touchBlocker", _touchBlocker); }

void MainLevelsBehaviour::OnEnable() {
    if (DebugBehaviour::instance && !DebugBehaviour::StuffBeingDebugged) DebugBehaviour::instance->OnClick();
}

void MainLevelsBehaviour::OnDisable() { DebugBehaviour::Minimize(); }

void MainLevelsBehaviour::UpdateViews(const Data&) { Utils::Active(_touchBlocker, false); }
