#pragma once
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;
struct UIColorTemplate;

struct PowerWidgetFields {
  Ref<Label> _powerText;
  Ref<UIColorTemplate> _powerColorTemplate;  // May be null, like the image.
  Ref<Picture> _powerImage;
  Text _powerSpriteIdPrefix = "UI_Power_Difficulty_";
  Text _shortPowerLocalizationKey = "attribute_short_Power";  // If blank, only the number is shown.
};

// The power of a character or a squad. Colour and picture show how difficult a mission is with that power.
class PowerWidget final : public Component, PowerWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer);

  int GetPower() const { return _power; }
  void SetPower(int power);
  const Text& GetDifficultyType() const { return _difficultyType; }
  void SetDifficultyType(Text difficultyType);  // Takes "Easy", "Medium" or another rating of the content.

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  int _power = 0;
  Text _difficultyType = "Medium";
};

}  // namespace Tessarin
