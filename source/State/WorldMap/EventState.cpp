#include "State/WorldMap/EventState.h"

#include "State/WorldMap/IdleState.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void EventState::OnEnter() {
  _eventView = dynamic_cast<TessarinView*>(GetServices().sessionUI->ShowView(ViewType{"EventView"}));
  if (_eventView) _eventView->OnBackRequested.add(this, &EventState::HandleBackRequested);
}

void EventState::OnExit() { GetServices().sessionUI->CloseView(_eventView.get()); }

bool EventState::HandleBackRequested() {
  GetTessarinStateMachine().SetTargetContext(ContextType::Idle);
  return true;
}

Transition EventState::GetTransition() {
  return GetTessarinStateMachine().GetTargetContext().Type == ContextType::Event
             ? Transition::None()
             : Transition::Sibling<IdleState>();
}

}  // namespace Tessarin
