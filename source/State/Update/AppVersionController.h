#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "State/Update/AppVersion.h"

namespace Tessarin {

class BackendCore;

struct AppUpdateInfo {
  AppVersion Version;  // The version that is offered.
  bool IsMandatory = false;
  bool WasDeclinedByUser = false;
};

// Checks whether the store has a newer application than the installed one. The backend's configuration states
// two versions, {"M": "1.2", "C": "1.4.1"}: below the first the player must update, below the second he may.
class AppVersionController final : public Service {
 public:
  explicit AppVersionController(std::shared_ptr<BackendCore> backendCore);

  // When there is no answer, or the version is invalid, there is no update, because neither must keep players
  // out of the game.
  Task<> CheckForAppUpdate(RetryDelegate retryDelegate = {});

  // These return the result of the last check.
  bool IsANewUpdateAvailable() const;
  bool IsANewMandatoryUpdateAvailable() const;
  bool IsANewOptionalUpdateAvailable() const;

  void DeclineOptionalUpdate();  // Until the next session, only an even newer version is offered.

 private:
  std::optional<AppUpdateInfo> FindUpdate(const Json& configuration) const;

  std::shared_ptr<BackendCore> _backendCore;
  std::optional<AppUpdateInfo> _appUpdateInfo;
};

}  // namespace Tessarin
