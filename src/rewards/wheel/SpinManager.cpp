/*
 * Decides which wheel can be spun, finds the prize and pays it out. PurchasePremium only marks a
 * premium spin as bought, which blocks the regular wheel until the claim. ClaimReward then runs in
 * a fixed order: it grants the prize, takes a new seed, and lets SpendSpin use up the ticket or
 * free spin. RegularToggleIsOn and the first-spin flags choose the prize, so they must not change
 * between showing and claiming it.
 */
#include "rewards/wheel/SpinManager.h"

#include "core/TelemetryManager.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/persistance/SaveLoadPipeline.h"
#include "core/repositories/CrudCompositeRepository.h"
#include "core/serialization/CsvCollectionSerializer.h"
#include "data/AchievementData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "rewards/DailyMissionData.h"
#include "rewards/Prizes.h"
#include "rewards/shop/PopupOutOfItems.h"
#include "ui/UIManager.h"

using namespace qvt::core;

// Loads a table with semicolons between its columns into a repository. If loading throws, the
// error is logged and the repository is returned all the same, so callers get an object and not
// null, perhaps without rows.
template <class T>
static std::shared_ptr<repositories::ICrudRepository<T>> ReadSpinTable(const char* name) {
    auto rows = std::make_shared<repositories::CrudCompositeRepository<T>>();
    persistance::SaveLoadPipeline<T> pipeline;
    pipeline.Repository = rows;
    pipeline.CollectionSerializer = std::make_shared<serialization::universal::CsvCollectionSerializer<T>>(
        ';', std::make_shared<typename T::Serializer>());
    pipeline.IsDataFile = true;
    pipeline.DataPath = persistance::EnginePath::Resources(name);
    try {
        pipeline.Load();
    } catch (const std::exception& error) {
        Log::Error("the table " + std::string(name) + " can't be used: " + error.what());
    }
    return rows;
}

SpinManager::SpinManager()
    : _sequenceRepo(ReadSpinTable<DailySpinSequence>("daily_spin_sequence")),
      _noSeenRepo(ReadSpinTable<DailySpinNoSeenRewards>("daily_spin_not_seen")) {}

// --- What can be spun ---

bool SpinManager::CanSpinRegular() {
    // The free spin of the day and the free tickets add up: 0 and 1 are enough. A bought premium
    // spin blocks both until it is claimed.
    return FreeTickesDaily + DataManager::FreeTicketsOwned >= 1 && !PurchasedPremium;
}

bool SpinManager::CanSpinPremium() {
    return PurchasedPremium && !PremiumConsumed && DataManager::TicketsOwned > 0;
}

bool SpinManager::PurchasePremium() {
    if (DataManager::TicketsOwned < 1) {
        PopupOutOfItems::ProductType = ProductType::DailySpin;
        UIManager::ToggleScreen(GameScreenType::PopupOutOfItems, true);
        return false;
    }
    // The ticket count is not touched here; SpendSpin lowers it.
    PurchasedPremium = true;
    PremiumConsumed = false;
    DataManager::Flush();  // until it is spun, the daily wheel waits: its ticket must be there, too
    return true;
}

TimeSpan SpinManager::GetTimeTillSpin() {
    // A premium spin that is ready needs no waiting, whatever NextSpinTime says.
    if (CanSpinPremium()) return {};
    return extensions::DateTimeExtensions::ZeroOrMore(NextSpinTime.Value() - ServerTime::Now());
}

// Puts back the cached preferences only. FreeTickesDaily, the first-spin flags, PartReward and the
// waiting prize keep their values.
void SpinManager::Reset() {
    NextSpinTime.Reset();
    PremiumConsumed.Reset();
    CurrentRegularIndex.Reset();
    CurrentPremiumIndex.Reset();
    LastSeenTime.Reset();
    PurchasedPremium.Reset();
}

// --- The coming prize ---

const DailySpinReward* SpinManager::GetCurrentReward() const {
    const DailySpinRewardObject& rewards = GameSettings::Instance().DailySpinRewards;
    bool isPremium = !RegularToggleIsOn;
    bool isFirst = isPremium ? _firstPremiumSpin : _firstDailySpin;
    return isFirst ? rewards.GetFirstDailySpinReward(isPremium) : rewards.GetRandomDailySpinReward(isPremium);
}

int SpinManager::GetRewardIndex() const {
    const DailySpinReward* prize = GetCurrentReward();
    return prize ? prize->Id : 0;
}

std::vector<BikePartRandomizer::RandomBikeRecord> SpinManager::GetRewardParts(int multiplier) const {
    const DailySpinReward* prize = GetCurrentReward();
    // The multiplier raises the number of parts drawn: a prize of 3 with multiplier 2 asks for 6.
    // Whoever shows the parts must pass the same multiplier as the claim to get the same list.
    return BikePartRandomizer::GetRandomBikeParts(prize ? prize->Amount * multiplier : 0,
                                                  DataManager::DailySpinSeed, true);
}

void SpinManager::DrawPart() {
    PartReward = GameSettings::Instance().BikePartRandomizer.GetRandomBikePart(CanSpinPremium(), true);
}

// A part that the table doesn't know gives way to one that it does.
const std::shared_ptr<BikePartRecord>& SpinManager::GetRewardPart() {
    // A part drawn earlier is kept, so the panel and the claim speak of the same one. A new spin
    // needs its own call to DrawPart.
    if (!PartReward) DrawPart();
    if (!PartReward) PartReward = BikePartManager::data().GetPartRecord(0, 0);
    return PartReward;
}

std::shared_ptr<DailySpinNoSeenRewards> SpinManager::GetNoSeenReward() {
    double hours = (ServerTime::Now() - LastSeenTime.Value()).TotalSeconds() / 3600;
    std::shared_ptr<DailySpinNoSeenRewards> found;
    for (const auto& row : _noSeenRepo->Items()) {
        // Stops at the first row above the time away, so the rows must be in rising order. With
        // rows of 24, 48 and 72 hours, 50 hours finds the one of 48; less than 24 finds none and
        // gives null.
        if (row->TimeNotSeenHours > hours) break;
        found = row;
    }
    return found;
}

// --- The claim ---

void SpinManager::ClaimReward(int multiplier) {
    const DailySpinReward* prize = GetCurrentReward();
    if (!prize) return;
    // Goes first, because the parts of a prize are drawn from the present seed, and because
    // SpendSpin changes the flags that tell a premium spin from a regular one.
    Grant(*prize, multiplier);
    AchievementData::Instance().Increment(AchievementType::DailyWheelSpun, 1);
    DataManager::DailySpinSeed = DailySpinRewardObject::GenerateNewSeed();
    // Gets the prize found above; asking for it again here would draw from the new seed.
    SpendSpin(*prize, multiplier);
}

static PrizeSource SourceOf(bool isPremium, bool isDoubled) {
    // Premium is tested first, so a premium spin is reported as such even with a multiplier.
    if (isPremium) return {TACoinEvents::Premium_spin, TAItemEvents::Premium_spin};
    if (isDoubled) return {TACoinEvents::Daily_spin_double, TAItemEvents::Daily_spin_double};
    return {TACoinEvents::Daily_spin, TAItemEvents::Daily_spin};
}

void SpinManager::Grant(const DailySpinReward& prize, int multiplier) {
    PrizeSource source = SourceOf(CanSpinPremium(), multiplier != 1);
    auto give = [&](UIAnimationType kind) {
        Prizes::Give(kind, multiplier * prize.Amount, true);
        Prizes::Report(kind, multiplier * prize.Amount, source);
    };
    auto givePart = [&](const BikePart& part, int count) {
        Prizes::GivePart(static_cast<int>(part.UpgradeType), part.BikeId, count, source.Items);
    };
    using Reward = WoFRewardTypes::Reward;
    switch (prize.Type) {
        case Reward::COIN: return give(UIAnimationType::Coins);
        case Reward::Nitro: return give(UIAnimationType::Nitro);
        case Reward::Revive: return give(UIAnimationType::Revive);
        case Reward::Shield: return give(UIAnimationType::Shield);
        case Reward::Part: break;
    }
    // GetRewardParts has already applied the multiplier, so each part's own amount is given as it
    // is. For a single part the multiplier itself is the count.
    if (prize.Amount != 1) {
        for (const auto& part : GetRewardParts(multiplier)) givePart(part.Record->Part, part.Amount);
    } else if (const auto& part = GetRewardPart()) {
        givePart(part->Part, multiplier);
    }
}

void SpinManager::SpendSpin(const DailySpinReward& prize, int multiplier) {
    // Indexed by the prize type, so the names must be in the order of the Reward enum. The
    // assertion checks their number, not their order.
    static constexpr const char* kinds[] = {"coins", "nitros", "revives", "shields", "parts"};
    static_assert(std::size(kinds) == std::size(EnumNames<WoFRewardTypes::Reward>));
    std::map<std::string, std::string> form;
    // Each event carries all kinds, with "0" for those not won.
    for (const char* kind : kinds) form[kind] = "0";
    form[kinds[static_cast<std::size_t>(prize.Type)]] = ToText(multiplier * prize.Amount);
    // A bought premium spin makes CanSpinRegular false, so this must be asked before the flags
    // below change.
    if (!CanSpinRegular()) {
        --DataManager::TicketsOwned;
        CurrentPremiumIndex = CurrentPremiumIndex + 1;
        TelemetryManager::Event("premium_spin", form);
        PremiumConsumed = true;
        PurchasedPremium = false;
        return;
    }
    PremiumConsumed = false;
    PurchasedPremium = false;
    // The free spin of the day goes before the tickets, and it alone moves NextSpinTime. With 1
    // daily spin and 2 free tickets, the first claim leaves 0 and 2, the next 0 and 1.
    if (FreeTickesDaily >= 1) {
        --FreeTickesDaily;
        NextSpinTime = DailyMissionData::Instance()._nextRefreshTime;
    } else {
        --DataManager::FreeTicketsOwned;
    }
    CurrentRegularIndex = CurrentRegularIndex + 1;
    TelemetryManager::Event("daily_spin", form);
    // Premium spins have returned above, so they don't count towards this mission.
    DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Free_Spin);
}
