/*
 * Works out when each reminder is due and hands the delay, in seconds, to Remind with the key of
 * its text. Each kind stays silent when there is nothing to wait for.
 */
#include "rewards/RewardReminders.h"

#include <algorithm>

#include "core/ServerTime.h"
#include "engine/base/Log.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/EventManager.h"
#include "rewards/SubscriptionService.h"

void NotificationDailyCheckIn::CreateNotifications() {
    const DailyCheckInManager& checkIn = DailyCheckInManager::Instance();
    // No reminder for a prize that can be had already.
    if (checkIn.CanCollectNext()) return;
    Log::Info("the player will be reminded of the next daily prize");
    TimeSpan delay{checkIn.TimeTillNextCollect().Ticks + TimeSpan::Hours(17.5).Ticks};
    Remind(delay.TotalSeconds(), "DailyCheckInAvailable");
}

void NotificationSubscription::CreateNotifications() {
    const SubscriptionService& prizes = SubscriptionService::Instance();
    if (prizes.CanReceiveDailyReward() || prizes.CanReceiveWeeklyReward()) return;
    // The earlier prize decides: with 5 hours to the daily and 50 to the weekly one, the reminder
    // comes in 23 hours.
    TimeSpan next = std::min(prizes.TimeTillNextDailyReward(), prizes.TimeTillNextWeeklyReward());
    TimeSpan delay{next.Ticks + TimeSpan::Hours(18).Ticks};
    Remind(delay.TotalSeconds(), "SubscriptionAvailable");
}

void NotificationEvent::CreateNotifications() {
    const std::optional<EventData>& event = EventManager::Instance().GetEvent();
    using Type = EventData::EventType;
    if (!event || (event->Type != Type::Attack && event->Type != Type::Raid)) return;
    double minutesLeft = (event->ValidUntilTime() - ServerTime::Now()).TotalSeconds() / 60;
    // With 1000 minutes left it comes in 280; at 720 or fewer the moment has passed.
    if (minutesLeft <= _minutesBeforeExpiring) return;
    Remind((minutesLeft - _minutesBeforeExpiring) * 60, "SpecialEventWillExpireSoon");
}
