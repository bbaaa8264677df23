/*
 * Keeps the player's stock of three boosts and switches them on and off for the bike.
 * ActivateBoost takes one from the stock, notes its use and passes the state on to
 * RaceState::playerControl; the deactivating methods take that state back. Tutorial levels let a
 * boost be used without it being counted or taken away. InitBoosts has to fill the table before
 * the other methods look up a boost.
 */
#include "race/BoostManager.h"

#include <algorithm>

#include "bike/BikeControl.h"
#include "data/AchievementData.h"
#include "data/BoostLevelTracker.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/PlayerState.h"
#include "data/RaceState.h"

void BoostManager::InitBoosts() {
    auto make = [](float charge, int chapter) {
        return Boost{.Count = 3, .Amount = charge, .DefaultValue = charge, .UnlocksAfter = chapter};
    };
    // Replaces the whole table, so calling it again would lose counts, purchases and first uses.
    _boosts = {{static_cast<int>(BoostType::Nitro), make(1, 3)},
               {static_cast<int>(BoostType::Revive), make(1, 1)},
               {static_cast<int>(BoostType::Invincibility), make(2, 2)}};
}

bool BoostManager::IsTutorial() {
    // Races against others are never tutorials, whatever the chapter.
    if (LevelLineupManager::data().IsSelectedAgainstOthers()) return false;
    switch (LevelState::CurrentChapter) {
        // Holds until the tutorial has been seen twice: a count of 1 still gives true, 2 gives
        // false.
        case 2: return PlayerState::ReviveTutorialSeen < 2;
        case 3: return PlayerState::ShieldTutorialSeen < 2;
        case 4: return PlayerState::NitroTutorialSeen < 2;
        default: return false;
    }
}

void BoostManager::ActivateBoost(BoostType type) {
    bool isTutorial = IsTutorial();
    Boost& boost = GetBoost(type);
    // A tutorial takes nothing from the stock, yet it too needs at least one there.
    if (boost.Count < 1) return;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string levelId = level ? level->ButtonID() : "";
    if (!isTutorial) {
        AchievementData::Instance().Increment(AchievementType::BoostersUsed, 1);
        // Must compare the level before _currentLevelId is overwritten below, or each use would
        // seem to be in the same level.
        CountFirstUse(boost, _currentLevelId == levelId);
    }
    _currentLevelId = levelId;
    if (!isTutorial) {
        BoostLevelTracker::Instance().AddUsedBoost(static_cast<int>(type));
        Used(type);
        --boost.Count;
    }
    boost.Activated = true;
    boost.UsedInLevel = true;
    boost.Amount = boost.DefaultValue;
    SetBikeFlag(type, true);
    // The flag alone doesn't fill the bike's tank; it keeps an amount of its own.
    if (type == BoostType::Nitro && RaceState::playerControl)
        RaceState::playerControl->NitroAmount = boost.Amount;
}

void BoostManager::CountFirstUse(Boost& boost, bool sameLevel) {
    // Goes from 0 to 1 at the first use and stays there for more uses in the same unfinished
    // level. A use in level A, another in A and one in B give 1, 1 and 2. After 2 nothing changes
    // any more.
    if (boost.FirstUse == 0) {
        boost.FirstUse = 1;
        _firstUseItem = true;
    } else if (boost.FirstUse == 1 && (!sameLevel || _finishedLevel)) {
        boost.FirstUse = 2;
        _firstUseItem = false;
    }
}

void BoostManager::SetBikeFlag(BoostType type, bool active) {
    BikeControl* bike = RaceState::playerControl.Get();
    // Without a bike only the flag is skipped; the boost's own record has been changed by the
    // caller.
    if (!bike) return;
    if (type == BoostType::Invincibility) bike->InvincibilityActive = active;
    if (type == BoostType::Revive) bike->ReviveActive = active;
    if (type == BoostType::Nitro) bike->NitroActive = active;
}

void BoostManager::DeactivateBoosts() {
    for (auto& [type, boost] : _boosts) {
        // Cleared here and not in DeactivateBoost, so a single boost switched off during a level
        // still counts as used in it.
        boost.UsedInLevel = false;
        DeactivateBoost(static_cast<BoostType>(type));
    }
}

void BoostManager::DeactivateBoost(BoostType type) {
    GetBoost(type).Activated = false;
    SetBikeFlag(type, false);
}

void BoostManager::AddBoost(BoostType type, int count, bool unlock) {
    // Adding none does nothing at all, so even with unlock set the boost isn't marked as bought.
    if (count == 0) return;
    GetBoost(type).Count += count;
    if (unlock) GetBoost(type).Bought = true;
}

void BoostManager::ResetBoost(BoostType type) { GetBoost(type).Amount = GetBoost(type).DefaultValue; }

void BoostManager::ResetAllBoosts() {
    // Refills the charge of each boost, not the number owned.
    for (auto& [type, boost] : _boosts) boost.Amount = boost.DefaultValue;
    DeactivateBoosts();
    _finishedLevel = false;
}

bool BoostManager::CheckIfBoostUnlocked(BoostType type) {
    // The comparison is strict: Revive, with UnlocksAfter 1, opens when LastUnlockedChapter
    // reaches 2. A bought boost skips this.
    return GetBoost(type).Bought || GetBoost(type).UnlocksAfter < PlayerState::LastUnlockedChapter;
}

void BoostManager::ListKeys(RecordKeys& keys) {
    Boost& nitro = GetBoost(BoostType::Nitro);
    Boost& revive = GetBoost(BoostType::Revive);
    Boost& invincibility = GetBoost(BoostType::Invincibility);
    // Counts are held between 0 and MostOwned. Charge, activation and use in the level aren't
    // listed, as they belong to a single run.
    keys.Within("nitro", nitro.Count, 0, RecordKeys::MostOwned);
    keys.Within("revive", revive.Count, 0, RecordKeys::MostOwned);
    keys.Within("invincibility", invincibility.Count, 0, RecordKeys::MostOwned);
    keys("revBought", revive.Bought);
    keys("invBought", invincibility.Bought);
    keys("nitBought", nitro.Bought);
    keys("revFirstUse", revive.FirstUse);
    keys("invFirstUse", invincibility.FirstUse);
    keys("nitFirstUse", nitro.FirstUse);
}
