#pragma once

#include <memory>

#include "core/SingletonInstance.h"
#include "core/repositories/CrudCompositeRepository.h"

class Fields;

struct ReturningRewardData : qvt::core::IHaveID {
    double MinAwayHours = 0;  // longer than that
    int Coins = 0;

    int RewardCount() const { return Coins > 0 ? 1 : 0; }
    void Describe(Fields& fields);
};

// A gift for those who come back after a while.
class ReturningRewardService : public SingletonInstance<ReturningRewardService> {
public:
    using Rewards = qvt::core::repositories::CrudCompositeRepository<ReturningRewardData>;

    const Rewards& AllRewards();
    std::shared_ptr<ReturningRewardData> GetReward();  // none if the player was here lately
    void Check();                                      // shows it

private:
    void LoadRewards();

    std::shared_ptr<Rewards> _rewards = std::make_shared<Rewards>();
};
