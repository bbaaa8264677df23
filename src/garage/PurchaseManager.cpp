/*
 * Takes the coins only if they cover the amount; otherwise opens the shop and leaves them
 * untouched.
 */
#include "garage/PurchaseManager.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

bool PurchaseManager::CoinPurchase(int amount) {
    if (DataManager::Coins() < amount) {
        UIManager::ToggleScreen(GameScreenType::PopupShop, true);
        return false;
    }
    DataManager::SetCoins(DataManager::Coins() - amount);
    return true;
}
