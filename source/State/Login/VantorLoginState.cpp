/*
 * Runs the boot-time login and decides which state follows. OnEnter shows the boot view and either
 * leaves the session anonymous or starts LoginAsync under KeepTryingAsync. One attempt sets the
 * content version header, logs in through VantorLoginHelper and then starts the services that need
 * the user id. That last step sets _loggedIn, which GetTransition reads to move on to
 * VantorLoggedInState.
 */
#include "State/Login/VantorLoginState.h"

#include "Data/Backend/BackendCore.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Login/AttributionEvents.h"
#include "State/Login/VantorAnonymousState.h"
#include "State/Login/VantorLoggedInState.h"
#include "State/Login/VantorLoginHelper.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/StartUp/BootView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

using Aldoran::Vantor::Content::UpdateCheckResult;
using Aldoran::Vantor::Content::VantorContent;

// BeginStep and EndStep must name the same step, so both take it from here.
static constexpr const char* kStep = "login";

void VantorLoginState::OnEnter() {
  TessarinStateMachine& machine = GetTessarinStateMachine();
  GetServices().persistentUI->ShowView<BootView>();
  AttributionEvents::SendInstallOnce();
  if (machine.IsAnonymousMode()) {
    // Without an account on the device the session stays anonymous: neither a login nor a loading
    // step begins, and GetTransition leads straight to VantorAnonymousState. Otherwise the mode
    // has to be switched off first, or GetTransition would leave before the login is done.
    if (GetServices().vantorLoginHelper->IsFirstLogin()) return;
    machine.SetAnonymousMode(false);
  }
  forget(KeepTryingAsync([this] { return LoginAsync(); }));
  GetServices().loadingTimeHelper->BeginStep(LoadingTimeHelper::kAppBootContext, kStep);
}

void VantorLoginState::OnExit() {
  // OnEnter begins the loading step only outside anonymous mode, so it is ended only there.
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  if (!machine.IsAnonymousMode())
    GetServices().loadingTimeHelper->EndStep(LoadingTimeHelper::kAppBootContext, kStep);
}

Transition VantorLoginState::GetTransition() {
  // Asked before _loggedIn, because no login runs in this mode and the flag would stay false.
  if (GetTessarinStateMachine().IsAnonymousMode()) return Transition::Sibling<VantorAnonymousState>();
  return _loggedIn ? Transition::Sibling<VantorLoggedInState>() : Transition::None();
}

Task<bool> VantorLoginState::LoginAsync() {
  // The header must be in place before the login request goes out. False reports the attempt to
  // KeepTryingAsync as failed.
  if (!co_await AnnounceContentVersionAsync()) co_return false;
  // The exit token cancels the login, and closes its popups, when this state is left.
  const auto result = co_await GetServices().vantorLoginHelper->StartLoginAsync(GetExitToken());
  if (!VantorLoginHelper::IsSuccess(result)) co_return false;
  const std::string userId = GetServices().vantorLoginHelper->GetVantorUserId();
  Loggers::Flow->Log("Login success - id: " + userId);
  co_await StartServicesAsync(userId);
  co_return true;
}

// The login sends the version that the game will use, which may not be on the device yet.
Task<bool> VantorLoginState::AnnounceContentVersionAsync() {
  using enum UpdateCheckResult;
  const UpdateCheckResult result = co_await GetServices().vantorContent->CheckForUpdate();
  // Only these four results end the attempt. With any other, the login goes on, whether or not
  // there is an update.
  if (result == ErrorNotReady || result == ErrorServiceFailure || result == ErrorServiceUnreachable ||
      result == ErrorUnknown)
    co_return false;

  const SessionServices& services = GetServices();
  const VantorContent& content = *services.vantorContent;
  // An empty version means that no update is waiting. With version A installed and B available the
  // header gets B, and with no update it gets A.
  const auto& update = content.GetAvailableUpdate().version;
  VantorContent::SetContentVersionHeader(services.backendCore->GetVantorCore(),
                                         update ? update : content.GetCurrentVersion());
  co_return true;
}

// Takes the id by value, because the coroutine still needs it after it has been suspended.
Task<> VantorLoginState::StartServicesAsync(std::string userId) {
  const std::string environment = GetServices().backendCore->GetVantorCore().GetConfig()->GetId();
  co_await GetServices().deltaDNAController->StartSDKAsync(userId, environment);

  // Fetched again after the wait, so that no reference to the services is held across it.
  const SessionServices& services = GetServices();
  phone<Attribution>().setUserId(userId);
  // Set only once the analytics SDK has started, since GetTransition may leave this state from now
  // on. Nothing below suspends, so the rest still runs to its end in the same go.
  _loggedIn = true;
  AttributionEvents::SendRegistrationOnce(userId, VantorLoginHelper::kGuestProviderKey);
  services.customerSupportController->Initialize(*services.userDataController, *services.sessionUI,
                                                 *services.toastController, *services.popupController,
                                                 userId);
}

}  // namespace Tessarin
