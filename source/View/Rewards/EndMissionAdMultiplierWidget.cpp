/*
 * Shows a reward as it would be after an advert, with the number of offers left, and passes clicks
 * on its button to the owner. UpdateWidget reads the texts and sprites from the objects that
 * Initialize stored, so Initialize must come first.
 */
#include "View/Rewards/EndMissionAdMultiplierWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EndMissionAdMultiplierWidget, engine::Component,
                               Tessarin::EndMissionAdMultiplierWidgetFields>;

namespace Tessarin {

void EndMissionAdMultiplierWidget::onCreated() {
  // Attached once at creation, so it serves each later offer without a new subscription.
  _watchAdButton->onClicked.add(this, [this] { OnWatchAdButtonPressed(); });
}

void EndMissionAdMultiplierWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                              Ref<const SpritesContainer> spritesContainer) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
}

void EndMissionAdMultiplierWidget::UpdateWidget(const Text& currencyId, int multiplier,
                                                int purchaseAmountLeft, int currencyAmount) {
  _multipliedCurrencyImage->setSprite(_spritesContainer->GetCurrencySprite(currencyId));
  _rewardMultiplierText->setText(_localizationProvider->GetText("ad_reward_multiplier", {multiplier}));
  // This is the whole amount after the advert, not the extra part: 50 with a multiplier of 3 shows
  // 150.
  _multipliedCurrencyValueText->setText(_localizationProvider->GetInt(multiplier * currencyAmount));
  _dailyLimitLeftText->setText(
      _localizationProvider->GetText("ad_reward_multiplier_limit_left", {purchaseAmountLeft}));
}

}  // namespace Tessarin
