#include "garage/PurchaseManager.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

template struct Registered<PurchaseManager>;

bool PurchaseManager::CanPay(int amount) {
    if (DataManager::Coins() >= amount) return true;
    UIManager::ToggleScreen(GameScreenType::PopupShop, true);
    return false;
}

bool PurchaseManager::CoinPurchase(int amount) {
    if (!CanPay(amount)) return false;
    DataManager::SetCoins(DataManager::Coins() - amount);
    return true;
}
