/*
 * Passes the loading progress on to the bar, and sets up the bar and the tips when the view starts
 * to open. Closing is held back for a few frames before the base class's own closing steps run.
 * The fade-out is a separate task that can be awaited.
 */
#include "View/Mission/MissionLoadView.h"

#include "View/Mission/LoadingBar.h"
#include "View/Mission/LoadingMessageWidget.h"
#include "engine/animation/ClipPlayer.h"

template struct reflect::Class<Tessarin::MissionLoadView, Tessarin::TessarinView,
                               Tessarin::MissionLoadViewFields>;

namespace Tessarin {
namespace {

constexpr int kFramesToWaitOnLoaded = 5;

}  // namespace

void MissionLoadView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _loadingBar->Setup(GetLocalizationProvider());
  _loadingTips->Setup(GetLocalizationProvider());
}

void MissionLoadView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // This only stops the clicks. The tips still change with time while the widget is updated.
  _loadingTips->Teardown();
}

// Waits until the bar looks full.
Steps MissionLoadView::DoClose() {
  for (int i = 0; i < kFramesToWaitOnLoaded; ++i) co_yield frame;
  co_yield TessarinView::DoClose();
}

void MissionLoadView::SetTotalSteps(int steps) { _loadingBar->SetTotalSteps(steps); }
void MissionLoadView::ShowNextStep() { _loadingBar->UpdateStep(); }
void MissionLoadView::FinishLoading() { _loadingBar->FinishLoading(); }
void MissionLoadView::ResetLoadingBar() { _loadingBar->Reset(); }

// Checks the clip once a frame, so the task completes in the first frame that finds it stopped.
Task<> MissionLoadView::StartScreenFadeOut() {
  _fadeAnimationComponent->play("UI_MissionLoad_FadeOut");
  while (_fadeAnimationComponent->playing()) co_await nextFrame();
}

}  // namespace Tessarin
