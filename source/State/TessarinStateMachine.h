#pragma once
#include "Core/RebootController.h"
#include "State/Navigation/StateContext.h"
#include "State/SessionServices.h"
#include "framework/HSM/StateMachine.h"

namespace Tessarin {

class TessarinStateBase;

// Runs the game's states, and is their way to the services of the session. The SessionWiring creates and
// disposes it, and the session updates it in every frame.
class TessarinStateMachine final : public StateMachine, public IRebootHandler, public IDisposable {
 public:
  // The wiring goes on filling the record after this call; it is complete before the first state is entered.
  explicit TessarinStateMachine(std::shared_ptr<const SessionServices> services)
      : _services(std::move(services)) {}

  const SessionServices& GetServices() const { return *_services; }

  // Where the game is to go. States read it when they are asked for a transition; nobody ever clears it.
  const StateContext& GetTargetContext() const { return *_targetContext; }
  void SetTargetContext(ContextType type, Text focus = {}) { *_targetContext = {type, std::move(focus)}; }
  // For the GoToController, which writes to it too.
  const std::shared_ptr<StateContext>& ShareTargetContext() { return _targetContext; }

  // Every session begins without an account: nothing is saved to the backend, and analytics name no player.
  bool IsAnonymousMode() const { return _anonymousMode; }
  void SetAnonymousMode(bool isAnonymous);

  // For work that goes on after its state has exited. A reboot waits for it; a failure is only logged.
  void RunExitTask(Task<> task);
  bool IsRunningExitTasks() const;

  Event<TessarinStateBase&> OnStateEnter, OnStateExit;
  bool IsLoadingSessionForFirstTime = false;  // False after a reboot.

  Task<> TriggerBeforeReboot() override;
  Task<> TriggerReboot() override;

  // At the end of the session, in this order. The states stop listening but don't exit: what they show stays
  // until the next session takes over.
  void Unload();
  void Dispose() override;
  bool IsDisposed() const { return _isDisposed; }

 private:
  std::shared_ptr<const SessionServices> _services;
  std::shared_ptr<StateContext> _targetContext = std::make_shared<StateContext>();
  std::vector<Task<>> _unloadingTasks;
  bool _anonymousMode = true;
  bool _isDisposed = false;
};

}  // namespace Tessarin
