/*
 * Declares the shop's data, its views and the controller between them. ShopData is the whole state
 * of the window, and ShopController owns the one copy that it refills. ShopWindow takes it by
 * const reference and passes its parts to the group, scroll and offer views. Small states are
 * compared by value, while products and offers are shared objects that report changes through
 * Dirtied.
 */
#pragma once

#include "data/ProductType.h"
#include "engine/base/DateTime.h"
#include "engine/ui/ScrollView.h"
#include "rewards/shop/SpecialOfferView.h"
#include "ui/InfoTip.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"

struct ProductDefinition;

struct ShopItemData : qvt::core::ui::IDirty {
    std::string Price;
    int Amount = 0;
    // Filled only if Multiplier isn't 1; otherwise it stays 0.
    int MultipliedAmount = 0;
    // 1 means no bonus, and decides which of the view's two layouts is shown.
    float Multiplier = 1;
    std::string ProductId;
};

// One product with its price.
class ShopItemView : public qvt::core::ui::ObjectUIView<ShopItemData> {
public:
    using ViewData = ShopItemData;

    void Render() override;
    void Describe(Fields& fields) override;

private:
    // The same wording serves the basic and the multiplied amount, so both follow
    // _amountLocalizationKey.
    std::string AmountText(int amount) const;

    // Shown if the multiplier is 1; _multiplierContainer takes its place otherwise.
    Ref<SceneObject> _basicContainer;
    Ref<SceneObject> _multiplierContainer;
    Ref<Label> _price;
    Ref<Label> _basicAmountInBasicContainer;
    Ref<Label> _basicAmountInMultipliedContainer;
    Ref<Label> _multipliedAmount;
    Ref<Label> _multiplier;
    std::string _amountLocalizationKey;  // a text with one place for the amount, if it isn't empty
};

class ShopItemViewGroup : public qvt::core::ui::UIGroupView<std::shared_ptr<ShopItemData>> {};
// No template has it yet.
class ShopItemRow : public qvt::core::ui::UIGroupView<std::shared_ptr<ShopItemData>> {};

struct ShopScrollData {
    float Position = 0;  // 1: the top
    // Equality is by value, so two states with the same position count as equal.
    bool operator==(const ShopScrollData&) const = default;
};

class ShopScrollView : public qvt::core::ui::UIView<ShopScrollData> {
public:
    using ViewData = ShopScrollData;
    void Render() override;
};

struct ShopData {
    using Rows = std::vector<std::shared_ptr<ShopItemData>>;
    // One list for each kind of product. An empty list means that it has yet to be built. Copying
    // ShopData copies the pointers, so the copies share their items.
    Rows CoinDatas, NitroDatas, ReviveDatas, InvincibilityDatas, TicketsDatas;
    ShopScrollData ScrollData;
    // ShopController creates both offers in its constructor, and they are never null there;
    // Disabled tells that there is nothing to show.
    std::shared_ptr<SpecialOfferViewData> StarterPackData;
    // Inside this struct the name hides the class SpecialOfferData.
    std::shared_ptr<SpecialOfferViewData> SpecialOfferData;
    qvt::core::ui::IViewData SpecialOfferContainer;
};

// The shop: free ways to coins, offers, and what everything would cost.
class ShopWindow : public qvt::core::ui::TrelWindow<ShopData> {
public:
    using ViewData = ShopData;

    GameScreenType ScreenType() const override { return GameScreenType::PopupShop; }
    void SetState(const ShopData& state) override;
    void Describe(Fields& fields) override;

protected:
    // The caller becomes the owner of the new controller.
    NewController MakeController() const override;

private:
    Ref<ShopItemViewGroup> _coinsGroup;
    Ref<ShopItemViewGroup> _nitroGroup;
    Ref<ShopItemViewGroup> _reviveGroup;
    Ref<ShopItemViewGroup> _invincibilityGroup;
    Ref<ShopItemViewGroup> _ticketsGroup;
    Ref<ShopScrollView> _shopScroll;
    Ref<SpecialOfferView> _starterPackView;
    Ref<SpecialOfferView> _specialOfferView;
    Ref<qvt::core::ui::EmptyUiView> _specialOfferContainer;
};

class ShopController : public qvt::core::ui::TrelController<ShopData> {
public:
    using Products = std::vector<ProductDefinition>;

    ShopController();
    void OnOpen() override;
    void OnUpdate() override;

    // Builds the rows only if the list is empty, whereas CreateItemGroupDatas always clears it and
    // starts over.
    static void VerifyViewData(ShopData::Rows& result, ProductType productType);
    static void CreateItemGroupDatas(ShopData::Rows& result, const Products& products);
    static void CreateSpecialOffer(SpecialOfferViewData& viewData, const SpecialOfferData::Offer& offer,
                                   bool forceDisabled);

private:
    // Stays at 1, the top; OnUpdate copies it into the state each time.
    float _scrollPosition = 1;
    // Kept between updates, which is why the rows needn't be built each time.
    ShopData _state;
};

// A tip that explains the shop, with two buttons as before the race. It also closes when the page is moved.
class ShopInfoBehaviour : public PreGameInfoBehaviour {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<ScrollView> _scroll;
};

struct ShopLevelData {
    int Level = 0;
    bool operator==(const ShopLevelData&) const = default;
};

// No template has it yet.
class ShopLevelView : public qvt::core::ui::UIView<ShopLevelData> {
public:
    using ViewData = ShopLevelData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> _text;
};

struct ShopMultiplierData : qvt::core::ui::IViewData {
    int Multiplier = 0;
    TimeSpan TimeLeft;
    // The comparison includes the IViewData part, so that base must be comparable too.
    bool operator==(const ShopMultiplierData&) const = default;
};

// No template has it yet.
class ShopMultiplierView : public qvt::core::ui::UIView<ShopMultiplierData> {
public:
    using ViewData = ShopMultiplierData;
    void Render() override;
    void Describe(Fields& fields) override;
    // Fill puts the multiplier in place of {0}.
    void OnCreate() override { _format = "x{0}"; }

private:
    Ref<Label> _multiplier;
    Ref<Label> _timeLeft;
    std::string _format;
};
