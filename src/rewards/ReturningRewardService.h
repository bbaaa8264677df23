#pragma once

#include "core/SingletonInstance.h"

// A gift for those who come back after a while.
class ReturningRewardService : public SingletonInstance<ReturningRewardService> {
public:
    void Check() {}
};
