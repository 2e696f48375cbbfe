/*
 * Shows the news view while the state is active: back requests leave the state, go-to requests are
 * passed to the go-to controller.
 */
#include "State/Menus/NewsState.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Inbox/NewsView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void NewsState::OnEnter() {
  // Borrows the sprites controller of the map's events, so this state must run inside a
  // WorldMapState.
  _newsView = GetServices().sessionUI->ShowView<NewsView>(
      {GetOuterState<WorldMapState>()->GetMap().GetEventsSpritesController()->GetWwwSpritesController()});
  _newsView->OnBackRequested.add(this, &NewsState::GoBack);
  _newsView->OnGoToRequested.add(
      this, [this](const GoToData& goTo) { GetServices().goToController->GoToLocation(goTo); });
}

void NewsState::OnExit() { GetServices().sessionUI->CloseView(_newsView.get()); }

}  // namespace Tessarin
