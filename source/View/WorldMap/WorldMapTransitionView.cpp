/*
 * Shows a loading bar and tips, both given the localization provider at each opening. The progress
 * calls go straight to the bar, which keeps the count; this view holds none.
 */
#include "View/WorldMap/WorldMapTransitionView.h"

#include "View/Mission/LoadingBar.h"
#include "View/Mission/LoadingMessageWidget.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::WorldMapTransitionView, Tessarin::TessarinView,
                               Tessarin::WorldMapTransitionViewFields>;

namespace Tessarin {

void WorldMapTransitionView::SetTransitionVariation(WorldMapTransitionType) {
  _bootTransitionBackground->setActive(true);
}

void WorldMapTransitionView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _loadingBar->Setup(GetLocalizationProvider());
  _loadingTips->Setup(GetLocalizationProvider());
}

void WorldMapTransitionView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // Ends what the tips' Setup began. The bar has no teardown here, and closing doesn't reset it:
  // that takes a separate ResetLoadingBar call.
  _loadingTips->Teardown();
}

void WorldMapTransitionView::SetTotalSteps(int steps) { _loadingBar->SetTotalSteps(steps); }
void WorldMapTransitionView::ShowNextStep() { _loadingBar->UpdateStep(); }
void WorldMapTransitionView::FinishLoading() { _loadingBar->FinishLoading(); }
void WorldMapTransitionView::ResetLoadingBar() { _loadingBar->Reset(); }

}  // namespace Tessarin
