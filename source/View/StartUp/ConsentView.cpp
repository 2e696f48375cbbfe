/*
 * Raises OnContinueRequested for each click on the continue button, and lets the owner swap that
 * button for the loading widget, so that no further request can be clicked meanwhile.
 */
#include "View/StartUp/ConsentView.h"

#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::ConsentView, Tessarin::TessarinView, Tessarin::ConsentViewFields>;

namespace Tessarin {

bool ConsentView::IsLoadingWidgetActive() const { return _loadingWidget->active(); }

void ConsentView::SetLoadingWidgetActive(bool isActive) {
  _loadingWidget->setActive(isActive);
  _continueButton->object().setActive(!isActive);
}

void ConsentView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_continueButton->onClicked, [this] { OnContinueRequested(); });
}

}  // namespace Tessarin
