#include "State/Update/OptionalAppUpdateCheckState.h"

#include "State/StateRoles.h"
#include "State/Update/AppVersionController.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

const LoopHook OptionalAppUpdateCheckState::atShutDown(LoopPlace::ShutDownServices,
                                                       [] { sModifierIdsRebootedFor.clear(); });

OptionalAppUpdateCheckState::OptionalAppUpdateCheckState()
    : AppUpdateCheckStateBase("worldmap", "optional_app_update_check") {}

bool OptionalAppUpdateCheckState::IsUpdateAvailable(const AppVersionController& appVersionController) const {
  return appVersionController.IsANewUpdateAvailable() && IsInState<IWorldMapState>();
}

void OptionalAppUpdateCheckState::OnUpToDate() { forget(CheckForContentModifierUpdate()); }

Task<> OptionalAppUpdateCheckState::CheckForContentModifierUpdate() {
  const List<Text> inUse = GetTessarinStateMachine().GetVantorContent().GetModifiersInUse();
  const std::set<Text> appliedIds(inUse.begin(), inUse.end());
  const auto authorizedIds = co_await GetTessarinStateMachine().GetVantorContent().FetchAuthorizedModifiers();

  RebootController& rebootController = GetTessarinStateMachine().GetRebootController();
  const bool isOutOfDate = authorizedIds && *authorizedIds != appliedIds;
  if (isOutOfDate && sModifierIdsRebootedFor.insert(*authorizedIds).second)
    forget(rebootController.ForceRebootAsync());
  else
    _nextTransition = Transition::Inner<OptionalAppUpdateCheckDoneState>();
}

}  // namespace Tessarin
