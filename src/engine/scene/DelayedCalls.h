#pragma once

#include "engine/base/Action.h"

// Calls that happen later, in scaled time. They belong to an owner and end with it.
class DelayedCalls {
public:
    static void Add(const Linkable& owner, Action<> action, double seconds, double repeat = 0);
    static void Cancel(const Linkable& owner, const Action<>& action);
    static void CancelAll(const Linkable& owner);
    static void Step();
};
