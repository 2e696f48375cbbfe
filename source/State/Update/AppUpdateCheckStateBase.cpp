#include "State/Update/AppUpdateCheckStateBase.h"

#include "State/Errors/ErrorHandler.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Update/AppUpdateState.h"
#include "State/Update/AppVersionController.h"

namespace Tessarin {

void AppUpdateCheckStateBase::OnEnter() {
  TessarinStateBase::OnEnter();
  forget(CheckForAppUpdate());
}

Task<> AppUpdateCheckStateBase::CheckForAppUpdate() {
  GetTessarinStateMachine().GetLoadingTimeHelper().BeginStep(_loadingStepContext, _loadingStepId);
  co_await GetTessarinStateMachine().GetAppVersionController().CheckForAppUpdate(
      &ErrorHandler::SilentRetryHandler);
  if (IsUpdateAvailable(GetTessarinStateMachine().GetAppVersionController()))
    OnUpdateAvailable();
  else
    OnUpToDate();
  GetTessarinStateMachine().GetLoadingTimeHelper().EndStep(_loadingStepContext, _loadingStepId);
}

void AppUpdateCheckStateBase::OnUpdateAvailable() {
  _nextTransition = Transition::Sibling<AppUpdateState>(_loadingStepContext);
}

}  // namespace Tessarin
