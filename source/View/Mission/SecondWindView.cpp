#include "View/Mission/SecondWindView.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::SecondWindView, Tessarin::TessarinView,
                               Tessarin::SecondWindViewFields>;

namespace Tessarin {

void SecondWindView::OnStartOpening() {
  TessarinView::OnStartOpening();
  StopListening();
  _hardCurrencyOption->onClicked.add(this, [this] { OnHardCurrencyUsed(); });
  _adsOption->onClicked.add(this, [this] { OnAdsRequested(); });
  _continueButton->onClicked.add(this, [this] { OnContinueRequested(); });
  _adsOptionBlock->setActive(_adsAvailable);
}

void SecondWindView::OnStartClosing() {
  TessarinView::OnStartClosing();
  StopListening();
}

void SecondWindView::StopListening() {
  for (const Ref<Button>& button : {_hardCurrencyOption, _adsOption, _continueButton})
    button->onClicked.remove(this);
}

void SecondWindView::UpdateTimer(int seconds) { _timer->setText(format("{0}s", seconds)); }

}  // namespace Tessarin
