#pragma once
#include "State/TessarinStateMachine.h"
#include "framework/HSM/State.h"

namespace Tessarin {

// Base of the game's states. Their OnEnter() and OnExit() call these, which tell the machine's listeners.
class TessarinStateBase : public State {
 protected:
  void OnEnter() override;
  void OnEnter(const Args& args) override;
  void OnExit() override;

  // The way to all services, from the entry to the end of the exit. A task may outlive its state's time on the
  // stack, and the session: then this throws the error of a cancelled task, which ends it quietly. So ask again
  // after every wait.
  TessarinStateMachine& GetTessarinStateMachine() const;
  bool IsActive() const;  // on the stack of a session that still runs

  // Stops at the exit: for what a task must not leave behind, such as a popup.
  std::stop_token GetExitToken() const { return _exit.get_token(); }
  // RepeatUntilDoneAsync() of StartUp/RetryPopup.h, for as long as the state is on the stack.
  Task<> KeepTryingAsync(std::function<Task<bool>()> step);

 private:
  std::stop_source _exit;
};

}  // namespace Tessarin
