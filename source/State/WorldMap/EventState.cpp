/*
 * Shows the events view for as long as the state machine's target context is Event. A back request
 * doesn't leave the state directly: it changes the target to Idle, and GetTransition notices that
 * the next time it is asked. Whatever else changes the target ends the state in the same way.
 */
#include "State/WorldMap/EventState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Templates/Databases.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/WorldMap/IdleState.h"
#include "View/Events/EventView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void EventState::OnEnter() {
  const SessionServices& services = GetServices();
  const Ref<MultiSourceSpriteController> pictures = services.missionBannerSpriteController.get();
  _eventView = services.sessionUI->ShowView<EventView>(
      {.EventsSpritesController = pictures,
       .UserId = services.vantorLoginHelper->GetVantorUserId(),
       .BackgroundSpriteController = pictures,
       .LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase});
  // The subscription is skipped when no view was returned.
  if (_eventView) _eventView->OnBackRequested.add(this, &EventState::HandleBackRequested);
}

void EventState::OnExit() { GetServices().sessionUI->CloseView(_eventView.get()); }

bool EventState::HandleBackRequested() {
  GetTessarinStateMachine().SetTargetContext(ContextType::Idle);
  return true;
}

// IdleState follows for each target other than Event, not just for Idle.
Transition EventState::GetTransition() {
  return GetTessarinStateMachine().GetTargetContext().Type == ContextType::Event
             ? Transition::None()
             : Transition::Sibling<IdleState>();
}

}  // namespace Tessarin
