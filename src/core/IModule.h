#pragma once

#include "core/SingletonInstance.h"

namespace FrameWork {

// A part of the game that has to be brought up at the start. The module manager initialises one after
// another: as long as one doesn't say that it `IsInited`, all later ones wait.
class IModule {
public:
    virtual ~IModule() = default;

    virtual bool Init() { return false; }  // did the start succeed?
    virtual void Finish() {}
    virtual bool IsInited() const { return false; }

    virtual void LogicFrame() {}  // from the beginning of the start-up on
    virtual void FrameTick() {}   // once it is initialised
    virtual void LateFrameTick() {}
    virtual void FixedStepTick() {}
    virtual void DebugDraw() {}
    virtual void PauseChanged(bool /*paused*/) {}
};

template <class T>
class SubModule : public SingletonInstance<T>, public IModule {};

}  // namespace FrameWork
