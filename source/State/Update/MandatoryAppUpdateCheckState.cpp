/*
 * Narrows the shared check to mandatory updates. An optional one counts as up to date here, so
 * loading is entered and the offer is left to the optional check.
 */
#include "State/Update/MandatoryAppUpdateCheckState.h"

#include "State/Loading/LoadingState.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Update/AppVersionController.h"

namespace Tessarin {

MandatoryAppUpdateCheckState::MandatoryAppUpdateCheckState()
    : AppUpdateCheckStateBase(LoadingTimeHelper::kAppBootContext, "app_update_check") {}

bool MandatoryAppUpdateCheckState::IsUpdateAvailable(const AppVersionController& appVersionController) const {
  return appVersionController.IsANewMandatoryUpdateAvailable();
}

void MandatoryAppUpdateCheckState::OnUpToDate() { _nextTransition = Transition::InnerEntry<LoadingState>(); }

}  // namespace Tessarin
