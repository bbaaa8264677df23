/*
 * Keeps the stock and state of three boosters in static data and mirrors their active state onto
 * the bike in the race. ActivateBoost spends one, except in a tutorial, and passes the use on to
 * achievements, analytics and BoostLevelTracker. DeactivateBoosts ends their effect, while
 * ResetAllBoosts also refills the charges and forgets that the level was finished.
 * BoostLevelTracker counts the uses by type until it is reset.
 */
#include "garage/BoostManager.h"

#include <algorithm>

#include "analytics/TAManager.h"
#include "bike/BikeControl.h"
#include "data/LevelData.h"
#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "level/LevelState.h"
#include "native/SDKManager.h"
#include "race/RaceState.h"
#include "rewards/AchievementData.h"

void BoostManager::InitBoosts() {
    auto make = [](float charge, int chapter) {
        return Boost{.Count = 3, .Amount = charge, .DefaultValue = charge, .UnlocksAfter = chapter};
    };
    // The last number is the chapter after which the booster unlocks. It must agree with
    // IsTutorial, which teaches each one a chapter later: revive 1 and 2, invincibility 2 and 3,
    // nitro 3 and 4.
    _boosts = {{static_cast<int>(BoostType::Nitro), make(1, 3)},
               {static_cast<int>(BoostType::Revive), make(1, 1)},
               {static_cast<int>(BoostType::Invincibility), make(2, 2)}};
}

// Races against others never teach. Elsewhere the chapter counts as a tutorial until its counter
// reaches 2.
bool BoostManager::IsTutorial() {
    if (LevelLineupManager::data().IsSelectedAgainstOthers()) return false;
    switch (LevelState::CurrentChapter) {
        case 2: return PlayerState::ReviveTutorialSeen < 2;
        case 3: return PlayerState::ShieldTutorialSeen < 2;
        case 4: return PlayerState::NitroTutorialSeen < 2;
        default: return false;
    }
}

void BoostManager::ActivateBoost(BoostType type) {
    bool isTutorial = IsTutorial();
    Boost& boost = GetBoost(type);
    // This holds in a tutorial too, although a use there takes nothing off the stock.
    if (boost.Count < 1) return;
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string levelId = level ? level->ButtonID() : "";
    if (!isTutorial) {
        AchievementData::Instance().Increment(AchievementType::BoostersUsed, 1);
        // Compares with the level of the previous activation, so it has to run before
        // _currentLevelId is overwritten.
        CountFirstUse(boost, _currentLevelId == levelId);
    }
    _currentLevelId = levelId;
    if (!isTutorial) {
        using Item = TAItemEvents::ItemName;
        // Indexed by the booster type, hence the empty item at 0.
        static constexpr Item items[] = {Item{}, Item::Nitro, Item::Revival, Item::Invincibility};
        BoostLevelTracker::Instance().AddUsedBoost(static_cast<int>(type));
        SDKManager::Instance().taManager.useItemEvents.TrackUseItemEvent(
            items[static_cast<int>(type)], 1, TAUseItemEvents::Single_Consume, TAUseItemEvents::NotUpgrade);
        --boost.Count;
    }
    boost.Activated = true;
    boost.UsedInLevel = true;
    // Each activation starts with a full charge, whatever was left of the last one.
    boost.Amount = boost.DefaultValue;
    SetBikeFlag(type, true);
    // Nitro is the one booster whose charge is copied to the bike; the others just set a flag.
    if (type == BoostType::Nitro && RaceState::playerControl)
        RaceState::playerControl->NitroAmount = boost.Amount;
}

// FirstUse goes from 0 to 1 on the first use, and to 2 on a later use in another level or after a
// finished one. Repeats in the same unfinished level leave it at 1, so they still count as the
// first use.
void BoostManager::CountFirstUse(Boost& boost, bool sameLevel) {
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
    // Without a bike in a race just the booster's own state changes.
    if (!bike) return;
    if (type == BoostType::Invincibility) bike->InvincibilityActive = active;
    if (type == BoostType::Revive) bike->ReviveActive = active;
    if (type == BoostType::Nitro) bike->NitroActive = active;
}

void BoostManager::DeactivateBoosts() {
    for (auto& [type, boost] : _boosts) {
        // DeactivateBoost leaves UsedInLevel alone, so a single booster that ends is still known
        // as used.
        boost.UsedInLevel = false;
        DeactivateBoost(static_cast<BoostType>(type));
    }
}

void BoostManager::DeactivateBoost(BoostType type) {
    GetBoost(type).Activated = false;
    SetBikeFlag(type, false);
}

void BoostManager::AddBoost(BoostType type, int count, bool unlock) {
    // A count of 0 leaves Bought untouched as well, even with `unlock`.
    if (count == 0) return;
    GetBoost(type).Count += count;
    if (unlock) GetBoost(type).Bought = true;
}

void BoostManager::ResetBoost(BoostType type) { GetBoost(type).Amount = GetBoost(type).DefaultValue; }

void BoostManager::ResetAllBoosts() {
    for (auto& [type, boost] : _boosts) boost.Amount = boost.DefaultValue;
    DeactivateBoosts();
    _finishedLevel = false;
}

bool BoostManager::CheckIfBoostUnlocked(BoostType type) {
    // A purchase unlocks at once. Otherwise nitro, with 3, opens when the last unlocked chapter is
    // 4.
    return GetBoost(type).Bought || GetBoost(type).UnlocksAfter < PlayerState::LastUnlockedChapter;
}

// Stock, purchase and first use are listed for each booster; the charge and the active state are
// not.
void BoostManager::ListKeys(RecordKeys& keys) {
    Boost& nitro = GetBoost(BoostType::Nitro);
    Boost& revive = GetBoost(BoostType::Revive);
    Boost& invincibility = GetBoost(BoostType::Invincibility);
    keys("nitro", nitro.Count);
    keys("revive", revive.Count);
    keys("invincibility", invincibility.Count);
    keys("revBought", revive.Bought);
    keys("invBought", invincibility.Bought);
    keys("nitBought", nitro.Bought);
    keys("revFirstUse", revive.FirstUse);
    keys("invFirstUse", invincibility.FirstUse);
    keys("nitFirstUse", nitro.FirstUse);
}

// --- For the reports ---

void BoostLevelTracker::AddUsedBoost(int type) {
    auto used = std::ranges::find(_boostsUsed, type, &std::pair<int, int>::first);
    if (used == _boostsUsed.end()) {
        _boostsUsed.emplace_back(type, 1);
    } else {
        ++used->second;
    }
    const auto& level = LevelLineupManager::data().SelectedRecord();
    std::string key = (level ? level->ButtonID() : "") + "FirstBoost";
    // True just for the first booster ever noted for this level, since the mark is kept in the
    // preferences under the level's id.
    _firstUseBoosts = Preferences::GetInt(key, 0) != 1;
    if (_firstUseBoosts) Preferences::SetInt(key, 1);
}

int BoostLevelTracker::UsedBoosterOnceCount(BoostManager::BoostType type) const {
    auto used = std::ranges::find(_boostsUsed, static_cast<int>(type), &std::pair<int, int>::first);
    return used == _boostsUsed.end() ? 0 : used->second;
}

int BoostLevelTracker::UsedBoosterTotalCount() const {
    int total = 0;
    for (const auto& [type, count] : _boostsUsed) total += count;
    return total;
}

std::string BoostLevelTracker::UsedBoostTypes() const {
    // Reports number the boosters differently: types 1, 2 and 3 become 3, 1 and 2. Using type 1
    // and then type 3 gives "[3,2]".
    static constexpr int codes[] = {0, 3, 1, 2};
    std::vector<std::string> used;
    for (const auto& [type, count] : _boostsUsed) used.push_back(ToText(codes[type]));
    return "[" + Join(used, ",") + "]";
}
