#pragma once

#include "core/AsyncProcessor.h"

// What all parts of the game may know of its start.
class StartupState {
public:
    static inline Ref<AsyncProcessor> MB;    // hosts what outlives its screen
    static inline bool Initialized = false;  // the services are up: the game may save
};
