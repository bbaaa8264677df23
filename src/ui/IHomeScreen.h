#pragma once

#include <memory>

#include "engine/base/Action.h"

class GiftBoxUsageRecord;
enum class RewardType;

// The home screen, as the other screens know it.
class IHomeScreen {
public:
    virtual ~IHomeScreen() = default;
    virtual void Reinit() = 0;
    virtual void ShowClaimPopup(RewardType type, int count, std::shared_ptr<GiftBoxUsageRecord> usageRecord,
                                Action<> onClaimed) = 0;
};
