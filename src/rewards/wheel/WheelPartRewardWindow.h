/*
 * Declares the data, views and controller of a window that lists won bike parts. The item data is
 * both what the controller builds and what an entry of the row draws, and the window data adds the
 * button to that list. State flows one way, from the controller through SetState to the scroll and
 * its items, and only the button's event comes back.
 */
#pragma once

#include "data/BikePartRandomizer.h"
#include "data/BikeUpgradeType.h"
#include "engine/ui/Graphic.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"
#include "ui/lists/StateList.h"

// One kind of part, and how many there are.
struct WheelPartRewardItemData {
    Color BackgroundColor;
    Ref<Sprite> Icon;
    int Amount = 0;
    BikeUpgradeType Type = BikeUpgradeType::TOP_SPEED;
    int BikeId = 0;  // 0: it fits every bike
    // Compares every field, so a different amount alone makes two entries unequal.
    bool operator==(const WheelPartRewardItemData&) const = default;
};

class WheelPartRewardItem : public qvt::core::ui::UIView<WheelPartRewardItemData> {
public:
    using ViewData = WheelPartRewardItemData;

    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Image> _background;
    Ref<Image> _partIcon;
    Ref<Label> _amount;
    Ref<Label> _partType;
    Ref<Label> _partBike;
};

class WheelPartRewardScroll : public qvt::core::ui::StateList<WheelPartRewardItemData> {};

struct WheelPartRewardData {
    std::vector<WheelPartRewardItemData> RewardData;
    qvt::core::ui::SimpleUiButtonData OkData;
};

// Lists the parts that a prize will give.
class WheelPartRewardWindow : public qvt::core::ui::TrelWindow<WheelPartRewardData> {
public:
    using ViewData = WheelPartRewardData;

    GameScreenType ScreenType() const override { return GameScreenType::WheelPartReward; }
    void SetState(const WheelPartRewardData& state) override;
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<WheelPartRewardScroll> _scroll;
    Ref<qvt::core::ui::SimpleUiButton> _okButton;
};

class WheelPartRewardController : public qvt::core::ui::TrelController<WheelPartRewardData> {
public:
    static constexpr const char* EventOkPressed = "OK PRESSED";

    void OnOpen() override;

protected:
    void OnWindowBound() override;

private:
    static std::vector<BikePartRandomizer::RandomBikeRecord> Parts();
    void OnRewardClose() { Close(false); }

    // The button carries the same event name that OnWindowBound subscribes to. With another name
    // here, a press would no longer reach OnRewardClose. OnOpen replaces only the list and leaves
    // this button data as it is.
    WheelPartRewardData _state{{}, {EventOkPressed, false}};
};

// Closes a claim panel together with its chest of parts. No template has it yet.
class WheelPartBtnControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    void Hide();

    Ref<Button> _okBtn;
    Ref<SceneObject> parChest;
    Ref<SceneObject> _claimPanel;
};
