#include "View/StartUp/TrackingConsentView.h"

template struct reflect::Class<Tessarin::TrackingConsentView, Tessarin::TessarinView,
                               Tessarin::TrackingConsentViewFields>;

namespace Tessarin {

void TrackingConsentView::OnEndOpening() {
  TessarinView::OnEndOpening();
  _continueButton->onClicked.add(this, [this] { OnContinue(); });
}

void TrackingConsentView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _continueButton->onClicked.remove(this);
}

}  // namespace Tessarin
