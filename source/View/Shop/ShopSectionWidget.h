#pragma once
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

class IStoreItem;
class SpritesContainer;

struct ShopSectionWidgetFields {
  Ref<Picture> _sectionIcon;
  Ref<Label> _sectionName;
};

// The heading of a category in the shop's list.
class ShopSectionWidget final : public Component, ShopSectionWidgetFields {
 public:
  void Initialize(const IStoreItem& item, const SpritesContainer& spritesContainer,
                  const ILocalizationProvider& localizationProvider);

  // Returns the icon that the category's tab also has.
  static Ref<Sprite> GetCategoryIcon(const Text& category, const SpritesContainer& spritesContainer);
  static Text GetCategoryName(const Text& category, const ILocalizationProvider& localizationProvider);
};

}  // namespace Tessarin
