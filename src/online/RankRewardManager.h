#pragma once

#include <array>
#include <vector>

#include "core/serialization/RecordKeys.h"
#include "data/BikePartRandomizer.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"

class Fields;

enum class RankRewardType {
    Coins = 1,
    BikeRecord = 2,
    FreeTrickets = 3,  // always three
    Shield = 4,
    Nitro = 5,
    Trickets = 6
};

struct RewardItem {
    RankRewardType itemType = RankRewardType::Coins;
    int Amount = 0;

    void Describe(Fields& fields);
};

// The chests of a season of ranked races, one for each rank from 2 to 9. A chest is named by its key: 0 is
// that of the highest rank, 7 that of the lowest.
class RankRewardManager {
public:
    static constexpr int ChestCount = 8;

    static void Init();
    static void ListKeys(RecordKeys& keys);
    static void Save();

    static void UnlockReached();  // when the player's points have brought him to a new best rank
    static bool IsUnlocked(int key) { return IsChest(key) && _receivedReward[Index(key)]; }
    static bool hasReceive(int key) { return IsChest(key) && _firstReceive[Index(key)]; }  // still unopened
    static bool hasRewardNotGet();  // one waits to be opened
    static const std::vector<RewardItem>& RewardsOf(int key);
    static std::vector<BikePartRandomizer::RandomBikeRecord> PartsOf(
        const RewardItem& item);  // if it is parts
    // Grants what is in it. Whether it is unlocked is for the list to know.
    static bool CollectReward(int key, vec2 position);

    static void ResetReward();  // for a new season, with points and rank
    static DateTime GetRefreshMinutes();
    static void GetServerSundayTime(const std::string& method, Action<> callback);

    static inline Signal<int> PopupReward;                // a chest's button was pressed; with its key
    static inline std::vector<RewardItem> currentReward;  // of the chest that is being opened
    static inline DateTime lastSunday;                    // when the season began
    static inline DateTime LastRefreshTime;
    static inline DateTime RefreshTime;  // when the list was opened, to ten minutes; only noted

private:
    static bool IsChest(int key) { return key >= 0 && key < ChestCount; }
    static std::size_t Index(int key) { return static_cast<std::size_t>(key); }
    static void Lock();
    static void Grant(const RewardItem& item);

    static inline std::array<bool, ChestCount> _receivedReward{};           // unlocked
    static inline std::array<bool, ChestCount> _firstReceive{};             // unopened
    static inline std::array<std::vector<RewardItem>, ChestCount> _Reward;  // from the lowest rank up
};
