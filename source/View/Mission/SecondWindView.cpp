#include "View/Mission/SecondWindView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SecondWindView, Tessarin::TessarinView,
                               Tessarin::SecondWindViewFields>;

namespace Tessarin {

void SecondWindView::PrepareOpening(const Aldoran::Args& args) {
  TessarinView::PrepareOpening(args);
  const auto parameters = args.Read<Parameters>();
  _adsOptionBlock->setActive(parameters.AreAdsAvailable);
  _hardCurrencyOption->object().setActive(parameters.Price != nullptr);
  if (!parameters.Price) return;
  _priceImage->setSprite(GetSessionSpritesContainer()->GetCurrencySprite(parameters.Price->id));
  _priceText->setText(GetLocalizationProvider()->GetInt(parameters.Price->amount));
}

void SecondWindView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_hardCurrencyOption->onClicked, [this] { OnHardCurrencyUsed(); });
  Listen(_adsOption->onClicked, [this] { OnAdsRequested(); });
  Listen(_continueButton->onClicked, [this] { OnContinueRequested(); });
  // The back key must not throw the offer away.
  CanRequestBackAction = false;
}

void SecondWindView::UpdateTimer(int seconds) {
  _timer->setText(GetLocalizationProvider()->GetText("timer_Seconds", {seconds}));
}

}  // namespace Tessarin
