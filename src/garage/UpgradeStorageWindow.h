/*
 * Declares a read-only window of part counts, built from three nested levels of data: window, bike
 * and part. Unlike the shared pointers of the upgrade rows, these states are plain values that are
 * copied and compared by content. The controller fills them in one go and keeps none of them.
 */
#pragma once

#include "engine/ui/Graphic.h"
#include "ui/TrelWindow.h"
#include "ui/UIGroupView.h"
#include "ui/lists/StateList.h"

// The parts that the player owns, bike by bike.

struct UpgradeStorageItemPartData {
    Ref<Sprite> Icon;
    int Amount = 0;
    ::Color Color;
    // The defaulted comparison of UpgradeStorageItemData relies on this one for its list of parts,
    // so a new field has to be added here too or its changes go unnoticed.
    bool operator==(const UpgradeStorageItemPartData& other) const {
        return Icon == other.Icon && Amount == other.Amount && Color == other.Color;
    }
};

class UpgradeStorageItemPart : public qvt::core::ui::UIView<UpgradeStorageItemPartData> {
public:
    using ViewData = UpgradeStorageItemPartData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Image> _icon;
    Ref<Label> _amount;
    Ref<Image> _background;
};

class UpgradeStorageItemGroup : public qvt::core::ui::UIGroupView<UpgradeStorageItemPartData> {};

struct UpgradeStorageItemData {
    std::string Name;
    std::vector<UpgradeStorageItemPartData> StorageItemPartData;
    // Compares the name and then the parts in order, so the same parts in another order count as
    // different.
    bool operator==(const UpgradeStorageItemData&) const = default;
};

// The parts of one bike.
class UpgradeStorageItem : public qvt::core::ui::UIView<UpgradeStorageItemData> {
public:
    using ViewData = UpgradeStorageItemData;
    // Taken by value, so that it can be moved into the base class once the group has its parts.
    void SetState(UpgradeStorageItemData state) override;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _title;
    Ref<UpgradeStorageItemGroup> _storageItemGroup;
};

class UpgradeStorageScroll : public qvt::core::ui::StateList<UpgradeStorageItemData> {};

struct UpgradeStorageData {
    std::vector<UpgradeStorageItemData> StorageItemData;
};

class UpgradeStorageWindow : public qvt::core::ui::TrelWindow<UpgradeStorageData> {
public:
    using ViewData = UpgradeStorageData;
    GameScreenType ScreenType() const override { return GameScreenType::UpgradeStorage; }
    void SetState(const UpgradeStorageData& state) override;
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<UpgradeStorageScroll> _upgradeStorageScroll;
};

class UpgradeStorageController : public qvt::core::ui::TrelController<UpgradeStorageData> {
public:
    // Gathered again at each opening, so counts that changed in between show up.
    void OnOpen() override { SetViews(); }

protected:
    void OnWindowBound() override;

private:
    void ClosePopup();
    void SetViews();
};
