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

// Lets the player choose his name, and sends it to the backend, which may refuse it.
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

  // Returns false when the popup can't be shown. In the tutorial it stays open until a name has been
  // accepted.
  bool OpenEditNameRequested(bool isFTUE);
  // Also returns true while the backend doesn't allow players to choose a name.
  bool PlayerHasValidName() const;

 private:
  Task<> HandleEditNameRequestedAsync(Ref<EditNamePopupData> popup, std::string name);

  Dependencies _with;
};

}  // namespace Tessarin
