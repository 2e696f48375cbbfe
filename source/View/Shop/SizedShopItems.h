#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class IStoreOffer;
class ShopItemWidget;

struct SizedShopItemsFields {
  Ref<ShopItemWidget> _shopItemWidgetMedium, _shopItemWidgetLarge;
  Ref<ShopItemWidget> _shopItemWidgetExtraLarge;  // Also used for all other sizes.
};

// The cards of a popup that shows a single offer: one for each size.
class SizedShopItems final : public Component, SizedShopItemsFields {
 public:
  // Shows the offer on the card of its size and hides the others.
  ShopItemWidget& ShowFor(const IStoreOffer& offer) const;
  std::array<Ref<ShopItemWidget>, 3> GetAll() const {
    return {_shopItemWidgetMedium, _shopItemWidgetLarge, _shopItemWidgetExtraLarge};
  }
};

}  // namespace Tessarin
