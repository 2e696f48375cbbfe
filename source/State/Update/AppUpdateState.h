#pragma once
#include "State/Loading/LoadingTimeHelper.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class AppUpdateView;

// Shows the update screen. The player can put an optional update off, and the optional check goes on; from a
// mandatory one no way leads on.
class AppUpdateState final : public TessarinStateBase {
 public:
  struct Parameters {
    // The time spent on this screen is reported as a loading step of this context.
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
