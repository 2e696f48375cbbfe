/*
 * Passes an item's picture, amount and rarity material on to the graphics that show it.
 */
#include "View/Sanctuary/GachaLootWidget.h"

#include "Utilities/Looks/RarityMaterials.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::GachaLootWidget, engine::Component, Tessarin::GachaLootWidgetFields>;

namespace Tessarin {

void GachaLootWidget::SetLootAmountText(const std::string& text) { _lootAmountLocalizedText->setText(text); }
void GachaLootWidget::SetLootImage(Ref<Sprite> sprite) { _lootImage->setSprite(std::move(sprite)); }
void GachaLootWidget::SetBackgroundDino(Ref<Sprite> sprite) { _backgroundDino->setSprite(std::move(sprite)); }
void GachaLootWidget::SetRarityMaterial(Ref<Material> material) {
  _rarityRenderer->setMaterial(std::move(material));
}

void GachaLootWidget::SetRarity(std::string_view rarity) {
  // For an unknown rarity the renderer keeps the material it had, which may be that of an earlier
  // item.
  if (const Ref<Material>* material = _rarityMaterials->TryGetMaterial(rarity)) SetRarityMaterial(*material);
}

void GachaLootWidget::SetIsVisible(bool isVisible) {
  _lootImage->object().setActive(isVisible);
  // The sprite is checked at the time of the call, so SetBackgroundDino() has to come before
  // SetIsVisible(true).
  _backgroundDino->object().setActive(isVisible && _backgroundDino->sprite());
  _lootAmountLocalizedText->object().setActive(isVisible);
}

}  // namespace Tessarin
