#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Presentation/Widgets/RisingText.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {

class SpritesContainer;

struct FloatingRewardTextFields {
  Ref<Transform> _visualContainer;  // The part that rises: the text and both images.
  Ref<Picture> _currencyImage, _currencyBackgroundImage;
  Ref<FloatingRewardTextConfiguration> Configuration;
};

// Shows the amount and the icon of a reward that the hero has collected.
class FloatingRewardText : public RisingText, FloatingRewardTextFields {
 public:
  // Nothing is visible until the first update.
  void Initialize(std::int64_t amount, Text currencyId, Ref<Transform> anchor,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer);
  void UpdateTextAndCurrencyImage();
  void PlayAnimation();
  Vec3 GetRandomFinalLocalPosition() const { return DrawFinalLocalPosition(*Configuration); }
  void ClearTweens() { KillTweens(); }

  const FloatingRewardTextConfiguration& GetConfiguration() const { return *Configuration; }
  float GetImageAlpha() const { return _currencyImage->color().a; }
  void SetImageAlpha(float alpha);  // Sets the alpha of both images.

 private:
  Ref<const SpritesContainer> _spritesContainer;
  std::int64_t _amount = 0;
  Text _currencyId;
};

}  // namespace Tessarin
