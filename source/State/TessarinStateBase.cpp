#include "State/TessarinStateBase.h"

#include "State/StartUp/RetryPopup.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {

void TessarinStateBase::OnEnter() { GetTessarinStateMachine().OnStateEnter(*this); }
void TessarinStateBase::OnEnter(const Args&) { GetTessarinStateMachine().OnStateEnter(*this); }
void TessarinStateBase::OnExit() {
  _exit.request_stop();
  GetTessarinStateMachine().OnStateExit(*this);
}

TessarinStateMachine& TessarinStateBase::GetTessarinStateMachine() const {
  if (!IsActive()) throw TaskCancelled();
  return static_cast<TessarinStateMachine&>(*GetStateMachine());
}

bool TessarinStateBase::IsActive() const {
  const auto* machine = dynamic_cast<const TessarinStateMachine*>(GetStateMachine());
  return machine && !machine->IsDisposed() &&
         std::ranges::any_of(machine->GetStateStack(),
                             [this](const auto& state) { return state.get() == this; });
}

Task<> TessarinStateBase::KeepTryingAsync(std::function<Task<bool>()> step) {
  return RepeatUntilDoneAsync(&GetTessarinStateMachine().GetPopupController(), std::move(step),
                              GetExitToken());
}

}  // namespace Tessarin
