#include "rewards/DailyCheckInManager.h"

#include "app/ServerTime.h"

void DailyCheckInManager::ListKeys(RecordKeys& keys) {
    keys("RewardDay", RewardDay);
    keys.Date("LastCollect", LastCollect, {}, ServerTime::LocalNow());
    keys.Date("NextCollect", NextCollect, {}, ServerTime::LocalNow());
}
