#pragma once
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

struct BossFightHazardWidgetFields {
  Ref<Picture> _hazardIcon;
  Ref<Label> _hazardText;
};

// Warns of something in the boss's arena.
class BossFightHazardWidget final : public Component, BossFightHazardWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  // Without a sprite the icon stays.
  void Prepare(const Ref<Sprite>& sprite, const Text& warningLocalizationKey);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
