/*
 * Fills the chests of ranked races from the settings, remembers which are unlocked and unopened,
 * and grants what they hold. After a won race UnlockReached compares the rank with the best so far
 * and unlocks a chest; CollectReward later pays it out and marks it opened. The flags go by key,
 * from the highest rank down, but the rewards are stored from the lowest rank up, and RewardsOf
 * translates between them. Init locks everything, so it has to run before ListKeys reads a record.
 */
#include "online/RankRewardManager.h"

#include <string>

#include "core/FromOutside.h"
#include "core/ServerTime.h"
#include "core/persistance/Settings.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "online/RankManager.h"
#include "online/RequestError.h"
#include "race/BoostManager.h"
#include "ui/UIManager.h"

void RewardItem::Describe(Fields& fields) {
    fields("itemType", itemType);
    fields("Amount", Amount);
}

// --- The chests ---

void RankRewardManager::Init() {
    struct {
        std::vector<RewardItem> rows;
        void Describe(Fields& fields) { fields("RewardItems", rows); }
    } data;
    qvt::core::persistance::LoadSettings("Data/RankRewardData", data);
    // The chest of the fifth rank holds two rewards, all others one.
    constexpr int chests[] = {0, 1, 2, 3, 3, 4, 5, 6, 7};
    // Init may run again; without this each chest would hold its rewards twice.
    for (auto& rewards : _Reward) rewards.clear();
    // Rows 3 and 4, counted from 0, both go to slot 3, the chest of rank 5. If the settings have
    // fewer rows, the last chests stay empty; further rows are ignored.
    for (std::size_t i = 0; i < std::size(chests) && i < data.rows.size(); ++i)
        _Reward[Index(chests[i])].push_back(data.rows[i]);
    Lock();
}

void RankRewardManager::Lock() {
    _receivedReward.fill(false);
    _firstReceive.fill(true);
}

void RankRewardManager::ListKeys(RecordKeys& keys) {
    // The keys are "re0" to "re7" for unlocked and "fi0" to "fi7" for unopened. They are part of
    // the saved record, so another numbering would mix up the chests of existing players.
    for (int key = 0; key < ChestCount; ++key) {
        keys.IfPresent(("re" + ToText(key)).c_str(), _receivedReward[Index(key)]);
        keys.IfPresent(("fi" + ToText(key)).c_str(), _firstReceive[Index(key)]);
    }
}

void RankRewardManager::Save() { DataManager::Flush(); }

void RankRewardManager::UnlockReached() {
    int level = RankManager::getCurrenLevelByIntegral();
    // Only a new best counts: whoever drops a rank and climbs back doesn't get its chest again.
    if (level <= RankManager::BestLevel) return;
    Log::Info("a new best rank, " + ToText(level) + ", opens its chest");
    RankManager::BestLevel = level;
    // Rank 9 has key 0 and rank 2 has key 7. The level is at least 2 here, as BestLevel starts at
    // 1, so the index stays within the array.
    _receivedReward[Index(9 - level)] = true;
    Save();
}

bool RankRewardManager::hasRewardNotGet() {
    // Both flags are needed: a locked chest is unopened as well, and an opened one stays unlocked.
    for (int key = 0; key < ChestCount; ++key)
        if (IsUnlocked(key) && hasReceive(key)) return true;
    return false;
}

const std::vector<RewardItem>& RankRewardManager::RewardsOf(int key) {
    // Lasts as long as the program, so a reference to it can be returned for a key that names no
    // chest.
    static const std::vector<RewardItem> nothing;
    return IsChest(key) ? _Reward[Index(ChestCount - 1 - key)] : nothing;
}

// --- Opening one ---

std::vector<BikePartRandomizer::RandomBikeRecord> RankRewardManager::PartsOf(const RewardItem& item) {
    // The seed is taken from DataManager and not made here, so calls for the same item pass the
    // same arguments until that seed changes.
    return BikePartRandomizer::GetRandomBikeParts(item.Amount, DataManager::DailySpinSeed, true);
}

static void GrantParts(const RewardItem& item) {
    for (const auto& drawn : RankRewardManager::PartsOf(item))
        BikePartManager::data().AddPart(static_cast<int>(drawn.Record->Part.UpgradeType),
                                        drawn.Record->Part.BikeId, drawn.Amount);
}

void RankRewardManager::Grant(const RewardItem& item) {
    constexpr int freeTickets = 3;
    switch (item.itemType) {
        case RankRewardType::Coins: return DataManager::SetCoins(DataManager::Coins() + item.Amount);
        case RankRewardType::BikeRecord: return GrantParts(item);
        case RankRewardType::FreeTrickets: DataManager::TicketsOwned += freeTickets; return;
        case RankRewardType::Shield:
            return BoostManager::AddBoost(BoostManager::BoostType::Invincibility, item.Amount, true);
        case RankRewardType::Nitro:
            return BoostManager::AddBoost(BoostManager::BoostType::Nitro, item.Amount, true);
        case RankRewardType::Trickets: DataManager::TicketsOwned += item.Amount; return;
    }
}

bool RankRewardManager::CollectReward(int key, vec2 /*position*/) {
    // Neither IsUnlocked nor hasReceive is asked, so the caller has to do it; a second call would
    // grant everything again. An empty chest counts as collected, too.
    if (!IsChest(key)) return false;
    for (const RewardItem& item : RewardsOf(key)) Grant(item);
    _firstReceive[Index(key)] = false;
    Save();
    return true;
}

// --- The season ---

void RankRewardManager::ResetReward() {
    Lock();
    // Sets the best rank back to 1, without which UnlockReached would open no chest below last
    // season's best. Chests and points are changed before the one flush, so they are saved
    // together.
    RankManager::ResetRank();
    DataManager::Flush();
}

DateTime RankRewardManager::GetRefreshMinutes() {
    constexpr std::int64_t tenMinutes = 600 * TimeSpan::TicksPerSecond;
    DateTime now = ServerTime::Now();
    // Cuts off what has passed since the last full ten minutes: 14:37:25 becomes 14:30:00.
    return now - TimeSpan{now.Ticks() % tenMinutes};
}

void RankRewardManager::GetServerSundayTime(const std::string& method, Action<> callback) {
    // The callback runs only after an answer that could be read. Otherwise an error is kept for
    // later, and a failed request also closes the loading popup.
    auto answered = [callback](bool isSuccess, const std::string&, int code, const std::string& body, int) {
        if (!isSuccess) {
            Log::Warning("the end of the season isn't known: " + FromOutside::Failure(code, body));
            RequestError::Keep(RequestError::BadServer());
            return UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
        }
        bool isRead = ServerReply::Read(body, [](const JsonNode& reply) {
            // A missing or unreadable time becomes the empty DateTime, and the callback still
            // runs, so whoever uses the value must expect that.
            ServerTime::ServerSundayTime = FromOutside::Moment(reply["weekly_time"]).value_or(DateTime());
        });
        if (!isRead) return RequestError::Keep(RequestError::Offline());
        callback();
    };
    // The request is hosted by RankManager, whose Init must have set mb before.
    RankManager::mb->StartRoutine(GameServer::HttpRequest(method, {}, answered));
}
