/*
 * Fills the popup that tells which item has run out. The static ProductType chosen before opening
 * drives all of it: OnEnable picks the icon, the title and the matching products from
 * GameSettings, and hands those to the buttons in the order of the settings. Nothing is followed
 * afterwards, so a change of ProductType shows only at the next enabling.
 */
#include "rewards/shop/PopupOutOfItems.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"

template struct Registered<OutOfItemButton>;
template struct Registered<PopupOutOfItems>;

using EngineUiExtensions::TrySetActive;

void OutOfItemButton::Describe(Fields& fields) {
    fields("_amount", _amount);
    fields("_price", _price);
}

void OutOfItemButton::SetProduct(const ProductDefinition& product, const std::string& langKey) {
    std::string name = Translated(langKey);
    // A single item looks for its own wording: "UI:Nitro" with amount 1 asks for "UI:Nitro:One"
    // and passes the general name along.
    if (product.ProductAmount == 1) name = Localization::Instance().Get(langKey + ":One", name);
    _amount->SetText(ToText(product.ProductAmount) + " " + name);
    _price->SetText(product.Price);
}

void PopupOutOfItems::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_nitroIconContainer", _nitroIconContainer);
    fields("_reviveIconContainer", _reviveIconContainer);
    fields("_invincibilityIconContainer", _invincibilityIconContainer);
    fields("_ticketIconContainer", _ticketIconContainer);
    fields("_buttons", _buttons);
}

std::string PopupOutOfItems::LangKey() {
    switch (ProductType) {
        // The leading :: is needed, because the static member ProductType hides the enum of the
        // same name inside the class.
        case ::ProductType::Nitro: return "UI:Nitro";
        case ::ProductType::Revive: return "UI:Revives";
        case ::ProductType::Invincibility: return "UI:Invincibilities";
        case ::ProductType::DailySpin: return "UI:Tickets";
        default: return "UI:Loading";
    }
}

void PopupOutOfItems::OnEnable() {
    // The four tests exclude one another, so at most one icon is on.
    TrySetActive(_nitroIconContainer, ProductType == ::ProductType::Nitro);
    TrySetActive(_reviveIconContainer, ProductType == ::ProductType::Revive);
    TrySetActive(_invincibilityIconContainer, ProductType == ::ProductType::Invincibility);
    TrySetActive(_ticketIconContainer, ProductType == ::ProductType::DailySpin);
    _title->SetText(Translated("UI:Out of") + " " + Translated(LangKey()));
    std::size_t next = 0;
    for (const ProductDefinition& product : GameSettings::Instance().Products.Products)
        if (product.Type == ProductType && next < _buttons.size())
            _buttons[next++]->SetProduct(product, LangKey());
}
