/*
 * Declares the views of a shop offer and the data they draw. SpecialOfferViewData carries the
 * texts and the items; SpecialOfferView shows the texts itself and passes GroupItems to one of its
 * four groups. The plain data structs compare by value, member by member.
 */
#pragma once

#include "engine/ui/Graphic.h"
#include "rewards/shop/SpecialOffer.h"
#include "ui/UIGroupView.h"

struct SpecialOfferItemGroupData {
    using SpecialItem = SpecialOffer::OfferItems;
    std::vector<SpecialItem> Items;
    // Compares the items in order, so the same items in another order count as different data.
    bool operator==(const SpecialOfferItemGroupData&) const = default;
};

// The contents of an offer, in places that its template lays out for so many.
class SpecialOfferItemGroup : public qvt::core::ui::UIView<SpecialOfferItemGroupData> {
public:
    using ViewData = SpecialOfferItemGroupData;

    void SetState(SpecialOfferItemGroupData state) override;
    // Nothing is left to do here, as SetState already fills the widgets when the data arrives.
    void Render() override {}
    void Describe(Fields& fields) override;

private:
    // The three lists run in parallel: entry i of each belongs to item i, so they must be filled
    // in the same order.
    std::vector<Ref<Image>> _images;
    std::vector<Ref<Label>> _titles;
    std::vector<Ref<Label>> _amounts;
};

struct SpecialOfferViewData : qvt::core::ui::IViewData, qvt::core::ui::IDirty {
    std::string ProductId;
    int OfferId = 0;
    std::string Title;
    std::string Price;
    std::string Subtitle1;
    std::string Subtitle2;
    // Selects _itemGroup3 whatever the number of items in GroupItems.
    bool HasBike = false;
    SpecialOfferItemGroupData GroupItems;
};

class SpecialOfferView : public qvt::core::ui::ObjectUIView<SpecialOfferViewData> {
public:
    using ViewData = SpecialOfferViewData;

    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _title;
    Ref<Label> _price;
    Ref<Label> _subtitle1;
    Ref<Label> _subtitle2;
    Ref<SpecialOfferItemGroup> _itemGroup1;  // one item
    Ref<SpecialOfferItemGroup> _itemGroup2;  // three
    Ref<SpecialOfferItemGroup> _itemGroup3;  // with a bike
    Ref<SpecialOfferItemGroup> _itemGroup4;  // four
};

struct SpecialOfferItemData {
    std::string Amount;
    Ref<::Sprite> Sprite;
    // Not drawn by SpecialOfferItemView, but it takes part in the comparison, so two items that
    // look alike can still differ.
    int Type = 0;
    bool operator==(const SpecialOfferItemData&) const = default;
};

// One of the things in an offer. No template has it yet.
class SpecialOfferItemView : public qvt::core::ui::UIView<SpecialOfferItemData> {
public:
    using ViewData = SpecialOfferItemData;

    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _amount;
    Ref<Image> _icon;
};

// No template has it yet.
class SpecialOfferItemViewGroup : public qvt::core::ui::UIGroupView<SpecialOfferItemData> {};
