/*
 * Polls the Escape key and passes a press down through the views of two UI subsystems. Update
 * reads the tutorial's state once for both, and OfferBackKey returns whether a view took the
 * press, which decides if the session's views are asked at all.
 */
#include "State/BackButtonController.h"

#include "Data/Tutorial/IFTUEController.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/TessarinView.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"

namespace Tessarin {

namespace {

// Layers 5, 20 and 5 are asked as 20 first, then both of 5 in the order of GetViews. A hidden
// view, or one that is no TessarinView, is passed over and doesn't block those below.
bool OfferBackKey(const BaseUISubsystem& ui, bool isFTUEPlaying) {
  std::multimap<std::int32_t, View*, std::greater<>> views;  // keeps the order within a layer
  for (View* view : ui.GetViewController()->GetViews())
    views.emplace(view->GetCanvas().sortingLayerValue(), view);
  for (const auto& [layer, view] : views) {
    auto* gameView = dynamic_cast<TessarinView*>(view);
    if (gameView && gameView->IsVisible() && gameView->BackRequested(isFTUEPlaying)) return true;
  }
  return false;
}

}  // namespace

BackButtonController::BackButtonController(std::shared_ptr<TessarinPersistentUISubsystem> persistentUI,
                                           std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                                           Ref<IFTUEController> ftueController)
    : _persistentUI(std::move(persistentUI)),
      _sessionUI(std::move(sessionUI)),
      _ftueController(std::move(ftueController)) {}

void BackButtonController::Update() {
  if (!Input::wentDown(Key::Escape)) return;
  const bool isFTUEPlaying = _ftueController && _ftueController->IsAnyFTUEFlowSequencePlaying();
  if (!OfferBackKey(*_persistentUI, isFTUEPlaying)) OfferBackKey(*_sessionUI, isFTUEPlaying);
}

}  // namespace Tessarin
