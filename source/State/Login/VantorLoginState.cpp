#include "State/Login/VantorLoginState.h"

#include "Data/Backend/BackendCore.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Login/AttributionEvents.h"
#include "State/Login/VantorAnonymousState.h"
#include "State/Login/VantorLoggedInState.h"
#include "State/Login/VantorLoginHelper.h"
#include "Utilities/Logging/Loggers.h"
#include "View/ICustomerSupportController.h"
#include "View/StartUp/BootView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

using Aldoran::Vantor::Content::UpdateCheckResult;
using Aldoran::Vantor::Content::VantorContent;

static constexpr const char* kStep = "login";

void VantorLoginState::OnEnter() {
  TessarinStateBase::OnEnter();
  TessarinStateMachine& machine = GetTessarinStateMachine();
  machine.GetPersistentUI().ShowView<BootView>();
  AttributionEvents::SendInstallOnce();
  if (machine.IsAnonymousMode()) {
    if (machine.GetVantorLoginHelper().IsFirstLogin()) return;
    machine.SetAnonymousMode(false);
  }
  forget(KeepTryingAsync([this] { return LoginAsync(); }));
  machine.GetLoadingTimeHelper().BeginStep(LoadingTimeHelper::kAppBootContext, kStep);
}

void VantorLoginState::OnExit() {
  TessarinStateBase::OnExit();
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  if (!machine.IsAnonymousMode())
    machine.GetLoadingTimeHelper().EndStep(LoadingTimeHelper::kAppBootContext, kStep);
}

Transition VantorLoginState::GetTransition() {
  if (GetTessarinStateMachine().IsAnonymousMode()) return Transition::Sibling<VantorAnonymousState>();
  return _loggedIn ? Transition::Sibling<VantorLoggedInState>() : Transition::None();
}

Task<bool> VantorLoginState::LoginAsync() {
  if (!co_await AnnounceContentVersionAsync()) co_return false;
  const auto result =
      co_await GetTessarinStateMachine().GetVantorLoginHelper().StartLoginAsync(GetExitToken());
  if (!VantorLoginHelper::IsSuccess(result)) co_return false;
  const std::string userId = GetTessarinStateMachine().GetVantorLoginHelper().GetVantorUserId();
  Loggers::Flow->Log("Login success - id: " + userId);
  co_await StartServicesAsync(userId);
  co_return true;
}

// The login tells the version that the game is about to use, which may not be on the device yet.
Task<bool> VantorLoginState::AnnounceContentVersionAsync() {
  using enum UpdateCheckResult;
  const UpdateCheckResult result = co_await GetTessarinStateMachine().GetVantorContent().CheckForUpdate();
  if (result == ErrorNotReady || result == ErrorServiceFailure || result == ErrorServiceUnreachable ||
      result == ErrorUnknown)
    co_return false;

  const TessarinStateMachine& machine = GetTessarinStateMachine();
  const VantorContent& content = machine.GetVantorContent();
  const auto& update = content.GetAvailableUpdate().version;
  VantorContent::SetContentVersionHeader(machine.GetBackendCore().GetVantorCore(),
                                         update ? update : content.GetCurrentVersion());
  co_return true;
}

Task<> VantorLoginState::StartServicesAsync(std::string userId) {
  const std::string environment =
      GetTessarinStateMachine().GetBackendCore().GetVantorCore().GetConfig()->GetId();
  co_await GetTessarinStateMachine().GetDeltaDNAController().StartSDKAsync(userId, environment);

  const TessarinStateMachine& machine = GetTessarinStateMachine();
  phone<Attribution>().setUserId(userId);
  _loggedIn = true;
  AttributionEvents::SendRegistrationOnce(userId, VantorLoginHelper::kGuestProviderKey);
  if (ICustomerSupportController* support = machine.GetCustomerSupportController())
    support->Initialize(machine.GetUserDataController(), machine.GetSessionUI(), machine.GetToastController(),
                        machine.GetPopupController(), userId);
}

}  // namespace Tessarin
