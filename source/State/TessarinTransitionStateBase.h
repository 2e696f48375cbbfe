#pragma once
#include "State/Loading/FastLoading.h"
#include "State/TessarinStateBase.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

// A state that covers a long load with a view of the type T, which may be a persistent view or one of the
// session.
template <class T>
class TessarinTransitionStateBase : public TessarinStateBase {
 protected:
  // For a state that stays on the stack after its load. A second call has no effect, and the exit does the
  // same.
  void RestoreBackgroundLoadingSettings() { _fastLoading.reset(); }

  // Called by the entry. A state may call it to show the view again.
  void ShowTransitionView() {
    if (!_transitionView) _isPersistentView = GetServices().persistentUI->template FindView<T>() != nullptr;
    _transitionView = GetUI().template ShowView<T>();
  }

  Ref<T> _transitionView;

 private:
  void EnterBase() final {
    TessarinStateBase::EnterBase();
    EnterTransitionState();
  }
  void ExitBase() final {
    RestoreBackgroundLoadingSettings();
    TessarinStateBase::ExitBase();
    if (_transitionView) GetUI().CloseView(_transitionView.get());
  }
  void EnterTransitionState() {
    _fastLoading.emplace();
    ShowTransitionView();
  }
  BaseUISubsystem& GetUI() const {
    if (_isPersistentView) return *GetServices().persistentUI;
    return *GetServices().sessionUI;
  }

  std::optional<FastLoading> _fastLoading;
  bool _isPersistentView = false;
};

}  // namespace Tessarin
