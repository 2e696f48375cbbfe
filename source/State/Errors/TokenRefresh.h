#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "engine/tasks/TaskHost.h"
#include "framework/Vantor/Login/Results.h"

namespace Tessarin {

class VantorLoginHelper;

// Logs the player in again when the backend refuses requests because it no longer knows the login. All
// requests that fail meanwhile wait for the same refresh.
class TokenRefresh final : public TaskHost {
 public:
  // A session isn't ended while mayLogout says no.
  TokenRefresh(VantorLoginHelper& loginHelper, std::function<bool()> mayLogout);

  // Returns false when the operation has already had a refresh, is itself part of a login, or nobody is
  // logged in.
  bool CanHelp(TessarinWebRequestOperation& operation) const;

  // Returns whether the operation has to be sent again. When the refresh fails, the player is logged out, unless a
  // later one succeeds before he may be.
  Task<bool> RefreshFor(std::shared_ptr<TessarinWebRequestOperation> operation);

 private:
  bool IsRunning() const { return _refreshingLoginTask && !_refreshingLoginTask->done(); }
  Task<> LogoutWhenAllowed();

  Ref<VantorLoginHelper> _loginHelper;
  std::function<bool()> _mayLogout;
  bool _isLogoutDue = false;
  std::optional<Task<Aldoran::Vantor::Login::LoginResultState>> _refreshingLoginTask;
  std::vector<Ref<TessarinWebRequestOperation>> _helpedOperations;
};

}  // namespace Tessarin
