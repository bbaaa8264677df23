/*
 * Turns prizes into goods, reports and banners, as separate steps. Give changes what the player
 * owns, Report only sends analytics and Show only plays the animations, so a caller has to make
 * each call it wants. GivePart is the exception: it adds a part and reports it in one go.
 */
#include "rewards/Prizes.h"

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/AsyncProcessor.h"
#include "core/StartupState.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "race/BoostManager.h"
#include "ui/UIManager.h"

// The position in the table is the reward number, so its order is fixed by the data: 3 gives
// Nitro, while -1 or 6 gives an empty result.
std::optional<UIAnimationType> Prizes::KindOf(int rewardType) {
    static constexpr UIAnimationType kinds[] = {UIAnimationType::Coins,  UIAnimationType::Revive,
                                                UIAnimationType::Shield, UIAnimationType::Nitro,
                                                UIAnimationType::Parts,  UIAnimationType::Tickets};
    if (rewardType < 0 || rewardType >= static_cast<int>(std::size(kinds))) return {};
    return kinds[rewardType];
}

// The unlock flag matters only for the three boosters; coins, tickets and parts ignore it.
void Prizes::Give(UIAnimationType kind, int amount, bool unlocksBooster) {
    using Boost = BoostManager::BoostType;
    switch (kind) {
        case UIAnimationType::Coins: DataManager::SetCoins(DataManager::Coins() + amount); break;
        case UIAnimationType::Nitro: BoostManager::AddBoost(Boost::Nitro, amount, unlocksBooster); break;
        case UIAnimationType::Revive: BoostManager::AddBoost(Boost::Revive, amount, unlocksBooster); break;
        case UIAnimationType::Shield:
            BoostManager::AddBoost(Boost::Invincibility, amount, unlocksBooster);
            break;
        case UIAnimationType::Tickets: DataManager::TicketsOwned += amount; break;
        case UIAnimationType::FreeTickets: DataManager::FreeTicketsOwned += amount; break;
        case UIAnimationType::Parts:
            BikePartManager::data().AddPart(static_cast<int>(BikeUpgradeType::TOP_SPEED), 0, amount);
            break;
    }
    // Requested once here for every kind, so a new case needs no saving of its own.
    DataManager::FlushSoon();
}

void Prizes::GivePart(int upgradeType, int bikeId, int count, TAItemEvents::ItemSource source) {
    BikePartManager::data().AddPart(upgradeType, bikeId, count);
    DataManager::FlushSoon();
    // The trackers take the bike before the upgrade type, the reverse of AddPart. All are plain
    // ints, so the compiler won't notice a swap.
    TAManager::Instance().ItemEvents.TrackItemEarnEvent(bikeId, upgradeType, count, source);
    ThinkingAnalyticsManager::Instance().itemEvents.TrackBikeItem(bikeId, upgradeType, count, source);
}

void Prizes::Report(UIAnimationType kind, int amount, const PrizeSource& source) {
    TAItemEvents& items = ThinkingAnalyticsManager::Instance().itemEvents;
    auto report = [&](TAItemEvents::ItemName name) { items.TrackSourceItem(name, source.Items, amount); };
    switch (kind) {
        case UIAnimationType::Coins:
            // Only coins are skipped when there are none.
            if (amount <= 0) return;
            TAManager::Instance().CoinEvents.TrackCoinEarnEvents(source.Coins, amount);
            return report(TAItemEvents::Coins);
        case UIAnimationType::Nitro: return report(TAItemEvents::Nitro);
        case UIAnimationType::Revive: return report(TAItemEvents::Revival);
        case UIAnimationType::Shield: return report(TAItemEvents::Invincibility);
        // Both kinds of ticket are reported under one name, so these reports can't tell them
        // apart.
        case UIAnimationType::Tickets:
        case UIAnimationType::FreeTickets: return report(TAItemEvents::Tickets);
        case UIAnimationType::Parts:
            TAManager::Instance().ItemEvents.TrackItemEarnEvent(0, 0, amount, source.Items);
            return items.TrackBikeItem(0, 0, amount, source.Items);
    }
}

// All but coins share a banner, which coins would cover until they have left.
static Routine ShowInTurn(vec2 position, std::vector<Prize> prizes, float delay) {
    // Remembered before the delay, so leaving the screen while waiting also ends the row.
    std::string screen = UIManager::CurrentScreen();
    if (delay > 0) co_await RealSeconds(delay);
    // With a delay of 0.5, three prizes start at about 0.5, 1.7 and 2.9 seconds.
    for (const Prize& prize : prizes) {
        if (UIManager::CurrentScreen() != screen) co_return;
        UIAnimationCallback::OnAnimation(position, prize.Kind, prize.Amount);
        co_await RealSeconds(Prizes::SecondsShown);
    }
}

void Prizes::Show(vec2 position, std::vector<Prize> prizes, float delay) {
    // The routine runs on this shared object rather than on the caller, so the row can outlast a
    // popup that has just closed. If the object isn't there, nothing is shown, but what was given
    // stays given.
    if (StartupState::MB) StartupState::MB->StartRoutine(ShowInTurn(position, std::move(prizes), delay));
}
