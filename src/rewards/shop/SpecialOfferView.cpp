/*
 * Draws one shop offer: its texts, and its contents in one of four item groups. Render picks the
 * group whose layout fits the offer, switches the others off and hands the contents to the chosen
 * one. That group fills its images, titles and amounts as soon as SetState is called. The Describe
 * methods tie each widget to its field name.
 */
#include "rewards/shop/SpecialOfferView.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/GameSettings.h"
#include "data/Localization.h"

template struct Registered<SpecialOfferItemGroup>;
template struct Registered<SpecialOfferView>;
template struct Registered<SpecialOfferItemView>;
template struct Registered<SpecialOfferItemViewGroup>;

using EngineUiExtensions::TrySetSprite;
using EngineUiExtensions::TrySetText;

static const char* TitleOf(ShopItemType type) {
    switch (type) {
        case ShopItemType::Coins: return "UI:Coins";
        case ShopItemType::Nitro: return "UI:Nitros";
        case ShopItemType::Revive: return "UI:Revives";
        case ShopItemType::Bike: return "UI:NewBike";
        // Any type not named above gets this title, so a new kind of item needs its own case.
        default: return "UI:Invincibilities";
    }
}

void SpecialOfferItemGroup::Describe(Fields& fields) {
    fields("_images", _images);
    fields("_titles", _titles);
    fields("_amounts", _amounts);
}

void SpecialOfferItemGroup::SetState(SpecialOfferItemGroupData state) {
    // The data is moved into the base first, so the loop must read it through State() and not from
    // the parameter.
    UIView::SetState(std::move(state));
    const auto& shown = State().Items;
    // The shorter list sets the limit: with 3 images and 4 items the fourth item is not shown.
    // Titles and amounts must reach as far, because at() throws beyond their end.
    for (std::size_t i = 0; i < std::min(_images.size(), shown.size()); ++i) {
        const auto& [type, amount] = shown[i];
        TrySetSprite(_images[i], GameSettings::Instance().PurchaseData.GetIcon(type, amount));
        TrySetText(_titles.at(i), Translated(TitleOf(type)));
        // A bike is shown without a number.
        _amounts.at(i)->SetText(type == ShopItemType::Bike ? "" : NumberExtensions::PrettyString(amount));
    }
}

void SpecialOfferView::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_price", _price);
    fields("_subtitle1", _subtitle1);
    fields("_subtitle2", _subtitle2);
    fields("_itemGroup1", _itemGroup1);
    fields("_itemGroup2", _itemGroup2);
    fields("_itemGroup3", _itemGroup3);
    fields("_itemGroup4", _itemGroup4);
}

void SpecialOfferView::Render() {
    if (!State()) return;
    TrySetText(_title, State()->Title);
    TrySetText(_subtitle1, State()->Subtitle1);
    TrySetText(_subtitle2, State()->Subtitle2);
    TrySetText(_price, State()->Price);
    std::size_t count = State()->GroupItems.Items.size();
    // A bike decides before the count does, so three items with a bike use _itemGroup3, not
    // _itemGroup2. Two items without a bike match no layout, and then no group is chosen or
    // filled.
    Ref<SpecialOfferItemGroup> chosen = State()->HasBike ? _itemGroup3
                                        : count == 1     ? _itemGroup1
                                        : count == 3     ? _itemGroup2
                                        : count == 4     ? _itemGroup4
                                                         : Ref<SpecialOfferItemGroup>();
    for (const auto& each : {_itemGroup1, _itemGroup2, _itemGroup3, _itemGroup4})
        EngineUiExtensions::TrySetSceneObjectActive(each, each == chosen);
    if (chosen) chosen->SetState(State()->GroupItems);
}

void SpecialOfferItemView::Describe(Fields& fields) {
    fields("_amount", _amount);
    fields("_icon", _icon);
}

void SpecialOfferItemView::Render() {
    TrySetText(_amount, State().Amount);
    TrySetSprite(_icon, State().Sprite);
}
