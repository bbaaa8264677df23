/*
 * Leads out of a race: it decides whether an advertisement gets a warning, pays the coins once and
 * clears the level away. The advertisement count lives in SDKManager and the paid flag in
 * GameManager, so both outlast a screen.
 */
#include "screens/LeavingGate.h"

#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "data/DataManager.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "rewards/AdService.h"
#include "screens/CoinDisplays.h"
#include "ui/UIManager.h"

bool LeavingGate::IsAdDue() {
    return SDKManager::Instance().InterAdCount >= 2 && SDKManager::Instance().IsInterstitialVideoReady();
}

void LeavingGate::Pass(Component& host, InterAdSource source, Action<> leave, bool ridesOn) {
    // Counted before the test: a count of 1 becomes 2 and is due if a video is ready. If none is,
    // the count stays and the next pass tries again.
    ++SDKManager::Instance().InterAdCount;
    if (!IsAdDue()) return AdService::Instance().LevelFinishedAd(std::move(leave), source);
    // These two sources count as riding on even if the caller didn't say so.
    ridesOn = ridesOn || source == InterAdSource::RestartLevel ||
              source == InterAdSource::SuccessAndTapCollectNextLevel;
    UIManager::ToggleScreen(GameScreenType::PopupAdTips, true);
    Action<> show(&host, [source, leave, ridesOn] {
        if (ridesOn) SDKManager::Instance().isShowInterAd = true;
        UIManager::ToggleScreen(GameScreenType::PopupAdTips, false);
        AdService::Instance().LevelFinishedAd(leave, source);
    });
    host.CallLater(show, 1);
}

void LeavingGate::CreditCoins() {
    // Has to be read before the flag is set, as UnpaidCoins gives 0 from then on. With 30 coins
    // picked up and a bonus of 5, a balance of 100 becomes 135.
    int coins = UnpaidCoins();
    if (std::exchange(GameManager::IsPaid, true)) return;
    DataManager::SetCoins(DataManager::Coins() + coins);
    if (coins >= 1) TAManager::Instance().CoinEvents.TrackCoinEarnEvents(TACoinEvents::Single_level, coins);
    ThinkingAnalyticsManager::Instance().itemEvents.TrackSourceItem(TAItemEvents::Coins,
                                                                    TAItemEvents::Single_mode, coins);
    DataManager::Flush();
}

int LeavingGate::UnpaidCoins() {
    if (GameManager::IsPaid) return 0;
    return PickupManager::GetRewardForDoubleRewards() + CoinTypeBehaviour::GetCharacterBonus();
}

void LeavingGate::EndRace(GameScreenType screen, bool givesUp) {
    if (givesUp) ThinkingAnalyticsManager::Instance().levelEvents.TrackStage(true);
    EndRace([screen] { UIManager::SwitchScreen(screen); });
}

void LeavingGate::EndRace(const std::function<void()>& leave) {
    // The level is killed before the way out is taken, and cleaned up only after leave has
    // returned.
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    leave();
    LevelManager::CleanUp();
}
