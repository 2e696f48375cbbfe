#pragma once
#include "State/Navigation/StateContext.h"
#include "Utilities/Collections/ShiftingStack.h"
#include "framework/IDisposable.h"

namespace Tessarin {

class GoToController;
class TessarinStateBase;
class TessarinStateMachine;
struct GoBackConfiguration;

// Remembers the last places that the player has left, which are those of the IBackableStates, and leads him
// back to them. Before the oldest one comes the root place. Arriving there clears the history.
class GoBackController final : public Service, public IDisposable {
 public:
  GoBackController(StateContext rootBackData, const GoBackConfiguration& goBackConfiguration,
                   std::shared_ptr<GoToController> goToController, TessarinStateMachine& stateMachine);
  void Dispose() override;

  void GoBack();
  void ClearStack() { _backStack.Clear(); }

 private:
  void HandleStateEnter(TessarinStateBase& state);
  void HandleStateExit(TessarinStateBase& state);

  std::shared_ptr<GoToController> _goToController;
  Ref<TessarinStateMachine> _stateMachine;
  ShiftingStack<StateContext> _backStack;
  StateContext _rootBackData;
  std::optional<StateContext> _currentTarget;  // The place that GoBack() is leading to.
  bool _isBackInProgress = false;              // Places that are left meanwhile are not remembered.
};

}  // namespace Tessarin
