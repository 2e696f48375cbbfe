/*
 * Raises OnContinue for clicks on the continue button, and listens only once the opening has
 * ended, so earlier clicks don't count.
 */
#include "View/StartUp/TrackingConsentView.h"

template struct reflect::Class<Tessarin::TrackingConsentView, Tessarin::TessarinView,
                               Tessarin::TrackingConsentViewFields>;

namespace Tessarin {

void TrackingConsentView::OnEndOpening() {
  TessarinView::OnEndOpening();
  Listen(_continueButton->onClicked, [this] { OnContinue(); });
}

}  // namespace Tessarin
