/*
 * Lends a bike for one race by moving shared pointers: Ask notes the wanted bike and the selected
 * one, BeginRace turns the request into a loan, and End takes back both and restores the
 * selection. A change to one of the listed screens also ends it.
 */
#include "garage/BikeLoan.h"

#include "data/BikeData.h"
#include "ui/UIManager.h"

static void OnScreenChange(GameScreenType next) {
    switch (next) {
        case GameScreenType::Garage:
        case GameScreenType::Levels:
        case GameScreenType::LevelSelect:
        case GameScreenType::ChapterSelect:
        case GameScreenType::ChapterUnlocked:
        case GameScreenType::RankReward: return BikeLoan::End();
        default: return;
    }
}

void BikeLoan::Ask(std::shared_ptr<BikeRecord> bike) {
    // A static local runs its initializer once, so repeated calls add a single listener.
    static const bool listens = (UIManager::Leaving.Add(Action<GameScreenType>::Free(OnScreenChange)), true);
    (void)listens;
    // Must come before the selection is read: an earlier loan would otherwise be noted as the
    // player's own bike.
    End();
    _former = BikeLineupManager::data().GetSelected();
    _asked = std::move(bike);
}

void BikeLoan::BeginRace() {
    if (!_asked) return End();
    _asked->UseJustOnce();
    _lent = std::exchange(_asked, nullptr);
}

void BikeLoan::End() {
    auto lent = std::exchange(_lent, nullptr);
    if (lent && lent->IsJustOnce()) lent->used = BikeUsage::NONE;
    // A lent bike that is no longer locked stays selected; a request that never reached a race
    // doesn't.
    bool isLocked = (lent && lent->IsLockedSimple()) || _asked;
    _asked = nullptr;
    if (auto former = std::exchange(_former, nullptr); former && isLocked)
        BikeLineupManager::data().SetSelectedByBike(former);
}

std::shared_ptr<BikeRecord> BikeLoan::PlayersChoice() {
    return _former ? _former : BikeLineupManager::data().GetSelected();
}
