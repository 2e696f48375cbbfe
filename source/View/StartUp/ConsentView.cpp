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
  _continueButton->onClicked.add(this, [this] { OnContinueRequested(); });
}

void ConsentView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _continueButton->onClicked.remove(this);
}

}  // namespace Tessarin
