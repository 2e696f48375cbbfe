#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class BackendCore;
class DatabaseController;
class EditNamePopupData;
class GameDefinitions;
class PopupController;
class UserDataController;
class VantorFeaturesStatusMonitor;
class VantorLoginHelper;

// Lets the player choose his name, and registers it with the backend, which may refuse it.
class PlayerProfileController final : public Service {
 public:
  struct Dependencies {
    std::shared_ptr<PopupController> popupController;
    std::shared_ptr<BackendCore> backendCore;
    std::shared_ptr<UserDataController> userData;
    std::shared_ptr<const GameDefinitions> gameDefinitions;
    std::shared_ptr<const VantorLoginHelper> loginHelper;
    std::shared_ptr<const VantorFeaturesStatusMonitor> featuresStatusMonitor;
    std::shared_ptr<const DatabaseController> databases;
    std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analytics;
  };
  explicit PlayerProfileController(Dependencies dependencies);

  // False when the popup can't be shown. For the tutorial it stays until a name has been accepted.
  bool OpenEditNameRequested(bool isFTUE);
  // True also while the backend lets nobody choose a name.
  bool PlayerHasValidName() const;

 private:
  Task<> HandleEditNameRequestedAsync(Ref<EditNamePopupData> popup, std::string name);

  Dependencies _with;
};

}  // namespace Tessarin
