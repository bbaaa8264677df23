/*
 * Declares the data and views of the daily prize popup and the controller that joins them. The
 * controller keeps a DailyCheckInData, changes it and passes it to the window's SetState, which
 * splits it among the tiles, the video button and the timer. Tile data are held by shared pointer,
 * so a tile and the controller see each other's changes.
 */
#pragma once

#include <memory>

#include "rewards/AdExtraRewardView.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"
#include "ui/UIGroupView.h"

// One day, shared by the controller and its tile.
struct DailyCheckInItemData : qvt::core::ui::IDirty {
    // Up to the manager's last collected day a tile counts as collected; the day after that is the
    // next.
    int Day = 0;
    Ref<Sprite> Icon;
    int Amount = 0;
    bool Collected = false;
    bool NextReward = false;  // it can be collected now
    // Written by the tile's Render and read on a press, as the start of the prize's flight.
    vec3 Position{0};         // where the tile stands
};

class DailyCheckInItem : public qvt::core::ui::ObjectUIView<DailyCheckInItemData> {
public:
    using ViewData = DailyCheckInItemData;
    static constexpr const char* EventPressed = "COLLECT PRESSED";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Button> _button;
    Ref<Label> _day;
    Ref<Image> _prizeImage;
    Ref<Label> _prizeAmount;
    Ref<SceneObject> _collected;
    Ref<SceneObject> _highlight;
    Ref<SceneObject> _poof;
    Ref<Animator> _animator;
};

class DailyCheckInGroup : public qvt::core::ui::UIGroupView<std::shared_ptr<DailyCheckInItemData>> {};

struct DailyCheckInData {
    // Filled once from the list of prizes, then changed in place.
    std::vector<std::shared_ptr<DailyCheckInItemData>> CheckInGroupData;
    AdExtraRewardData AdData;
    // Starts disabled, which keeps _done hidden until the controller finds that nothing can be
    // collected.
    qvt::core::ui::SimpleUiTextData TimeData{"", true};
};

// The row of daily gifts.
class DailyCheckInWindow : public qvt::core::ui::TrelWindow<DailyCheckInData> {
public:
    using ViewData = DailyCheckInData;

    void SetState(const DailyCheckInData& state) override;
    GameScreenType ScreenType() const override { return GameScreenType::PopupDailyCheckIn; }
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<DailyCheckInGroup> _checkInGroup;
    Ref<AdExtraRewardView> _adButton;
    Ref<qvt::core::ui::SimpleUiText> _remainingTime;
    Ref<SceneObject> _done;  // leads on once the prize is collected
};

class DailyCheckInController : public qvt::core::ui::TrelController<DailyCheckInData> {
public:
    void OnUpdate() override;
    void OnWindowBound() override;
    void OnOpen() override;

private:
    void CheckIfReset(bool canCollect, bool resetViews);
    void SetViews(bool canCollect);
    void SetTiles(bool canCollect);
    void CollectPressed(const std::shared_ptr<DailyCheckInItemData>& item);
    void OnAdPressed(const AdExtraRewardData& ad);
    void ClosePopup();

    static constexpr float _maxDelayTime = 1;  // before the day's tile shines
    // Set while a redraw is owed for the moment the next prize falls due.
    bool _checkIfShouldRefresh = false;
    // Unscaled seconds, added up only while a prize waits.
    float _delayTime = 0;
    bool _updateAfterDelay = false;
    // True until the delay has run out; opening and collecting set it again.
    bool _updateOnce = false;
    // The flag as the last update saw it, kept to notice a change.
    bool _watchedAd = false;
    DailyCheckInData _state;
};
