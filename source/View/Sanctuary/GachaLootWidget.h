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
  Ref<Picture> _backgroundDino;  // For DNA: the creature behind the icon.
  Ref<Label> _lootAmountLocalizedText;
  Ref<Graphic> _rarityRenderer;  // Takes the colour of the rarity.
  Ref<RarityMaterials> _rarityMaterials;
};

// One thing that comes out of a crate, in the crate's scene. It only shows what it is given.
class GachaLootWidget final : public Component, GachaLootWidgetFields {
 public:
  void SetLootAmountText(const std::string& text);
  void SetLootImage(Ref<Sprite> sprite);
  void SetBackgroundDino(Ref<Sprite> sprite);
  void SetRarityMaterial(Ref<Material> material);
  void SetRarity(std::string_view rarity);  // One without a material leaves the present one.
  void SetIsVisible(bool isVisible);
};

}  // namespace Tessarin
