/*
 * Decides whether the popup for a name or the one for a rating is due and opens it through
 * UIManager; only the name check tells its caller whether it did.
 */
#include "ui/UiManagerExtension.h"

#include "data/LevelData.h"
#include "data/OnlineProfile.h"
#include "data/PlayerState.h"
#include "ui/UIManager.h"

bool UiManagerExtension::ShowingNameChange() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (OnlineProfile::HasChangedName() || OnlineProfile::LastAskedForName == OnlineProfile::PlayerName() ||
        !level || level->Name != LevelLineupManager::data().NameChangeLevel())
        return false;
    UIManager::ToggleScreen(GameScreenType::PopupNameInput, false);
    return true;
}

void UiManagerExtension::ShowingRateUs(bool outcome) {
    if (!outcome || PlayerState::HasRatedUs) return;
    bool isMultiplayer = LevelLineupManager::data().IsSelectedMultiplayer();
    int& offeredAt = isMultiplayer ? PlayerState::RateUsShowedAtMP : PlayerState::RateUsShowedAtSP;
    int count = isMultiplayer ? OnlineProfile::NumWins : LevelLineupManager::data().CompletedLevelCount();
    // Each mode keeps the count of its last offer: after one at 15, a count of 29 gives 14 and is
    // too early, 30 asks again.
    if (count - offeredAt < _rateUsAfterRaceCount) return;
    offeredAt = count;
    UIManager::ToggleScreen(GameScreenType::PopupRateUs, true);
}
