/*
 * Covers the map during loading and keeps its post-processing switched off meanwhile. Update()
 * looks for the container until it is there, and OnExit() switches it on again.
 */
#include "State/WorldMap/WorldMapTransitionState.h"

#include "State/Update/OptionalAppUpdateCheckState.h"
#include "State/WorldMap/MainMenuState.h"
#include "State/WorldMap/WorldMapState.h"
#include "TechnicalArt/PostProcessingContainer.h"
#include "View/Toasts/IToastController.h"

namespace Tessarin {

void WorldMapTransitionState::OnEnter() {
  _transitionView->SetTransitionVariation(GetOuterState<WorldMapState>()->GetArrival().TransitionType);
  GetServices().toastController->PauseQueue();
}

void WorldMapTransitionState::OnExit() {
  if (_postProcessing) _postProcessing->SetVolumesActive(true);
}

void WorldMapTransitionState::Update(float) {
  // The container may appear only after some frames. Once it is found, the volumes are left alone
  // until the exit.
  if (_postProcessing) return;
  _postProcessing = GetOuterState<WorldMapState>()->GetPostProcessing()->GetPostProcessingContainer();
  if (_postProcessing && _postProcessing->AreVolumesActive()) _postProcessing->SetVolumesActive(false);
}

Transition WorldMapTransitionState::GetTransition() {
  // Tested first, because IsLoadingComplete() is still true then and would choose the update check
  // again.
  if (IsInInnerState<OptionalAppUpdateCheckDoneState>()) return Transition::Sibling<MainMenuState>();
  if (GetOuterState<WorldMapState>()->IsLoadingComplete())
    return Transition::InnerEntry<OptionalAppUpdateCheckState>();
  return Transition::None();
}

}  // namespace Tessarin
