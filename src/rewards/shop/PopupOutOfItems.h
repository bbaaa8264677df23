#pragma once

#include "engine/scene/Component.h"
#include "rewards/shop/ProductType.h"

// Tells what has run out, and what there is of it in the shop.
class PopupOutOfItems : public Component {
public:
    static inline ::ProductType ProductType = ::ProductType::Special;  // set it before the popup opens
};
