#pragma once

// One of the publisher's services that the game brings up at its start.
class ISDK {
public:
    virtual ~ISDK() = default;
    virtual bool Init() = 0;
    virtual void Finish() = 0;
};
