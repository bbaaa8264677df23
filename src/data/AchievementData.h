#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/IHaveID.h"
#include "core/SingletonInstance.h"
#include "core/repositories/CrudCompositeRepository.h"
#include "core/serialization/RecordKeys.h"
#include "data/AchievementType.h"
#include "engine/base/Action.h"

// One goal of an achievement, and what it pays.
struct AchievementStage {
    enum class RewardType { Coins, Shields, Revives, Nitros };
    struct Reward {
        RewardType Type;
        int Amount;
    };

    int Requirement = 0;  // what the counter must reach
    int CoinReward = 0;
    int ShieldReward = 0;
    int ReviveReward = 0;
    int NitroReward = 0;

    std::vector<Reward> AsIterable() const;  // those that are more than nothing
};

// A row of the table of achievements.
struct ConstAchievementData : qvt::core::IHaveID {
    class Serializer;

    AchievementType Type = AchievementType::UpgradesMade;
    std::string Title;  // for those who edit the table, as is the description: players read translations
    std::string Description;
    std::vector<AchievementStage> Stages;
};

namespace ConstAchievementDataExtensions {

std::string LocalizedTitle(AchievementType type);
std::string LocalizedSubtitle(const ConstAchievementData& record, int nextStage);
AchievementStage AtIndex(const std::vector<AchievementStage>& stages, int index);  // an empty one outside
inline int TypeInt(const ConstAchievementData& record) { return static_cast<int>(record.Type); }

}  // namespace ConstAchievementDataExtensions

// An achievement as the player sees it.
struct AchievementViewData {
    AchievementType Type = AchievementType::UpgradesMade;
    std::string Title;
    std::string SubTitle;
    double Collected = 0;
    long long NeedToCollect = 0;
    int Stage = 0;                                        // so many are claimed
    std::shared_ptr<const AchievementStage> TargetStage;  // none once all are
    int MaxStage = 0;                                     // the last one's number
};

class IAchievementDataCallback {
public:
    virtual ~IAchievementDataCallback() = default;
    virtual void Incremented(AchievementType type) = 0;
};

// What the player has done, counted for each kind of achievement, and the goals that he has been paid for.
class AchievementData : public SingletonInstance<AchievementData> {
public:
    static constexpr const char* KeyStage = "Stage";
    static constexpr const char* KeyAmount = "Amount";

    AchievementData();

    void Increment(AchievementType type, double amount);
    int CurrentStage(AchievementType type) const;      // -1 if there is no such achievement
    double CurrentAmount(AchievementType type) const;  // the same
    static int MaxStage(const ConstAchievementData& record) {
        return static_cast<int>(record.Stages.size()) - 1;
    }

    // One goal at a time, however many the counter has passed.
    bool CanClaim(AchievementType type) const;
    bool CanClaim(const ConstAchievementData& record) const;
    bool CollectReward(AchievementType type, vec3 position);  // the prizes fly from there
    std::vector<AchievementType> UnclaimedAchievements() const;

    int AchievementCount() const { return _constData->Count(); }
    int IndexOfType(AchievementType type) const;  // -1 if there is none
    std::shared_ptr<ConstAchievementData> ConstDataForType(AchievementType type) const;
    AchievementViewData GetView(int index) const;
    AchievementViewData GetView(AchievementType type) const { return GetView(IndexOfType(type)); }

    // Told last to first, since one may leave while it is told.
    void AddListener(Ref<IAchievementDataCallback> listener);
    void RemoveListener(Ref<IAchievementDataCallback> listener);

    // With a booster's `UIAnimationType` and how many; 0, 0 if there was none.
    Action<int, int> AchievementClaimed;
    Action<> CheckForStoredNotifications;
    void CheckStoredNotifications() const;  // the screens have changed

    void ListKeys(RecordKeys& keys);
    void ClearCache();

private:
    void LoadTable();
    void TellListeners(AchievementType type);

    std::shared_ptr<qvt::core::repositories::CrudCompositeRepository<ConstAchievementData>> _constData;
    std::vector<int> _achieStages;  // by the row of the table, as are the amounts
    std::vector<double> _achieAmounts;
    std::vector<Ref<IAchievementDataCallback>> _callbacks;
};

// Their section of the save file, and where the list opens next.
class AchievementService {
public:
    static void ListKeys(RecordKeys& keys) { AchievementData::Instance().ListKeys(keys); }

    static void SetOpenAt(int index) { _openAchievementsAt = index; }
    static int GetOpenAt();  // once
    static void ClearOpenAt() { _openAchievementsAt = 0; }

private:
    static inline int _openAchievementsAt = 0;
};
