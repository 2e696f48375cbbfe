#include "State/Update/AppUpdateState.h"

#include "State/Update/AppVersionController.h"
#include "State/Update/OptionalAppUpdateCheckState.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/TessarinPersistentUISubsystem.h"

namespace Tessarin {

constexpr const char* kAppUpdateStep = "app_update_state";

void AppUpdateState::OnEnter(const Args& args) {
  TessarinStateBase::OnEnter(args);
  SetupAppUpdateView();
  if (const auto context = args.TryGet<std::string>(0)) _loadingStepContext = *context;
  GetTessarinStateMachine().GetLoadingTimeHelper().BeginStep(_loadingStepContext, kAppUpdateStep);
}

void AppUpdateState::OnExit() {
  TessarinStateBase::OnExit();
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  machine.GetLoadingTimeHelper().EndStep(_loadingStepContext, kAppUpdateStep);
  if (_appUpdateView) machine.GetPersistentUI().CloseView(_appUpdateView.get());
}

void AppUpdateState::SetupAppUpdateView() {
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  const auto goOn = [state = Ref(this)] {
    if (state) state->HandleContinueRequested();
  };
  _appUpdateView = machine.GetPersistentUI().ShowView<AppUpdateView>(Args(AppUpdateView::Parameters{
      .IsMandatory = machine.GetAppVersionController().IsANewMandatoryUpdateAvailable(),
      .ContinueHandler = goOn}));
}

void AppUpdateState::HandleContinueRequested() {
  GetTessarinStateMachine().GetAppVersionController().DeclineOptionalUpdate();
  _nextTransition = Transition::Sibling<OptionalAppUpdateCheckState>();
}

}  // namespace Tessarin
