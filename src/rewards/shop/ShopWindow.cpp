/*
 * Builds the shop's data and draws it. ShopController gathers everything in one ShopData: product
 * rows are made once and kept until the next opening, while the offers are looked up anew at each
 * update. It then passes the whole state to ShopWindow, which deals the parts out to its views,
 * and their Render methods turn them into texts and visible containers. Items and offers are
 * shared objects changed in place, so Dirtied must be called after they are filled.
 */
#include "rewards/shop/ShopWindow.h"

#include <algorithm>

#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "rewards/shop/SpecialOfferManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetText;

template struct Registered<ShopItemView>;
template struct Registered<ShopItemViewGroup>;
template struct Registered<ShopItemRow>;
template struct Registered<ShopScrollView>;
template struct Registered<ShopWindow>;
template struct Registered<ShopInfoBehaviour>;
template struct Registered<ShopLevelView>;
template struct Registered<ShopMultiplierView>;

// --- One product ---

void ShopItemView::Describe(Fields& fields) {
    fields("_basicContainer", _basicContainer);
    fields("_multiplierContainer", _multiplierContainer);
    fields("_price", _price);
    fields("_basicAmountInBasicContainer", _basicAmountInBasicContainer);
    fields("_basicAmountInMultipliedContainer", _basicAmountInMultipliedContainer);
    fields("_multipliedAmount", _multipliedAmount);
    fields("_multiplier", _multiplier);
    fields("_amountLocalizationKey", _amountLocalizationKey);
}

// Without a key the formatted number stands alone; with one, it is put into the place that the
// translated text leaves for it.
std::string ShopItemView::AmountText(int amount) const {
    std::string text = NumberExtensions::PrettyString(amount);
    return _amountLocalizationKey.empty() ? text : Fill(Translated(_amountLocalizationKey), {text});
}

void ShopItemView::Render() {
    // The state is a pointer and may still be empty when the view is drawn.
    if (!State()) return;
    const ShopItemData& data = *State();
    // An exact comparison works here because 1 has an exact float value and is the default. Any
    // other factor, even one below 1, takes the multiplied layout.
    bool isMultiplied = data.Multiplier != 1;
    // Exactly one of the two containers is on, and only the labels of that one are written below.
    TrySetActive(_multiplierContainer, isMultiplied);
    TrySetActive(_basicContainer, !isMultiplied);
    TrySetText(_price, data.Price.empty() ? Translated("UI:Loading") : data.Price);
    if (isMultiplied) {
        TrySetText(_basicAmountInMultipliedContainer, AmountText(data.Amount));
        TrySetText(_multipliedAmount, AmountText(data.MultipliedAmount));
        TrySetText(_multiplier, "x" + ToText(data.Multiplier));
    } else {
        TrySetText(_basicAmountInBasicContainer, AmountText(data.Amount));
    }
}

void ShopScrollView::Render() {
    Ref<ScrollView> view = Get<ScrollView>();
    // Only the vertical position is replaced; the horizontal one is read back and kept.
    view->SetNormalisedPosition({view->NormalisedPosition().x, State().Position});
}

// --- The window ---

void ShopWindow::Describe(Fields& fields) {
    fields("_coinsGroup", _coinsGroup);
    fields("_nitroGroup", _nitroGroup);
    fields("_reviveGroup", _reviveGroup);
    fields("_invincibilityGroup", _invincibilityGroup);
    fields("_ticketsGroup", _ticketsGroup);
    fields("_shopScroll", _shopScroll);
    fields("_starterPackView", _starterPackView);
    fields("_specialOfferView", _specialOfferView);
    fields("_specialOfferContainer", _specialOfferContainer);
}

ShopWindow::NewController ShopWindow::MakeController() const { return std::make_unique<ShopController>(); }

// Uses its views without checks, so all nine fields must be filled in before the first state
// arrives.
void ShopWindow::SetState(const ShopData& state) {
    _coinsGroup->SetState(state.CoinDatas);
    _nitroGroup->SetState(state.NitroDatas);
    _reviveGroup->SetState(state.ReviveDatas);
    _invincibilityGroup->SetState(state.InvincibilityDatas);
    _ticketsGroup->SetState(state.TicketsDatas);
    _shopScroll->SetState(state.ScrollData);
    _starterPackView->SetState(state.StarterPackData);
    _specialOfferView->SetState(state.SpecialOfferData);
    _specialOfferContainer->SetState(state.SpecialOfferContainer);
}

ShopController::ShopController() {
    // Both offers exist from the start, since OnUpdate dereferences them and only changes their
    // contents. They begin disabled, until an offer is found.
    for (auto* offer : {&_state.StarterPackData, &_state.SpecialOfferData}) {
        *offer = std::make_shared<SpecialOfferViewData>();
        (*offer)->Disabled = true;
    }
}

// Emptying the rows is what makes VerifyViewData build them again, so changed products and prices
// are picked up on opening.
void ShopController::OnOpen() {
    for (auto* rows : {&_state.CoinDatas, &_state.NitroDatas, &_state.ReviveDatas, &_state.InvincibilityDatas,
                       &_state.TicketsDatas})
        rows->clear();
}

// Gathers the parts first and calls SetState last, so the window gets a complete state.
void ShopController::OnUpdate() {
    VerifyViewData(_state.CoinDatas, ProductType::Coins);
    VerifyViewData(_state.NitroDatas, ProductType::Nitro);
    VerifyViewData(_state.ReviveDatas, ProductType::Revive);
    VerifyViewData(_state.InvincibilityDatas, ProductType::Invincibility);
    VerifyViewData(_state.TicketsDatas, ProductType::DailySpin);
    _state.ScrollData.Position = _scrollPosition;
    SpecialOfferManager& offers = SpecialOfferManager::Instance();
    SpecialOfferData::Offer starter = offers.GetStarterPackOffer();
    CreateSpecialOffer(*_state.StarterPackData, starter,
                       starter && offers.IsSpecialOfferBought(starter->ProductId));
    SpecialOfferData::Offer special = offers.GetSpecialOffer(false);
    // The special offer is hidden once all of them are bought, not just this one.
    CreateSpecialOffer(*_state.SpecialOfferData, special, offers.IsAllSpecialOffersBought());
    _state.SpecialOfferContainer.Disabled = false;
    Window->SetState(_state);
}

void ShopController::VerifyViewData(ShopData::Rows& result, ProductType productType) {
    // Rows that are already there are left alone. If no product fits, the list stays empty and the
    // search is repeated at the next update.
    if (!result.empty()) return;
    Products fitting;
    std::ranges::copy_if(GameSettings::Instance().Products.Products, std::back_inserter(fitting),
                         [&](const ProductDefinition& product) { return product.Type == productType; });
    CreateItemGroupDatas(result, fitting);
}

void ShopController::CreateItemGroupDatas(ShopData::Rows& result, const Products& products) {
    result.clear();
    for (const ProductDefinition& product : products) {
        auto data = std::make_shared<ShopItemData>();
        data->Amount = product.ProductAmount;
        data->Price = product.Price.empty() ? "Loading" : product.Price;
        data->Multiplier = product.Multiplier;
        // The product is cut to a whole number: 25 times 1.5 is 37.5 and gives 37. With a
        // multiplier of 1 the amount stays 0, and ShopItemView doesn't show it.
        if (product.Multiplier != 1)
            data->MultipliedAmount =
                static_cast<int>(product.Multiplier * static_cast<float>(product.ProductAmount));
        data->ProductId = product.Id;
        data->Dirtied();
        result.push_back(data);
    }
}

// An id that isn't among the products gives an empty price.
static std::string PriceOf(const std::string& productId) {
    const auto& products = GameSettings::Instance().Products.Products;
    auto found = std::ranges::find(products, productId, &ProductDefinition::Id);
    return found == products.end() ? "" : found->Price;
}

void ShopController::CreateSpecialOffer(SpecialOfferViewData& viewData, const SpecialOfferData::Offer& offer,
                                        bool forceDisabled) {
    // A missing offer disables the view whatever the caller asks; forceDisabled hides one that
    // exists.
    viewData.Disabled = !offer || forceDisabled;
    // Without an offer the former texts stay in place, and only Disabled changes.
    if (offer) {
        viewData.ProductId = offer->ProductId;
        viewData.OfferId = offer->Id;
        viewData.Title = Translated(offer->Title);
        viewData.Price = PriceOf(offer->ProductId);
        viewData.Subtitle1 = Translated(offer->Subtitle1);
        // Subtitle2 isn't a text key like the other two: its value is put into the translated
        // "ValueAmount".
        viewData.Subtitle2 = Fill(Translated("ValueAmount"), {offer->Subtitle2});
        viewData.HasBike = offer->HasBike;
        viewData.GroupItems.Items = offer->Items;
    }
    // Needed even without an offer. The pointer in the state stays the same, so comparing pointers
    // would not reveal the change.
    viewData.Dirtied();
}

// --- The note ---

void ShopInfoBehaviour::Describe(Fields& fields) {
    // The base class has fields of its own, which would be missing without this call.
    PreGameInfoBehaviour::Describe(fields);
    fields("_scroll", _scroll);
}

void ShopInfoBehaviour::OnFrame() {
    // A drag counts only while the tip is open, so moving the page with the tip closed doesn't
    // reach PressedInfo.
    if (IsOpen() && _scroll->IsDragged()) PressedInfo();
}

// --- Views that wait for a shop with levels ---

void ShopLevelView::Describe(Fields& fields) { fields("_text", _text); }
void ShopLevelView::Render() { _text->SetText(Translated("ShopLevel") + " " + ToText(State().Level)); }

void ShopMultiplierView::Describe(Fields& fields) {
    fields("_multiplier", _multiplier);
    fields("_timeLeft", _timeLeft);
}
void ShopMultiplierView::Render() {
    // The format is set in OnCreate, so that has to run before the first drawing.
    TrySetText(_multiplier, Fill(_format, {NumberExtensions::PrettyString(State().Multiplier)}));
    TrySetText(_timeLeft, qvt::core::extensions::DateTimeExtensions::ToShortTimeString(State().TimeLeft));
}
