#pragma once
#include "GameData/Currencies.h"
#include "GameData/Rewards.h"
#include "Utilities/Texts/InjectCssUtils.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

class ProgressBarWidget;
class SpritesContainer;
class UserDataController;

struct DinoProgressBarWidgetFields {
  float _progressBarUpdateTime = 0.3f;                    // Seconds.
  Ref<Picture> _currencyImage, _currencyBackgroundImage;  // Either may be null.
  Ref<Label> _fillRatioText;
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<Picture> _progressBarImage;          // Shows one of the two sprites below.
  Ref<Sprite> _fullSprite, _normalSprite;  // For a player who has enough, and for one who has not.
  // Formats of the player's amount when it is enough and when it is not, of the whole fraction, and of the
  // price.
  InjectCssUtils::CssText _numeratorCssText, _numeratorUnaffordableCssText, _slashCssText,
      _denominatorCssText;
};

// A bar that shows how much of a price the player has, in a creature's DNA, a hero's experience or
// blueprints.
class DinoProgressBarWidget final : public Component, DinoProgressBarWidgetFields {
 public:
  void Setup(Ref<const UserDataController> userDataController, Ref<const SpritesContainer> spritesContainer,
             Ref<const ILocalizationProvider> localizationProvider, const List<Currency>& currencies);

  // Shows the first cost in a currency of that group. Does nothing if there is none.
  void SetData(const CostList& costList, std::string_view currencyGroup);
  void ChangeCurrencyDisplayed(bool isDisplayed);
  // Shows any text, with the bar at a ratio from 0 to 1.
  void OverwriteProgressData(const Text& textKey, float fillRatio);

 private:
  void ShowFraction(int owned, int required) const;

  Ref<const UserDataController> _userDataController;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<const ILocalizationProvider> _localizationProvider;
  const List<Currency>* _currencies = nullptr;  // Points into the content, which outlives the widget.
};

}  // namespace Tessarin
