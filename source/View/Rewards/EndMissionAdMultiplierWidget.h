/*
 * Declares a panel that makes no decisions of its own: the owner supplies the services and then
 * the numbers of an offer.
 */
#pragma once
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;

struct EndMissionAdMultiplierWidgetFields {
  Ref<Button> _watchAdButton;
  Ref<Label> _rewardMultiplierText, _dailyLimitLeftText, _multipliedCurrencyValueText;
  Ref<Picture> _multipliedCurrencyImage;
};

// Offers to multiply a reward for watching an advert.
class EndMissionAdMultiplierWidget final : public Component, EndMissionAdMultiplierWidgetFields {
 public:
  // Reports only the click. It carries no offer id, so the listener must know which offer is
  // meant.
  Event<> OnWatchAdButtonPressed;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer);
  // The currencyAmount is the amount before the multiplication, which the widget does itself.
  void UpdateWidget(const Text& currencyId, int multiplier, int purchaseAmountLeft, int currencyAmount);

 protected:
  void onCreated() override;

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
};

}  // namespace Tessarin
