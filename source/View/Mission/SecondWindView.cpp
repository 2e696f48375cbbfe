/*
 * Turns the presses of three buttons into events and displays the seconds it is given. It runs no
 * countdown of its own, so the caller must pass each new value to UpdateTimer.
 */
#include "View/Mission/SecondWindView.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::SecondWindView, Tessarin::TessarinView,
                               Tessarin::SecondWindViewFields>;

namespace Tessarin {

void SecondWindView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_hardCurrencyOption->onClicked, [this] { OnHardCurrencyUsed(); });
  Listen(_adsOption->onClicked, [this] { OnAdsRequested(); });
  Listen(_continueButton->onClicked, [this] { OnContinueRequested(); });
  // Applied at each opening. Without adverts the whole block is hidden, while the button's
  // listener stays attached.
  _adsOptionBlock->setActive(_adsAvailable);
}

void SecondWindView::UpdateTimer(int seconds) { _timer->setText(format("{0}s", seconds)); }

}  // namespace Tessarin
