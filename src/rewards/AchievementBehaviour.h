#pragma once

#include "data/AchievementData.h"
#include "engine/render/Sprite.h"
#include "ui/UIButtonSimpleDelegate.h"

class Image;
class Label;

class IAchievementCallback {
public:
    virtual ~IAchievementCallback() = default;
    virtual void ClaimReward(AchievementType type, vec3 position) = 0;
};

// One achievement in the list.
class AchievementBehaviour : public Component {
public:
    using ViewData = AchievementViewData;

    Ref<IAchievementCallback> Callback;

    void Render(const ViewData& state);
    static std::string FormattedProgress(const ViewData& state);
    static Ref<Sprite> RewardSprite(AchievementStage::RewardType type);

    void Describe(Fields& fields) override;

private:
    void AllAchieved(bool achieved, const ViewData& state) const;
    void SetStarPanelsActive(int cur, int max) const;
    void ShowRewards(const AchievementStage& stage) const;
    void Collect();

    Ref<Label> _title;
    Ref<Label> _subTitle;
    Ref<Label> _count;
    Ref<SceneObject> _rewardTitle;  // the coins fly from here
    Ref<Image> _fillImage;
    Ref<SceneObject> _fillObject;
    std::vector<Ref<SceneObject>> _stages1, _stages3, _stages5;  // the stars of each panel
    Ref<SceneObject> _stagePanel1, _stagePanel3, _stagePanel5;
    Ref<SceneObject> _rewardsPanel;
    std::vector<Ref<SceneObject>> _rewardItems;  // each with its picture and its amount
    std::vector<Ref<Image>> _rewardImages;
    std::vector<Ref<Label>> _rewardAmounts;
    Ref<UIButtonSimpleDelegate> _collectButton;
    Ref<SceneObject> _collectPanel;
    Ref<SceneObject> _done;
    AchievementType _type = AchievementType::UpgradesMade;
};

// The list calls it by the number of the row that its cell is to show. A prize may reach the goal of another
// row, so each follows its counter.
class AchievementsScrollIndexCallback : public Component,
                                        public IAchievementCallback,
                                        public IAchievementDataCallback {
public:
    void ScrollCellIndex(int idx);
    void ClaimReward(AchievementType type, vec3 position) override;
    void Incremented(AchievementType type) override;
    void OnClaimClicked();  // for a template with a hint over the list: it has served

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<AchievementBehaviour> _entryBehaviour;
    int _index = -1;
};
