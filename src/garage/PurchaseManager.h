#pragma once

#include "engine/scene/Component.h"

// Takes coins for things; whoever hasn't enough is led to the shop.
class PurchaseManager : public Component {
public:
    static bool CanPay(int amount);  // opens the shop if not
    static bool CoinPurchase(int amount);
};
