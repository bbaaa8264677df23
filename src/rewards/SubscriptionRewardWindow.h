/*
 * Declares a popup that lists subscriber prizes and can show one of them alone, from its plain
 * data structs up to the window and its controller. The controller keeps a
 * SubscriptionRewardWindowData by value, and the window takes the same type in SetState. That
 * struct bundles the state of the two views, the items of the group, the lines of the scroll and
 * the page of a single prize. Presses are named by the event constants of the item and the page,
 * and the controller has a handler for each, taking the data type of that view.
 */
#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"
#include "ui/UIGroupView.h"
#include "ui/lists/StateList.h"

enum class SubscriptionPrize { Daily, Weekly };

// One of the two prizes.
struct SubscriptionRewardItemData {
    std::string TimeLeft;
    bool Collect = false;  // it is due
    // A default item counts as the daily one, so a weekly item has to set this.
    SubscriptionPrize RewardType = SubscriptionPrize::Daily;
    bool TriggerOnce = false;  // it shakes

    // Compares all four fields, so two items differ as soon as the text of TimeLeft does, even if
    // nothing else has changed.
    bool operator==(const SubscriptionRewardItemData&) const = default;
};

class SubscriptionRewardItem : public qvt::core::ui::UIView<SubscriptionRewardItemData> {
public:
    using ViewData = SubscriptionRewardItemData;
    static constexpr const char* EventRewardPressed = "REWARD PRESSED";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Label> _timeLeft;
    Ref<SceneObject> _collectText;
    Ref<Animator> _animator;
    Ref<Button> _rewardButton;
};

// Adds nothing to the template; it gives this kind of group a class of its own, which the window
// can hold by type.
class SubscriptionRewardGroup : public qvt::core::ui::UIGroupView<SubscriptionRewardItemData> {};

// One line of what a prize holds.
struct SubscriptionRewardScrollItemData : qvt::core::ui::IDirty {
    bool PartReward = false;
    int Amount = 0;
    Ref<Sprite> RewardSprite;
    int UpgradeType = 0;
    int BikeId = 0;  // 0: it fits every bike
};

class SubscriptionRewardScrollItem : public qvt::core::ui::ObjectUIView<SubscriptionRewardScrollItemData> {
public:
    using ViewData = SubscriptionRewardScrollItemData;

    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Image> _partBackground;
    Ref<Image> _partIcon;
    Ref<Label> _partType;
    Ref<Label> _partBike;
    Ref<Label> _partAmount;
    Ref<Image> _regularReward;
    Ref<Label> _regularAmount;
};

class SubscriptionRewardScroll
    : public qvt::core::ui::StateList<std::shared_ptr<SubscriptionRewardScrollItemData>> {};

// The page of a single prize.
struct SubscriptionRewardPageData {
    std::string Title;
    SubscriptionPrize RewardType = SubscriptionPrize::Daily;

    bool operator==(const SubscriptionRewardPageData&) const = default;
};

class SubscriptionRewardView : public qvt::core::ui::UIView<SubscriptionRewardPageData> {
public:
    using ViewData = SubscriptionRewardPageData;
    static constexpr const char* EventCollect = "SUBSCRIPTION COLLECT";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Label> _title;
    Ref<Button> _collect;
};

struct SubscriptionRewardWindowData {
    qvt::core::ui::IViewData AllRewardData;
    qvt::core::ui::IViewData SingleRewardData;
    std::vector<SubscriptionRewardItemData> RewardItemData;
    // Copying the window data copies these pointers, not the lines, so a line changed through one
    // copy is changed in the others too.
    std::vector<std::shared_ptr<SubscriptionRewardScrollItemData>> RewardScrollItemData;
    SubscriptionRewardPageData RewardViewData;
};

// The prizes of subscribers.
class SubscriptionRewardWindow : public qvt::core::ui::TrelWindow<SubscriptionRewardWindowData> {
public:
    using ViewData = SubscriptionRewardWindowData;

    void SetState(const ViewData& state) override;
    GameScreenType ScreenType() const override { return GameScreenType::PopupSubscriptionRewards; }
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<qvt::core::ui::EmptyUiView> _allRewards;
    Ref<qvt::core::ui::EmptyUiView> _singleReward;
    Ref<SubscriptionRewardGroup> _rewardGroup;
    Ref<SubscriptionRewardView> _rewardView;
    Ref<SubscriptionRewardScroll> _rewardScroll;
    // Shares ownership of its lines, so they stay alive here even when the state they came from is
    // replaced.
    std::vector<std::shared_ptr<SubscriptionRewardScrollItemData>> _lines;
};

class SubscriptionRewardController : public qvt::core::ui::TrelController<SubscriptionRewardWindowData> {
public:
    void OnWindowBound() override;
    void OnOpen() override;
    void OnUpdate() override;

private:
    void SetViews();
    void OnRewardPressed(const SubscriptionRewardItemData& item);
    void OnCollectPressed(const SubscriptionRewardPageData& page);
    // Takes a bool where its neighbours take a SubscriptionPrize. The enum doesn't convert by
    // itself, so a caller has to compare it with Daily.
    void OpenSingleReward(bool daily);
    void UpdateReward(SubscriptionPrize type);
    void ShowOverview(bool shows);

    bool _newlyCollected = false;  // the daily prize is known to be due
    int _builtIn = 0;              // that frame
    SubscriptionRewardWindowData _state;
};
