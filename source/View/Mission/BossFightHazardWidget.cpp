/*
 * Puts a warning's icon and localized text into the widget. Initialize must come before Prepare,
 * which uses the stored provider without a null check.
 */
#include "View/Mission/BossFightHazardWidget.h"

#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightHazardWidget, engine::Component,
                               Tessarin::BossFightHazardWidgetFields>;

namespace Tessarin {

void BossFightHazardWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
}

void BossFightHazardWidget::Prepare(const Ref<Sprite>& sprite, const Text& warningLocalizationKey) {
  if (sprite) _hazardIcon->setSprite(sprite);
  // The text is replaced on each call, even when the icon stays.
  _hazardText->setText(_localizationProvider->GetText(warningLocalizationKey));
}

}  // namespace Tessarin
