/*
 * Fills a reusable display with a reward's amount and currency icon, then lets it rise and fade.
 * Initialize() resets it for a new reward and hides the images, UpdateTextAndCurrencyImage() fills
 * in text and sprites, and PlayAnimation() starts the movement and the fade. The owner calls them
 * and decides how often the text is refreshed.
 */
#include "Game/Presentation/Widgets/FloatingRewardText.h"

#include "Core/Sprites/SpritesContainer.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FloatingRewardText, Tessarin::RisingText,
                               Tessarin::FloatingRewardTextFields>;

namespace Tessarin {

void FloatingRewardText::Initialize(std::int64_t amount, Text currencyId, Ref<Transform> anchor,
                                    Ref<const ILocalizationProvider> localizationProvider,
                                    Ref<const SpritesContainer> spritesContainer) {
  Reset(std::move(anchor), std::move(localizationProvider));
  _spritesContainer = std::move(spritesContainer);
  _amount = amount;
  _currencyId = std::move(currencyId);
  // The fade of the last use may have left the images transparent.
  SetImageAlpha(1);
  _currencyImage->setEnabled(false);
  _currencyBackgroundImage->setEnabled(false);
}

void FloatingRewardText::SetImageAlpha(float alpha) {
  Color color = _currencyImage->color();
  color.a = clamp01(alpha);
  _currencyImage->setColor(color);
  // The background takes the icon's whole colour, not just its alpha.
  _currencyBackgroundImage->setColor(color);
}

void FloatingRewardText::UpdateTextAndCurrencyImage() {
  ShowText(_localizationProvider->GetText("Plus_Drop_reward", {_amount}), Configuration->RewardTextColor,
           Configuration->RewardTextSize);
  _currencyImage->setSprite(_spritesContainer->GetCurrencySprite(_currencyId));
  _currencyImage->setEnabled(true);
  const Ref<Sprite> background = _spritesContainer->GetCurrencyBackgroundSprite(_currencyId);
  if (background) _currencyBackgroundImage->setSprite(background);
  // A currency without a background must not show the one of the reward before.
  _currencyBackgroundImage->setEnabled(static_cast<bool>(background));
}

void FloatingRewardText::PlayAnimation() {
  Rise(*_visualContainer, *Configuration);
  FadeOut([this](float alpha) { SetImageAlpha(alpha); }, Configuration->DisplayDuration,
          Configuration->FadeDuration);
}

}  // namespace Tessarin
