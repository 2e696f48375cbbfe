/*
 * Holds the id of an offer for the UX id lookup and reports a blank one as absent.
 */
#include "View/Shop/ShopItemWidgetButton.h"

#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::ShopItemWidgetButton, engine::Component>;

namespace Tessarin {

void ShopItemWidgetButton::Setup(Text shopOfferId) {
  // The id is stored before the announcement, so a listener that asks for it gets the new one.
  _shopOfferId = std::move(shopOfferId);
  OnUXIdSubstringUpdated(_shopOfferId);
}

void ShopItemWidgetButton::Clear() {
  _shopOfferId = "";
  OnUXIdSubstringCleared();
}

std::optional<Text> ShopItemWidgetButton::TryGetUXIdSubstring() const {
  return isBlank(_shopOfferId) ? std::nullopt : std::optional(_shopOfferId);
}

}  // namespace Tessarin
