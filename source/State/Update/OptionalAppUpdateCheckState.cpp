/*
 * Plugs the world map's rules into the shared check: a mandatory update counts, and so does an
 * optional one that wasn't declined. When there is none, a second task compares the modifiers in
 * use with the authorized ones and either forces a reboot or sets the transition to the done
 * state.
 */
#include "State/Update/OptionalAppUpdateCheckState.h"

#include "State/StateRoles.h"
#include "State/Update/AppVersionController.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

OptionalAppUpdateCheckState::OptionalAppUpdateCheckState()
    : AppUpdateCheckStateBase("worldmap", "optional_app_update_check") {}

bool OptionalAppUpdateCheckState::IsUpdateAvailable(const AppVersionController& appVersionController) const {
  return appVersionController.IsANewUpdateAvailable() && IsInState<IWorldMapState>();
}

void OptionalAppUpdateCheckState::OnUpToDate() { forget(CheckForContentModifierUpdate()); }

Task<> OptionalAppUpdateCheckState::CheckForContentModifierUpdate() {
  const List<Text> inUse = GetServices().vantorContent->GetModifiersInUse();
  // As sets, the two lists compare equal whatever their order or duplicates.
  const std::set<Text> appliedIds(inUse.begin(), inUse.end());
  const auto authorizedIds = co_await GetServices().vantorContent->FetchAuthorizedModifiers();

  RebootController& rebootController = *GetServices().rebootController;
  // Without an answer nothing counts as out of date, so a failed fetch doesn't cause a reboot.
  const bool isOutOfDate = authorizedIds && *authorizedIds != appliedIds;
  // The insertion runs only for a differing set and reports false when that set is already
  // recorded. If {a, b} still differs after its reboot, the check therefore ends normally instead
  // of rebooting in a loop.
  if (isOutOfDate && sModifierIdsRebootedFor->insert(*authorizedIds).second)
    forget(rebootController.ForceRebootAsync());
  else
    _nextTransition = Transition::Inner<OptionalAppUpdateCheckDoneState>();
}

}  // namespace Tessarin
