#pragma once
#include "State/Update/AppUpdateCheckStateBase.h"

namespace Tessarin {

// The last check before an account's game loads. Only an update that the player must take stops him here.
class MandatoryAppUpdateCheckState final : public AppUpdateCheckStateBase {
 public:
  MandatoryAppUpdateCheckState();

 private:
  bool IsUpdateAvailable(const AppVersionController& appVersionController) const override;
  void OnUpToDate() override;
};

}  // namespace Tessarin
