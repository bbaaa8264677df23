// What players get for watching a video. What isn't paid here is up to whoever has shown it.

#include "ads/ADManager.h"
#include "ads/DirectAds.h"
#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/RaceState.h"
#include "engine/storage/Preferences.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/Prizes.h"
#include "rewards/wheel/SpinManager.h"

// Pays by the source of the video. Sources that fall to the default, such as BikeAd and
// BikeAdTest, pay nothing here: AdService does their work in the callback it passes along.
void ADManager::GrantReward() const {
    auto give = [this](UIAnimationType kind) { Prizes::Give(kind, _incentiveAmount, true); };
    switch (_incentiveType) {
        case RewardAdSource::Coin:
        case RewardAdSource::LevelResultDoubleCoins:
            GrantCoins(_incentiveAmount, _incentiveSource, _position);
            break;
        // Adds to the restarts instead of replacing them: 1 left and an amount of 2 make 3.
        case RewardAdSource::Replay: RaceState::multiPlayerRestarts += _incentiveAmount; break;
        case RewardAdSource::Spin: SpinManager::Instance().NextSpinTime = ServerTime::Now(); break;
        case RewardAdSource::Nitro: give(UIAnimationType::Nitro); break;
        case RewardAdSource::Revive: give(UIAnimationType::Revive); break;
        case RewardAdSource::Shield: give(UIAnimationType::Shield); break;
        case RewardAdSource::Parts: give(UIAnimationType::Parts); break;
        case RewardAdSource::Tickets: give(UIAnimationType::Tickets); break;
        default: break;
    }
    // Stands after the switch because the day's prize can be of several kinds and each must set
    // the flag. DailyCheckInManager::CollectNext sets it back to 0.
    if (_incentiveSource == TACoinEvents::Double_DailyReward)
        Preferences::SetInt(DailyCheckInManager::hasLookCurrentDayAd, 1);
}

// The balance changes whatever the source is. None skips both reports, and a position of exactly
// zero means that no coins fly.
void ADManager::GrantCoins(int amount, TACoinEvents::ItemSource source, vec3 position) {
    DataManager::SetCoins(DataManager::Coins() + amount);
    if (source != TACoinEvents::None) {
        TAManager::Instance().CoinEvents.TrackCoinEarnEvents(source, amount);
        ThinkingAnalyticsManager::Instance().itemEvents.TrackSourceItem(TAItemEvents::Coins, TAItemEvents::Ad,
                                                                        amount);
    }
    if (position != vec3(0)) UIAnimationCallback::OnAnimation(vec2(position), UIAnimationType::Coins, 0);
}

// Pays three kinds only and, unlike GrantReward, doesn't mark the daily video as watched.
void Rewarded::Grant() const {
    switch (_incentiveType) {
        case IncentiveType::Coin: return ADManager::GrantCoins(_incentiveAmount, _incentiveSource, _position);
        case IncentiveType::Spin: SpinManager::Instance().NextSpinTime = ServerTime::Now(); return;
        case IncentiveType::Replay: RaceState::multiPlayerRestarts += _incentiveAmount; return;
        default: return;
    }
}
