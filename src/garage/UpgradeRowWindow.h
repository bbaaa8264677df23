/*
 * Declares the views of the upgrade window and the data they draw. The window state holds a list
 * of row states and one state for the parts panel, all behind shared pointers, so that a view and
 * the builder of the state can refer to the same object. Views raise the named events declared
 * here, each with its own state attached. The window creates the controller and forwards
 * parameters to it.
 */
#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "ui/TrelWindow.h"
#include "ui/UIGroupView.h"

// Forward declarations are enough here, since the header uses these types only through pointers.
class BikePartRecord;
class BikeRecord;
class BikeUpgrade;

// What the bike has, and what it could have, beside the best of all bikes.
class UpgradeLevelBarBehaviour : public Component {
public:
    // All four powers are in the same unit: base is level 0, potentialMax this bike's highest
    // level, and max the best of all bikes. The current fill moves there over half a second.
    void Set(float base, float current, float potentialMax, float max);
    void SetNext(float base, float next, float potentialMax, float max);  // what the next level brings
    void Describe(Fields& fields) override;

private:
    Ref<Image> _potentialPower;
    Ref<Image> _currentPower;
    Ref<Image> _nextPower;
};

struct UpgradeRowData : qvt::core::ui::IDirty {
    std::shared_ptr<BikeRecord> Record;
    // Lights the notification, and only on an unlocked bike; the choice of button doesn't depend
    // on it.
    bool HasEnoughParts = false;
    int Type = 0;  // its place among the bike's upgrades
};

// One upgrade of the bike: its level, and the way to the next one.
class UpgradeRowBehaviour : public qvt::core::ui::ObjectUIView<UpgradeRowData> {
public:
    using ViewData = UpgradeRowData;
    // Sent by _upgradeBtn, the button for levels that ask for parts. _fakeBtn has no listener and
    // sends nothing.
    static constexpr const char* EventFakePressed = "UPGRADE PRESSED";
    static constexpr const char* EventBuyPressed = "BUY PRESSED";
    static constexpr const char* EventLockedPressed = "LOCKED PRESSED";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void Tell(const char* event);
    void ShowBar();
    void ShowButtons();

    // Looked up anew in each Render that has a complete state, and null if the bike lacks this
    // upgrade. ShowBar and ShowButtons use it unchecked, so they may run only after Render's test.
    BikeUpgrade* _upgrade = nullptr;
    std::shared_ptr<BikeRecord> _record;
    Ref<Button> _buyBtn;
    Ref<Button> _fakeBtn;  // at the highest level
    Ref<Button> _lockedBtn;
    Ref<Button> _upgradeBtn;
    Ref<SceneObject> _buttons;  // the place of all of them
    Ref<Label> _btnTxt;
    Ref<Label> _typeTxt;
    Ref<Label> _levelTxt;
    Ref<SceneObject> _notification;
    Ref<UpgradeLevelBarBehaviour> _barPanel;
    // The bike and level of the last completed Render, by which the next one recognises a
    // purchase.
    std::shared_ptr<BikeRecord> _shownRecord;
    int _shownLevel = 0;
};

class UpgradeRowGroup : public qvt::core::ui::UIGroupView<std::shared_ptr<UpgradeRowData>> {};

struct UpgradeRowInfoItemData : qvt::core::ui::IDirty {
    int Type = 0;
    // The item shows the record's Count less this number, so a picked part must not be taken off
    // both at the same time.
    int PartsSelected = 0;
    std::shared_ptr<BikePartRecord> BikePart;
};

// A kind of part that can be put in.
class UpgradeRowInfoItem : public qvt::core::ui::ObjectUIView<UpgradeRowInfoItemData> {
public:
    using ViewData = UpgradeRowInfoItemData;
    static constexpr const char* EventItemPressed = "BIKE PART PRESSED";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void OnClick();

    Ref<Image> _icon;
    Ref<Label> _amount;
    Ref<Button> _button;
    Ref<Image> _background;
    Ref<Label> _partType;
    Ref<Label> _partBike;
    std::shared_ptr<BikePartRecord> _part;
};

struct UpgradeRowInfoData : qvt::core::ui::IViewData, qvt::core::ui::IDirty {
    int Type = 0;
    int SelectedAmount = 0;
    int MaxAmount = 0;
    // Both items exist from the start, as the panel passes them on unchecked. Their BikePart is
    // null until filled in, and an item without one doesn't redraw.
    std::shared_ptr<UpgradeRowInfoItemData> GenericData = std::make_shared<UpgradeRowInfoItemData>();
    std::shared_ptr<UpgradeRowInfoItemData> SpecificData = std::make_shared<UpgradeRowInfoItemData>();
    // May be null; the panel then leaves its inner row alone.
    std::shared_ptr<UpgradeRowData> RowData;
};

// Here the parts for an upgrade are picked.
class UpgradeRowInfoPanel : public qvt::core::ui::ObjectUIView<UpgradeRowInfoData> {
public:
    using ViewData = UpgradeRowInfoData;
    static constexpr const char* EventClosePressed = "CLOSE INFO";
    static constexpr const char* EventResetPressed = "RESET INFO";

    void SetState(std::shared_ptr<UpgradeRowInfoData> state) override;
    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void Tell(const char* event);

    Ref<UpgradeRowInfoItem> _genericInfo;
    Ref<UpgradeRowInfoItem> _specificInfo;
    Ref<Button> _closeButton;
    Ref<Button> _resetButton;
    Ref<Label> _partTitle;
    Ref<Label> _partCount;
    Ref<Image> _fillAmount;
    // Indexed by 0 and 1 in this order, so both entries are needed.
    std::vector<Ref<Sprite>> _stateSprites;  // parts are missing, all are in
    Ref<Image> _checkmark;
    Ref<UpgradeRowBehaviour> _upgradeRow;
};

struct UpgradeRowWindowData {
    // The leading :: reaches the global types, whose names these members repeat.
    std::vector<std::shared_ptr<::UpgradeRowData>> UpgradeRowData;
    std::shared_ptr<::UpgradeRowInfoData> UpgradeRowInfoData;
};

class UpgradeRowWindow : public qvt::core::ui::TrelWindow<UpgradeRowWindowData> {
public:
    using ViewData = UpgradeRowWindowData;
    struct UpgradeControllerParameters {
        std::shared_ptr<BikeRecord> record;
        Action<> callback;          // after each purchase
        Action<bool> notification;  // can the player pay an upgrade that asks for parts?
    };

    // Has no effect until the window has been enabled once.
    void UpdateController(const UpgradeControllerParameters& parameters);
    void ForceUpdateRows();

    GameScreenType ScreenType() const override { return GameScreenType::None; }
    void SetState(const UpgradeRowWindowData& state) override;
    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    NewController MakeController() const override;

private:
    Ref<UpgradeRowGroup> _upgradeRowGroup;
    Ref<UpgradeRowInfoPanel> _infoPanel;
    // Turns true at the first OnEnable and isn't reset by this class, so later calls get through
    // even while the window is disabled.
    bool _opened = false;
};
