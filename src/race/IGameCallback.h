#pragma once

// Who wants to know how the race goes. Told on the frame after.
class IGameCallback {
public:
    virtual ~IGameCallback() = default;
    virtual void JustFinished() = 0;
    virtual void CheckpointReached(int current, int total) = 0;
};
