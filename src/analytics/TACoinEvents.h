/*
 * Adds up coins in memory and sends nothing. Spending takes two calls in order: UpdateConsumeEvent
 * stores how the attempt went, and TrackCoinUseEvents reads that to decide whether the amount
 * counts.
 */
#pragma once

// Coins that are earned and spent, summed up for this run.
class TACoinEvents {
public:
    enum ItemSource {
        None = 0,
        Star_chest = 1,
        Level_chest = 2,
        Premium_spin = 3,
        Single_level = 4,
        Single_levelx2 = 5,
        Daily_spin = 6,
        Daily_spin_double = 7,
        Multiplayer = 8,
        Free_coin_ad = 9,
        Puchase = 10,
        Achievements = 11,
        Subscription = 12,
        Other = 13,
        Double_DailyReward = 14,
    };
    enum ConsumeType { BuyBike = 1, UpgradeBike = 2 };
    enum ActionResult { Fail = 1, Success = 2 };

    void TrackCoinEarnEvents(ItemSource /*source*/, int amount) { _sessionTotalCoinsEarned += amount; }
    void UpdateConsumeEvent(ConsumeType consumeType, ActionResult result, int bikeId, int upgradeType) {
        _consumeEvent = {consumeType, result, bikeId, upgradeType};
    }
    // Goes by the stored result and not by the type passed in. That result starts as Fail, so an
    // amount that comes before the first update isn't added.
    void TrackCoinUseEvents(ConsumeType /*type*/, int amount) {
        if (_consumeEvent.Result == Success) _sessionTotalCoinsUsed += amount;
    }

private:
    struct ConsumeEvent {
        ConsumeType Type = BuyBike;
        ActionResult Result = Fail;
        int BikeId = 0;
        int UpgradeType = 0;
    };
    ConsumeEvent _consumeEvent;
    int _sessionTotalCoinsUsed = 0;
    int _sessionTotalCoinsEarned = 0;
};
