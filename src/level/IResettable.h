#pragma once

// A thing on the track that every restart puts back.
class IResettable {
public:
    virtual ~IResettable() = default;
    virtual void Reset() = 0;
};
