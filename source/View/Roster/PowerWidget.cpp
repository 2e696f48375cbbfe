/*
 * Shows a power value and tints it by a difficulty rating. The value and the rating are set
 * independently, in either order. Initialize() must come before SetPower(), which uses the
 * localization provider without a check; without the sprites, SetDifficultyType() changes only the
 * colour.
 */
#include "View/Roster/PowerWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/UIColorTemplate.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::PowerWidget, engine::Component, Tessarin::PowerWidgetFields>;

namespace Tessarin {

void PowerWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                             Ref<const SpritesContainer> spritesContainer) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
}

void PowerWidget::SetPower(int power) {
  _power = power;
  const ILocalizationProvider& texts = *_localizationProvider;
  _powerText->setText(isBlank(_shortPowerLocalizationKey)
                          ? texts.GetInt(power)
                          : texts.GetText("stats_combined_Power", {texts.GetText(_shortPowerLocalizationKey),
                                                                   texts.GetText("int_number", {power})}));
}

void PowerWidget::SetDifficultyType(Text difficultyType) {
  _difficultyType = std::move(difficultyType);
  const ColorData* colors =
      _powerColorTemplate ? _powerColorTemplate->ColorData.find(_difficultyType) : nullptr;
  // A rating that the template doesn't list keeps the colour of the previous one.
  if (colors) _powerText->setColor(colors->Number);
  if (!_powerImage || !_spritesContainer) return;
  // With the default prefix, "Medium" asks for the sprite "UI_Power_Difficulty_Medium".
  const Ref<Sprite> sprite = _spritesContainer->GetSprite(_powerSpriteIdPrefix + _difficultyType);
  ShowOrHide(*_powerImage, sprite);
}

}  // namespace Tessarin
