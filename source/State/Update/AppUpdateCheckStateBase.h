#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

class AppVersionController;

// Checks for a newer version of the application. When there is one that matters here, the update screen
// replaces this state.
class AppUpdateCheckStateBase : public TessarinStateBase {
 protected:
  // The duration of the check is reported as this loading step.
  AppUpdateCheckStateBase(std::string loadingStepContext, std::string loadingStepId)
      : _loadingStepContext(std::move(loadingStepContext)), _loadingStepId(std::move(loadingStepId)) {}

  void OnEnter() final;
  Transition GetTransition() override { return _nextTransition; }

  virtual bool IsUpdateAvailable(const AppVersionController& appVersionController) const = 0;
  virtual void OnUpToDate() = 0;

  Transition _nextTransition;

 private:
  Task<> CheckForAppUpdate();
  void OnUpdateAvailable();

  std::string _loadingStepContext;
  std::string _loadingStepId;
};

}  // namespace Tessarin
