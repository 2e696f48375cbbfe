#pragma once
#include "State/Loading/LoadingTimeHelper.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class AppUpdateView;

// The update screen. The player can postpone an optional update; then the optional check continues. A
// mandatory update can't be skipped.
class AppUpdateState final : public TessarinStateBase {
 public:
  struct Parameters {
    // The time on this screen is reported as a loading step with this context.
    std::string LoadingStepContext = LoadingTimeHelper::kAppBootContext;
  };

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override { return _nextTransition; }

 private:
  void SetupAppUpdateView();
  void HandleContinueRequested();

  Transition _nextTransition;
  Ref<AppUpdateView> _appUpdateView;
};

}  // namespace Tessarin
