/*
 * Initialises the registered modules in the order of their registration, spread over frames, and
 * passes the engine's ticks on to them. Init only raises a flag; LogicFrame then starts a module,
 * waits until it says it is ready, and starts the next. While that goes on moduleNode is the
 * current index, otherwise -1, and _inited holds the late, fixed, drawing and pause calls back
 * until the last module is ready.
 */
#include "app/ModuleManager.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Log.h"

namespace FrameWork {

static std::string NameOf(const IModule& module) {
    // The demangler allocates the name with malloc, so it is copied and then freed here. On
    // failure it gives null, which becomes an empty name, and free accepts null.
    char* name = abi::__cxa_demangle(typeid(module).name(), nullptr, nullptr, nullptr);
    std::string text = name ? name : "";
    std::free(name);
    return text;
}

void ModuleManager::Register(IModule& module) {
    auto& modules = Instance().moduleList;
    if (std::ranges::find(modules, &module) == modules.end()) modules.push_back(&module);
}

void ModuleManager::InitCurrent() {
    IModule& module = *moduleList[static_cast<std::size_t>(moduleNode)];
    if (!module.Init()) Log::Error("the module " + NameOf(module) + " can't begin");
}

void ModuleManager::LogicFrame() {
    auto count = static_cast<int>(moduleList.size());
    // At most one module is started per call, and its readiness is first asked in the next one.
    // Three modules that are ready at once need four calls: three to start them and a fourth to
    // set _inited.
    if (!_inited && startInit && count > 0) {
        if (moduleNode < 0) {
            moduleNode = 0;
            InitCurrent();
        } else if (IModule& module = *moduleList[static_cast<std::size_t>(moduleNode)]; module.IsInited()) {
            Log::Info("the module " + NameOf(module) + " is ready");
            if (++moduleNode < count) {
                InitCurrent();
            } else {
                moduleNode = -1;
                startInit = false;
                _inited = true;
            }
        }
    }
    for (IModule* module : moduleList) module->LogicFrame();
}

void ModuleManager::FrameTick() {
    for (IModule* module : moduleList)
        if (module->IsInited()) module->FrameTick();
}

void ModuleManager::LateFrameTick() {
    if (!_inited) return;
    for (IModule* module : moduleList) module->LateFrameTick();
}

void ModuleManager::FixedStepTick() {
    if (!_inited) return;
    for (IModule* module : moduleList) module->FixedStepTick();
}

void ModuleManager::DebugDraw() {
    if (!_inited) return;
    for (IModule* module : moduleList) module->DebugDraw();
}

void ModuleManager::PauseChanged(bool pause) {
    if (!_inited) return;
    for (IModule* module : moduleList) module->PauseChanged(pause);
}

void ModuleManager::Finish() {
    // During the start only the modules up to the current one have been begun, so with moduleNode
    // at 2 the calls go to 2, 1 and 0 and leave the later ones out. At -1 the whole list is taken.
    int last = moduleNode >= 0 ? moduleNode : static_cast<int>(moduleList.size()) - 1;
    moduleNode = -1;
    for (int i = last; i >= 0; --i) moduleList[static_cast<std::size_t>(i)]->Finish();
}

}  // namespace FrameWork
