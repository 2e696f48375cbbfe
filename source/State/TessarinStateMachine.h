#pragma once
#include "Core/RebootController.h"
#include "State/Navigation/StateContext.h"
#include "State/SessionServices.h"
#include "framework/HSM/StateMachine.h"

namespace Tessarin {

class TessarinStateBase;

// Runs the game's states, and gives them access to the services of the session. SessionWiring creates and
// disposes it, and the session updates it in every frame.
class TessarinStateMachine final : public StateMachine, public IRebootHandler, public IDisposable {
 public:
  // The wiring continues to fill the services after this call. They are complete before the first state is
  // entered.
  explicit TessarinStateMachine(std::shared_ptr<const SessionServices> services)
      : _services(std::move(services)) {}

  const SessionServices& GetServices() const { return *_services; }

  // The place to which the game has to go. States read it when they are asked for a transition. It is never
  // cleared.
  const StateContext& GetTargetContext() const { return *_targetContext; }
  void SetTargetContext(ContextType type, Text focus = {}) { *_targetContext = {type, std::move(focus)}; }
  // For the GoToController, which also changes it.
  const std::shared_ptr<StateContext>& ShareTargetContext() { return _targetContext; }

  // Every session begins without an account. In this mode nothing is saved to the backend, and analytics
  // don't name the player.
  bool IsAnonymousMode() const { return _anonymousMode; }
  void SetAnonymousMode(bool isAnonymous);

  // For work that continues after its state has exited. A reboot waits for it. A failure is only logged.
  void RunExitTask(Task<> task);
  bool IsRunningExitTasks() const;

  Event<TessarinStateBase&> OnStateEnter, OnStateExit;
  bool IsLoadingSessionForFirstTime = false;  // False after a reboot.

  Task<> TriggerBeforeReboot() override;
  Task<> TriggerReboot() override;

  // Call these at the end of the session, in this order. The states stop listening but don't exit, so their
  // screens stay open until the next session begins.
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
