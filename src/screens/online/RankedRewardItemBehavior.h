#pragma once

#include "engine/ui/Graphic.h"
#include "online/RankItemManager.h"
#include "ui/UIButtonSimpleDelegate.h"

class IRewardCallBack {
public:
    virtual ~IRewardCallBack() = default;
    virtual void CliamReward(int index, vec3 position) = 0;
};

// A rank in the lobby's list, with its chest: locked, ready to be opened, or empty. A press on a locked one
// lets a bubble grow that tells what is in it.
class RankedRewardItemBehavior : public Component {
public:
    using ViewData = RankedRewardViewData;

    void Render(const ViewData& data);
    void SetCallback(Ref<IRewardCallBack> callback) { _callBcak = std::move(callback); }
    void PressedInfo();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void ShowHint();
    void GrowHint(float size) const;
    void CloseHint();
    void Collect();

    ViewData _data;
    Ref<Image> _bgimage;
    Ref<Image> _icon;
    Ref<Image> _complete;    // the chest: ready,
    Ref<Image> _uncomplete;  // locked,
    Ref<Image> _received;    // and empty
    Ref<SceneObject> _rewardsPanel;
    Ref<Label> _level;
    Ref<Label> _integral;
    Ref<UIButtonSimpleDelegate> _collectButton;
    Ref<UIButtonSimpleDelegate> _hintButton;
    Ref<SceneObject> hint;
    Ref<SceneObject> award1;
    Ref<SceneObject> award2;  // for the chest with two prizes
    Ref<Image> awardImage;
    Ref<Label> awardMount;
    std::vector<Ref<Sprite>> rewardSprites;  // by row
    Ref<SceneObject> _effects;
    float _secondsUntilClose = 3;
    bool _closed = true;
    float _timer = 0;  // seconds that the hint has been open
    Ref<IRewardCallBack> _callBcak;
};

// The list calls it by the number of the row that its cell is to show.
class RankRewardScrollIndexCallback : public Component, public IRewardCallBack {
public:
    void ScrollCellIndex(int index);
    void CliamReward(int index, vec3 position) override;

    void Describe(Fields& fields) override;

private:
    Ref<RankedRewardItemBehavior> _rewardItemBehaviour;
};
