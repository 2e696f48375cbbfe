#pragma once

namespace engine {
class Graphic;
class Label;
class Material;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

class RarityMaterials;

struct GachaLootWidgetFields {
  Ref<Picture> _lootImage;
  Ref<Picture> _backgroundDino;  // The creature behind the icon of its DNA.
  Ref<Label> _lootAmountLocalizedText;
  Ref<Graphic> _rarityRenderer;  // Gets the colour of the rarity.
  Ref<RarityMaterials> _rarityMaterials;
};

// An item from a crate, in the scene in which crates are opened.
class GachaLootWidget final : public Component, GachaLootWidgetFields {
 public:
  void SetLootAmountText(const std::string& text);
  void SetLootImage(Ref<Sprite> sprite);
  void SetBackgroundDino(Ref<Sprite> sprite);
  void SetRarityMaterial(Ref<Material> material);
  void SetRarity(std::string_view rarity);  // Does nothing for a rarity without a material.
  void SetIsVisible(bool isVisible);
};

}  // namespace Tessarin
