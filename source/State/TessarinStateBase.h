#pragma once
#include "State/TessarinStateMachine.h"
#include "framework/HSM/State.h"

namespace Tessarin {

// Base of the game's states:
//
//   class ShopState final : public TessarinStateBase {
//    public:
//     struct Parameters { Text OfferId; };           // optional: Transition::Sibling<ShopState>({.OfferId = id})
//    private:
//     void OnEnter() override {
//       _view = GetServices().sessionUI->ShowView<ShopView>({.OfferId = GetParameters<Parameters>().OfferId});
//       _view->OnBuyRequested.add(this, &ShopState::Buy);
//     }
//     void OnExit() override { GetServices().sessionUI->CloseView(_view.get()); }
//   };
//
// The hooks need not call those of this class. The machine's listeners hear of the state just before each hook.
//
// A state never has to unsubscribe. Just before its OnExit(), and when the session ends, every Ref to it turns null,
// so it hears nothing more of what it has subscribed to with `this`.
class TessarinStateBase : public State {
 public:
  using Parameters = Aldoran::NoParameters;

 protected:
  void OnEnter() override {}
  void OnExit() override {}

  // For the few states that have to know something before the machine's listeners hear of them, such as what
  // GetBackStateData() is to return. OnEnter() follows.
  virtual void PrepareEntry() {}

  // What the transition has given, for as long as the state exists.
  template <class OwnParameters>
  const OwnParameters& GetParameters() const {
    return _args.Read<OwnParameters>();
  }

  // From the entry to the end of the exit. A task may outlive its state's time on the stack, and the session: then
  // these two throw TaskCancelled, which ends it quietly. So ask again after every wait.
  TessarinStateMachine& GetTessarinStateMachine() const;
  const SessionServices& GetServices() const { return GetTessarinStateMachine().GetServices(); }
  bool IsActive() const;  // True while the state is on the stack of a session that still runs.

  // Stops at the exit. Give it to what a task must not leave behind, such as a popup.
  std::stop_token GetExitToken() const { return _exit.get_token(); }
  // Sends the player back to where he came from. True, so that a screen's OnBackRequested can call it.
  bool GoBack();

  // RepeatUntilDoneAsync() of StartUp/RetryPopup.h, for as long as the state is on the stack.
  Task<> KeepTryingAsync(std::function<Task<bool>()> step);

  // These tell the machine's listeners. A base class of several states adds here what none of them may skip.
  virtual void EnterBase();
  virtual void ExitBase();

 private:
  friend class TessarinStateMachine;
  void Enter(const std::optional<Args>& args) final;
  void Exit() final;
  void OnEnter(const Args&) final {}  // Never called: OnEnter() is the only entry hook of a game state.
  void StopListening() { expire(); }

  Args _args;
  std::stop_source _exit;
};

}  // namespace Tessarin
