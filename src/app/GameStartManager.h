#pragma once

#include "core/IModule.h"

// The last module of the start: brings the services up, then the game may save and play.
class GameStartManager : public FrameWork::SubModule<GameStartManager> {
public:
    bool Init() override;
    bool IsInited() const override { return true; }
    void Progress(float progress) const;
};
