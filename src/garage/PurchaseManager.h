#pragma once

// Takes coins for things; whoever hasn't enough is led to the shop.
class PurchaseManager {
public:
    static bool CoinPurchase(int amount);
};
