/*
 * Entering the state starts a task that queries the version controller and then branches through
 * the subclass: IsUpdateAvailable decides between the update screen and OnUpToDate. GetTransition
 * hands out _nextTransition, which stays as constructed until one of the branches fills it.
 */
#include "State/Update/AppUpdateCheckStateBase.h"

#include "State/Errors/ErrorHandler.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Update/AppUpdateState.h"
#include "State/Update/AppVersionController.h"

namespace Tessarin {

void AppUpdateCheckStateBase::OnEnter() { forget(CheckForAppUpdate()); }

Task<> AppUpdateCheckStateBase::CheckForAppUpdate() {
  GetServices().loadingTimeHelper->BeginStep(_loadingStepContext, _loadingStepId);
  co_await GetServices().appVersionController->CheckForAppUpdate(&ErrorHandler::SilentRetryHandler);
  if (IsUpdateAvailable(*GetServices().appVersionController))
    OnUpdateAvailable();
  else
    OnUpToDate();
  GetServices().loadingTimeHelper->EndStep(_loadingStepContext, _loadingStepId);
}

void AppUpdateCheckStateBase::OnUpdateAvailable() {
  // The context travels along, so the update screen reports its time under the same context as
  // this check.
  _nextTransition = Transition::Sibling<AppUpdateState>({_loadingStepContext});
}

}  // namespace Tessarin
