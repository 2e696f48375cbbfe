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

// Knows whether the store has a newer application than the installed one. The backend's configuration says
// below which version the player must update, and below which one he may: {"M": "1.2", "C": "1.4.1"}.
class AppVersionController final : public Service {
 public:
  explicit AppVersionController(std::shared_ptr<BackendCore> backendCore);

  // No answer, and a version that can't be read, count as no update: neither is to keep players out.
  Task<> CheckForAppUpdate(RetryDelegate retryDelegate = {});

  // These give the result of the last check.
  bool IsANewUpdateAvailable() const;
  bool IsANewMandatoryUpdateAvailable() const;
  bool IsANewOptionalUpdateAvailable() const;

  void DeclineOptionalUpdate();  // Until the next session, only a still newer version is offered.

 private:
  std::optional<AppUpdateInfo> FindUpdate(const Json& configuration) const;

  std::shared_ptr<BackendCore> _backendCore;
  std::optional<AppUpdateInfo> _appUpdateInfo;
};

}  // namespace Tessarin
