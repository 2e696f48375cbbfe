#pragma once
#include "State/Loading/FastLoading.h"
#include "State/TessarinStateBase.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

// A state that hides a long load behind a view of the type T, a persistent one or one of the session.
template <class T>
class TessarinTransitionStateBase : public TessarinStateBase {
 protected:
  void OnEnter() override {
    TessarinStateBase::OnEnter();
    EnterTransitionState();
  }
  void OnEnter(const Args& args) override {
    TessarinStateBase::OnEnter(args);
    EnterTransitionState();
  }
  void OnExit() override {
    _fastLoading.reset();
    TessarinStateBase::OnExit();
    if (_transitionView) GetUI().CloseView(_transitionView.get());
  }

  // Also for showing it once more.
  void ShowTransitionView() {
    if (!_transitionView)
      _isPersistentView = GetTessarinStateMachine().GetPersistentUI().template FindView<T>() != nullptr;
    _transitionView = GetUI().template ShowView<T>();
  }

  Ref<T> _transitionView;

 private:
  void EnterTransitionState() {
    _fastLoading.emplace();
    ShowTransitionView();
  }
  BaseUISubsystem& GetUI() const {
    const TessarinStateMachine& machine = GetTessarinStateMachine();
    if (_isPersistentView) return machine.GetPersistentUI();
    return machine.GetSessionUI();
  }

  std::optional<FastLoading> _fastLoading;
  bool _isPersistentView = false;
};

}  // namespace Tessarin
