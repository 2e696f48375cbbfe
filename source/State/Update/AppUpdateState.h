#pragma once
#include "State/Loading/LoadingTimeHelper.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class AppUpdateView;

// Shows the update screen. The player can put an optional update off, and the optional check goes on; from a
// mandatory one no way leads on.
//
// Its argument is the context of the loading time, in which the time on this screen is a step of its own.
class AppUpdateState final : public TessarinStateBase {
 protected:
  void OnEnter(const Args& args) override;
  void OnExit() override;
  Transition GetTransition() override { return _nextTransition; }

 private:
  void SetupAppUpdateView();
  void HandleContinueRequested();

  Transition _nextTransition;
  Ref<AppUpdateView> _appUpdateView;
  std::string _loadingStepContext = LoadingTimeHelper::kAppBootContext;
};

}  // namespace Tessarin
