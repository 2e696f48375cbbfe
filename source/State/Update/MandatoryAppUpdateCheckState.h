#pragma once
#include "State/Update/AppUpdateCheckStateBase.h"

namespace Tessarin {

// The last check before the game is loaded for an account. It stops the player only for a mandatory update.
class MandatoryAppUpdateCheckState final : public AppUpdateCheckStateBase {
 public:
  MandatoryAppUpdateCheckState();

 private:
  bool IsUpdateAvailable(const AppVersionController& appVersionController) const override;
  void OnUpToDate() override;
};

}  // namespace Tessarin
