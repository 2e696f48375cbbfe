/*
 * Shows the update view from entry to exit and measures that time as a loading step. The view's
 * continue handler marks the update as declined and fills _nextTransition, which GetTransition
 * returns.
 */
#include "State/Update/AppUpdateState.h"

#include "State/Update/AppVersionController.h"
#include "State/Update/OptionalAppUpdateCheckState.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/TessarinPersistentUISubsystem.h"

namespace Tessarin {

constexpr const char* kAppUpdateStep = "app_update_state";

void AppUpdateState::OnEnter() {
  SetupAppUpdateView();
  GetServices().loadingTimeHelper->BeginStep(GetParameters<Parameters>().LoadingStepContext, kAppUpdateStep);
}

void AppUpdateState::OnExit() {
  const SessionServices& services = GetServices();
  services.loadingTimeHelper->EndStep(GetParameters<Parameters>().LoadingStepContext, kAppUpdateStep);
  if (_appUpdateView) services.persistentUI->CloseView(_appUpdateView.get());
}

void AppUpdateState::SetupAppUpdateView() {
  const SessionServices& services = GetServices();
  // The handler tests the reference before use, so a call without a live state does nothing.
  const auto goOn = [state = Ref(this)] {
    if (state) state->HandleContinueRequested();
  };
  _appUpdateView = services.persistentUI->ShowView<AppUpdateView>(
      {.IsMandatory = services.appVersionController->IsANewMandatoryUpdateAvailable(),
       .ContinueHandler = goOn});
}

void AppUpdateState::HandleContinueRequested() {
  // The refusal must be recorded before the optional check runs again, or that check would find
  // the same version undeclined and lead straight back to this screen.
  GetServices().appVersionController->DeclineOptionalUpdate();
  _nextTransition = Transition::Sibling<OptionalAppUpdateCheckState>();
}

}  // namespace Tessarin
