/*
 * Lets requests that were refused for an expired login share one refresh. Callers ask CanHelp()
 * first, then await RefreshFor(); the first one starts the task and the others join it.
 */
#include "State/Errors/TokenRefresh.h"

#include "State/Login/VantorLoginHelper.h"

namespace Tessarin {

using Aldoran::Vantor::Login::LoginResultState;
using Aldoran::Vantor::Login::LoginState;

static constexpr std::string_view kLoginPath = "/auth/";

TokenRefresh::TokenRefresh(VantorLoginHelper& loginHelper, std::function<bool()> mayLogout)
    : _loginHelper(&loginHelper), _mayLogout(std::move(mayLogout)) {}

bool TokenRefresh::CanHelp(TessarinWebRequestOperation& operation) const {
  if (std::ranges::count(_helpedOperations, &operation, &Ref<TessarinWebRequestOperation>::get) > 0)
    return false;
  // A login request must not wait for a refresh, since the refresh may itself be waiting for that
  // request.
  if (IsRunning()) return operation.GetUrlWithoutQuery().find(kLoginPath) == std::string::npos;
  const LoginState state = _loginHelper->GetVantorLogin().GetState();
  return state == LoginState::LoggedIn || state == LoginState::LoggingOut || _isLogoutDue;
}

Task<bool> TokenRefresh::RefreshFor(std::shared_ptr<TessarinWebRequestOperation> operation) {
  std::erase(_helpedOperations, nullptr);
  // Noted before the refresh, so that a request that is refused again can't ask for a second one
  // and loop.
  _helpedOperations.emplace_back(operation.get());

  const bool isOwner = !IsRunning();
  if (isOwner) _refreshingLoginTask = _loginHelper->GetVantorLogin().RefreshLoginToken();
  const Task<LoginResultState> refresh = *_refreshingLoginTask;
  if (co_await refresh == LoginResultState::Success) {
    _isLogoutDue = false;
    operation->UseCurrentLogin();
    co_return true;
  }
  // Not awaited: the reboot waits for the exit tasks, and one of those may wait for this very request.
  if (isOwner && !std::exchange(_isLogoutDue, true)) forget(LogoutWhenAllowed());
  co_return false;
}

Task<> TokenRefresh::LogoutWhenAllowed() {
  while (!_mayLogout()) co_await nextFrame();
  // Asked again after the wait, because a later refresh may have succeeded and cleared the flag
  // meanwhile.
  if (std::exchange(_isLogoutDue, false)) forget(_loginHelper->ForceLogout());
}

}  // namespace Tessarin
