#pragma once
#include <set>

#include "State/Update/AppUpdateCheckStateBase.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// Runs whenever the world map has loaded. It offers a newer application, and then sees whether the backend
// still gives the player the content modifiers that are in use. Others take a reboot; without one the check
// ends in OptionalAppUpdateCheckDoneState.
class OptionalAppUpdateCheckState final : public AppUpdateCheckStateBase {
 public:
  OptionalAppUpdateCheckState();

 private:
  bool IsUpdateAvailable(const AppVersionController& appVersionController) const override;
  void OnUpToDate() override;
  Task<> CheckForContentModifierUpdate();

  // A modifier that changes none of our documents never comes into use, however often the game reboots. So each
  // set of ids gets one reboot while the program runs.
  static inline Static<std::set<std::set<Text>>> sModifierIdsRebootedFor;
};

// Tells the states around it that the check is over.
class OptionalAppUpdateCheckDoneState final : public TessarinStateBase {};

}  // namespace Tessarin
