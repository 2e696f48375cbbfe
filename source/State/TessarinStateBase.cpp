/*
 * Takes a game state through its entry and exit, and ties its popups and tasks to the time between
 * them. Access to the services passes through IsActive(), so a task that resumes too late is
 * cancelled there.
 */
#include "State/TessarinStateBase.h"

#include "State/Navigation/GoBackController.h"
#include "State/StartUp/RetryPopup.h"
#include "View/Popups/PopupController.h"
#include "framework/ErrorCollector.h"

namespace Tessarin {

void TessarinStateBase::Enter(const std::optional<Args>& args) {
  // Without new arguments, the state keeps those it had.
  if (args) _args = *args;
  PrepareEntry();
  EnterBase();
  OnEnter();
}

// Does all steps even if one throws, so that the state never stays subscribed and its view never stays open.
void TessarinStateBase::Exit() {
  Aldoran::ErrorCollector errors;
  // Listening ends and the token stops before any hook runs, so events and tasks can't work on a
  // state that is half closed.
  StopListening();
  _exit.request_stop();
  errors.Try([this] { ExitBase(); });
  errors.Try([this] { OnExit(); });
  // Reports the collected errors only now, after both hooks have had their turn.
  errors.Throw();
}

void TessarinStateBase::EnterBase() { GetTessarinStateMachine().OnStateEnter(*this); }
void TessarinStateBase::ExitBase() {
  GetTessarinStateMachine().OnStateExit(*this);
  for (const auto& popup : GetOpenPopups()) GetServices().popupController->TryToCancelPopup(popup);
}

TessarinStateMachine& TessarinStateBase::GetTessarinStateMachine() const {
  if (!IsActive()) throw TaskCancelled();
  // The static cast is valid because IsActive() has just checked the machine's type.
  return static_cast<TessarinStateMachine&>(*GetStateMachine());
}

bool TessarinStateBase::IsActive() const {
  const auto* machine = dynamic_cast<const TessarinStateMachine*>(GetStateMachine());
  return machine && !machine->IsDisposed() &&
         std::ranges::any_of(machine->GetStateStack(),
                             [this](const auto& state) { return state.get() == this; });
}

void TessarinStateBase::ShowPopup(const Aldoran::UI::ViewType& type, std::shared_ptr<PopupData> popup) {
  GetOpenPopups();  // Forgets those that have closed.
  // Remembered before it is shown, so ExitBase() can also cancel a popup that is still waiting.
  _popups.push_back(popup);
  GetServices().popupController->ShowPopup(type, std::move(popup));
}

const std::vector<std::shared_ptr<PopupData>>& TessarinStateBase::GetOpenPopups() {
  std::erase_if(_popups, [this](const auto& popup) {
    return !GetServices().popupController->IsShownOrWaiting(*popup);
  });
  return _popups;
}

bool TessarinStateBase::GoBack() {
  GetServices().goBackController->GoBack();
  return true;
}

Task<> TessarinStateBase::KeepTryingAsync(std::function<Task<bool>()> step) {
  return RepeatUntilDoneAsync(GetServices().popupController.get(), std::move(step), GetExitToken());
}

}  // namespace Tessarin
