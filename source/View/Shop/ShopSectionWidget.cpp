/*
 * Derives the name and the icon of a shop category from its id, by building a text key and a
 * sprite name. The two static methods need no widget, so the shop's tabs can use them as well,
 * while Initialize applies both to a heading in the list.
 */
#include "View/Shop/ShopSectionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Store/IStoreOffer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ShopSectionWidget, engine::Component,
                               Tessarin::ShopSectionWidgetFields>;

namespace Tessarin {

void ShopSectionWidget::Initialize(const IStoreItem& item, const SpritesContainer& spritesContainer,
                                   const ILocalizationProvider& localizationProvider) {
  _sectionName->setText(GetCategoryName(item.GetCategory(), localizationProvider));
  _sectionIcon->setSprite(GetCategoryIcon(item.GetCategory(), spritesContainer));
}

Ref<Sprite> ShopSectionWidget::GetCategoryIcon(const Text& category,
                                               const SpritesContainer& spritesContainer) {
  // A category "Gems" asks for "UI_ShopMenu_Icon_Gems". If there is no such sprite, the generic
  // icon takes its place.
  const Ref<Sprite> icon = spritesContainer.GetSprite(format("UI_ShopMenu_Icon_{0}", category));
  return icon ? icon : spritesContainer.GetSprite("UI_ShopMenu_Icon_GenericPacks");
}

Text ShopSectionWidget::GetCategoryName(const Text& category,
                                        const ILocalizationProvider& localizationProvider) {
  // A category "Gems" gives the key "shop_tab_Gems".
  return localizationProvider.GetText(format("shop_tab_{0}", category));
}

}  // namespace Tessarin
