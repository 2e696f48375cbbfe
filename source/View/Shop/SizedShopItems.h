#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class IStoreOffer;
class ShopItemWidget;

struct SizedShopItemsFields {
  Ref<ShopItemWidget> _shopItemWidgetMedium, _shopItemWidgetLarge;
  Ref<ShopItemWidget> _shopItemWidgetExtraLarge;  // Also for all other sizes.
};

// The cards of a popup that shows one offer in its own size.
class SizedShopItems final : public Component, SizedShopItemsFields {
 public:
  ShopItemWidget& ShowFor(const IStoreOffer& offer) const;  // Hides the others.
  std::array<Ref<ShopItemWidget>, 3> GetAll() const {
    return {_shopItemWidgetMedium, _shopItemWidgetLarge, _shopItemWidgetExtraLarge};
  }
};

}  // namespace Tessarin
