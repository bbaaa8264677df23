#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"

enum class RewardChestType { None = -1, Star = 0, Level = 1 };

// What a chest holds.
struct RewardChestRecord {
    int Requirement = 0;  // so many stars, or the place of a level, counted from 1
    int CoinReward = 0;
    int ShieldReward = 0;
    int NitroReward = 0;
    int ReviveReward = 0;
    // Each: kind of upgrade, bike (0: all), number. An entry of another length is none.
    std::vector<std::vector<int>> PartReward;

    static bool IsPart(const std::vector<int>& entry) { return entry.size() == 3; }
    int RewardItemCount() const;  // in its popup
    int BoosterCount() const { return ShieldReward + NitroReward + ReviveReward; }
    int PartCount() const;
    void Claim(RewardChestType type) const;  // gives all of it
};

// The chests that follow one another. Two lines of a table are its head; each other one is a chest.
class RewardChestRecordList {
public:
    explicit RewardChestRecordList(const std::string& location) : _records(LoadRewards(location)) {}

    bool HasMore(int stage) const { return stage < static_cast<int>(_records.size()); }
    bool CanClaim(int stage, long long amount) const;
    bool CanClaim(int stage) const;                    // by its level
    RewardChestRecord GetRewardData(int stage) const;  // an empty one behind the last

    static RewardChestRecord LineToReward(std::string_view csvLine);

private:
    static std::vector<RewardChestRecord> LoadRewards(const std::string& fileName);

    std::vector<RewardChestRecord> _records;
};

class IRewardChestCallback {
public:
    virtual ~IRewardChestCallback() = default;
    virtual void ChestChanged() = 0;
};

// The chests that stars and finished levels open, one at a time.
class RewardChestManager : public SingletonInstance<RewardChestManager> {
public:
    static constexpr const char* LEVEL_LOCATION = "level_chests";
    static constexpr const char* STARS_LOCATION = "star_chests";
    static constexpr const char* KeyStars = "Stars";
    static constexpr const char* KeyLevel = "Level";

    bool HasMore(RewardChestType type) const;
    bool CanClaim(RewardChestType type) const;
    int CurrentAmount(RewardChestType type) const;
    long long RequiredAmount(RewardChestType type) const { return GetRewardData(type).Requirement; }
    float FillAmount(RewardChestType type) const {
        return static_cast<float>(CurrentAmount(type)) / static_cast<float>(RequiredAmount(type));
    }
    int GetChestTypeTier(RewardChestType type) const;  // so many are claimed
    RewardChestRecord GetRewardData(RewardChestType type) const;
    void ClaimReward(RewardChestType type);  // nothing unless it can be claimed

    // Which chest the claim popup shows, and what goes on after it.
    void SetClaimPanel(RewardChestType type, Action<> callback);
    void SetClaimPanel(RewardChestType type) { _openRewardType = type; }
    void InvokeCallback();
    RewardChestType GetOpenRewardType() const { return _openRewardType; }
    void NulifyClaim() { _openRewardType = RewardChestType::None; }

    // Told first to last.
    void AddListener(Ref<IRewardChestCallback> listener);
    void RemoveListener(Ref<IRewardChestCallback> listener);

    void ListKeys(RecordKeys& keys);

private:
    const RewardChestRecordList& Track(RewardChestType type) const {
        return type == RewardChestType::Star ? _starRewards : _levelRewards;
    }
    void TellListeners();

    RewardChestRecordList _levelRewards{LEVEL_LOCATION};
    RewardChestRecordList _starRewards{STARS_LOCATION};
    int _currentStarChest = 0;
    int _currentLevelChest = 0;
    Action<> _callback;
    std::vector<Ref<IRewardChestCallback>> _callbacks;
    RewardChestType _openRewardType = RewardChestType::None;
};
