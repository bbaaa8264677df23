#pragma once

#include <vector>

#include "core/IModule.h"

namespace FrameWork {

// Brings the start-up's modules up one after another, over frames, and passes the frames on to them.
class ModuleManager : public SingletonInstance<ModuleManager> {
public:
    static void Register(IModule& module);  // once, however often it is asked for
    void Init() { startInit = true; }
    bool inited() const { return _inited; }

    void LogicFrame();  // one step of the initialisation, then all modules
    void FrameTick();   // those that are ready
    void LateFrameTick();
    void FixedStepTick();
    void DebugDraw();
    void PauseChanged(bool pause);
    void Finish();  // the last one first

private:
    void InitCurrent();

    std::vector<IModule*> moduleList;
    bool startInit = false;
    bool _inited = false;
    int moduleNode = -1;  // the module that is being initialised
};

}  // namespace FrameWork
