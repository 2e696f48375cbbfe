#pragma once
#include <set>

#include "State/Update/AppUpdateCheckStateBase.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// Runs whenever the world map has loaded. It offers a newer application. Then it checks whether the player
// should still have the content modifiers that are in use. If not, the game reboots. Without a reboot, the
// check ends in OptionalAppUpdateCheckDoneState.
class OptionalAppUpdateCheckState final : public AppUpdateCheckStateBase {
 public:
  OptionalAppUpdateCheckState();

 private:
  bool IsUpdateAvailable(const AppVersionController& appVersionController) const override;
  void OnUpToDate() override;
  Task<> CheckForContentModifierUpdate();

  // The sets of modifier ids for which the game has rebooted. There is only one reboot for each, because a
  // modifier that changes none of our documents never comes into use.
  static inline Static<std::set<std::set<Text>>> sModifierIdsRebootedFor;
};

// Tells the states around it that the check is over.
class OptionalAppUpdateCheckDoneState final : public TessarinStateBase {};

}  // namespace Tessarin
