/*
 * Keeps a history of the places that were left and walks it backwards. Leaving a backable state
 * pushes its place, GoBack() pops the newest one and hands it to the GoToController, and entering
 * a state decides whether that trip has ended. The flag _isBackInProgress links the handlers:
 * exits are not pushed while it is set, or going back would bounce the player between two screens.
 */
#include "State/Navigation/GoBackController.h"

#include "Data/Configurations/ScreenConfigurations.h"
#include "State/Navigation/GoToController.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

namespace {

GoToData CreateGoToFromContext(const StateContext& context) {
  return {.location = reflect::nameOf(context.Type), .focus = context.Focus};
}

// Not symmetric: a blank focus in the arrival place accepts any focus, while a blank current focus
// matches only a blank one.
bool HasArrived(const StateContext& currentState, const StateContext& arrivalState) {
  return currentState.Type == arrivalState.Type &&
         (isBlank(arrivalState.Focus) || currentState.Focus == arrivalState.Focus);
}

}  // namespace

GoBackController::GoBackController(StateContext rootBackData, const GoBackConfiguration& goBackConfiguration,
                                   std::shared_ptr<GoToController> goToController,
                                   TessarinStateMachine& stateMachine)
    : _goToController(std::move(goToController)),
      _stateMachine(&stateMachine),
      _backStack(goBackConfiguration.BackStackCapacity),
      _rootBackData(std::move(rootBackData)) {
  stateMachine.OnStateEnter.add(this, &GoBackController::HandleStateEnter);
  stateMachine.OnStateExit.add(this, &GoBackController::HandleStateExit);
}

void GoBackController::Dispose() {
  if (!_stateMachine) return;
  _stateMachine->OnStateEnter.remove(this);
  _stateMachine->OnStateExit.remove(this);
}

void GoBackController::GoBack() {
  StateContext destination = _rootBackData;
  // With an empty stack the root place is the destination, and HandleStateEnter() recognises that
  // arrival by its root check.
  if (_backStack.GetCount() > 0) _currentTarget = destination = _backStack.Pop();
  _goToController->GoToLocation(CreateGoToFromContext(destination));
  _isBackInProgress = true;
}

void GoBackController::HandleStateEnter(TessarinStateBase& state) {
  const auto* backable = dynamic_cast<const IBackableState*>(&state);
  if (!backable) return;
  const StateContext current = backable->GetBackStateData();
  if (_isBackInProgress && _currentTarget && HasArrived(current, *_currentTarget)) {
    _currentTarget.reset();
    _isBackInProgress = false;
  }
  if (HasArrived(current, _rootBackData)) {
    ClearStack();
    _isBackInProgress = false;
  }
}

void GoBackController::HandleStateExit(TessarinStateBase& state) {
  const auto* backable = dynamic_cast<const IBackableState*>(&state);
  // With A and B stored, going back from C pops B. C is not pushed while the flag is set, so only
  // A remains.
  if (backable && !_isBackInProgress) _backStack.Push(backable->GetBackStateData());
}

}  // namespace Tessarin
