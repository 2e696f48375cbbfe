/*
 * Tracks whether the opening animation has ended, from its handler's call until closing starts,
 * and instantiates engine::Callable for the four animation handlers.
 */
#include "View/FTUEView.h"

#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::FTUEView, Tessarin::TessarinView, Tessarin::FTUEViewFields>;
template struct engine::Callable<&Tessarin::FTUEView::HandleViewOpeningAnimationFinished>;
template struct engine::Callable<&Tessarin::FTUEView::HandlePopupOpeningAnimationFinished>;
template struct engine::Callable<&Tessarin::FTUEView::HandlePopupClosingAnimationFinished>;
template struct engine::Callable<&Tessarin::FTUEView::HandleAnimationFinished>;

namespace Tessarin {

void FTUEView::HandleViewOpeningAnimationFinished() {
  OnViewOpeningDone(*this);
  _isViewOpeningAnimationFinished = true;
}

void FTUEView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // When the view opens again, it counts as unfinished until the handler is called anew.
  _isViewOpeningAnimationFinished = false;
}

}  // namespace Tessarin
