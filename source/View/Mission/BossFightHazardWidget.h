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

// Shows a warning about a danger in the boss's arena.
class BossFightHazardWidget final : public Component, BossFightHazardWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  // If the sprite is null, the icon keeps its own.
  void Prepare(const Ref<Sprite>& sprite, const Text& warningLocalizationKey);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
