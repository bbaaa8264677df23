#pragma once

#include <vector>

#include "data/ProductType.h"
#include "engine/ui/Graphic.h"

struct ProductDefinition;

// A product that the popup offers.
class OutOfItemButton : public Component {
public:
    void SetProduct(const ProductDefinition& product, const std::string& langKey);
    void Describe(Fields& fields) override;

private:
    Ref<Label> _amount;
    Ref<Label> _price;
};

// Tells what has run out, and what there is of it in the shop.
class PopupOutOfItems : public Component {
public:
    static inline ::ProductType ProductType = ::ProductType::Special;  // set it before the popup opens

    static std::string LangKey();

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Label> _title;
    Ref<SceneObject> _nitroIconContainer;
    Ref<SceneObject> _reviveIconContainer;
    Ref<SceneObject> _invincibilityIconContainer;
    Ref<SceneObject> _ticketIconContainer;
    std::vector<Ref<OutOfItemButton>> _buttons;
};
