/*
 * Picks the card that matches the size of an offer, activates it and deactivates the other two.
 * The caller gets that card back to fill it, since only the size of the offer is read here.
 */
#include "View/Shop/SizedShopItems.h"

#include "View/Shop/ShopItemWidget.h"

template struct reflect::Class<Tessarin::SizedShopItems, engine::Component, Tessarin::SizedShopItemsFields>;

namespace Tessarin {

ShopItemWidget& SizedShopItems::ShowFor(const IStoreOffer& offer) const {
  const Text size = offer.GetItemSize();
  const Ref<ShopItemWidget>& chosen = size == "Medium"  ? _shopItemWidgetMedium
                                      : size == "Large" ? _shopItemWidgetLarge
                                                        : _shopItemWidgetExtraLarge;
  for (const Ref<ShopItemWidget>& each : GetAll()) each->object().setActive(each == chosen);
  return *chosen;
}

}  // namespace Tessarin
