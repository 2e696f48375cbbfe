#pragma once
#include "State/TessarinStateMachine.h"
#include "framework/HSM/State.h"
#include "framework/UI/ViewType.h"

namespace Tessarin {

struct PopupData;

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
// The hooks need not call those of this class. The machine's listeners are called just before each hook.
//
// A state never has to unsubscribe. Just before its OnExit(), and when the session ends, every Ref to it
// becomes null, so events that were subscribed with `this` no longer reach it.
class TessarinStateBase : public State {
 public:
  using Parameters = Aldoran::NoParameters;

 protected:
  void OnEnter() override {}
  void OnExit() override {}

  // For the few states that must set something before the machine's listeners are called, such as the result
  // of GetBackStateData(). OnEnter() follows.
  virtual void PrepareEntry() {}

  // The parameters of the transition. They are valid as long as the state exists.
  template <class OwnParameters>
  const OwnParameters& GetParameters() const {
    return _args.Read<OwnParameters>();
  }

  // Available from the entry to the end of the exit. A task may outlive its state's time on the stack, and
  // even the session: then these two throw TaskCancelled, which ends it without an error. So call them again
  // after every wait.
  TessarinStateMachine& GetTessarinStateMachine() const;
  const SessionServices& GetServices() const { return GetTessarinStateMachine().GetServices(); }
  bool IsActive() const;  // True while the state is on the stack of a session that still runs.

  // It is stopped at the exit. Pass it to everything that must end with the state, such as a popup.
  std::stop_token GetExitToken() const { return _exit.get_token(); }
  // Leads the player back to the last place. Returns true, so that it can be used for a screen's
  // OnBackRequested.
  bool GoBack();

  // Opens a popup over the screen. It is closed with the state, because nobody would react to its buttons
  // afterwards.
  template <class TPopup>
  void ShowPopup(typename TPopup::Parameters popup) {
    ShowPopup(Aldoran::UI::ViewType::Of<TPopup>(), std::move(popup));
  }
  // Those that are shown, or will be.
  const std::vector<std::shared_ptr<PopupData>>& GetOpenPopups();

  // RepeatUntilDoneAsync() of StartUp/RetryPopup.h. It ends when the state leaves the stack.
  Task<> KeepTryingAsync(std::function<Task<bool>()> step);

  // These call the machine's listeners. A base class of several states can override them for steps that no
  // derived state may skip.
  virtual void EnterBase();
  virtual void ExitBase();

 private:
  friend class TessarinStateMachine;
  void Enter(const std::optional<Args>& args) final;
  void Exit() final;
  void OnEnter(const Args&) final {}  // Never called: OnEnter() is the only entry hook of a game state.
  void StopListening() { expire(); }
  void ShowPopup(const Aldoran::UI::ViewType& type, std::shared_ptr<PopupData> popup);

  Args _args;
  std::vector<std::shared_ptr<PopupData>> _popups;
  std::stop_source _exit;
};

}  // namespace Tessarin
