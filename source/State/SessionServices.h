#pragma once
#include "framework/Names.h"

namespace engine {
class SceneObject;
}

namespace Aldoran {
namespace Analytics {
class AnalyticsDispatcher;
}
namespace AppReview {
class IAppReviewer;
}
namespace Network {
class IJSONSerializer;
}
namespace Notifications {
class NotificationsController;
}
namespace Vantor::Analytics {
class VantorAnalytics;
}
namespace Vantor::Consent {
class VantorConsent;
}
namespace Vantor::Content {
class VantorContent;
}
namespace Vantor::Core {
class Settings;
}
namespace Vantor::Time {
class VantorTime;
}
}  // namespace Aldoran

namespace Tessarin {

class BackendCore;
class DeltaDNAController;
class ErrorHandler;
class FontManager;
class GameDefinitionDataController;
class GameObjectPoolerAsset;
class ICustomerSupportController;
class IFTUEController;
class IRebootHandler;
class IToastController;
class PopupController;
class RebootController;
class RewardController;
class SharingController;
class SpritesContainer;
class TessarinPersistentUISubsystem;
class TessarinSessionUISubsystem;
class TessarinWebRequestOperationProvider;
class TrackingConsentManager;
class UISpotlightController;
class UserDataController;
class VantorLoginHelper;
struct GoBackConfiguration;

// What a session gives to its state machine; Application/SessionWiring.h fills it. A place is empty while the
// game has no such service, and those who use it bear that.
struct SessionServices {
  std::shared_ptr<Aldoran::Analytics::AnalyticsDispatcher> analyticsDispatcher;
  std::shared_ptr<VantorLoginHelper> vantorLoginHelper;
  std::shared_ptr<UserDataController> userDataController;
  std::shared_ptr<BackendCore> backendCore;
  std::shared_ptr<PopupController> popupController;
  std::shared_ptr<ILocalizationProvider> localizationProvider;
  Ref<IRebootHandler> rebootHandler;  // the session
  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI;
  std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
  std::shared_ptr<Aldoran::Network::IJSONSerializer> jsonSerializer;
  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> vantorContent;
  std::shared_ptr<Aldoran::Vantor::Consent::VantorConsent> vantorConsent;
  std::shared_ptr<GameDefinitionDataController> gameDefinitionDataController;
  std::shared_ptr<SpritesContainer> spritesContainer;
  std::shared_ptr<Aldoran::Vantor::Time::VantorTime> vantorTime;
  std::shared_ptr<Aldoran::Notifications::NotificationsController> notificationsController;
  std::shared_ptr<IToastController> toastController;
  std::shared_ptr<SharingController> sharingController;
  std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher;
  std::shared_ptr<IDisposable> storeController;  // empty
  Ref<ErrorHandler> errorHandler;
  std::shared_ptr<UISpotlightController> spotlightController;  // empty
  std::shared_ptr<IFTUEController> ftueController;             // empty
  std::shared_ptr<RewardController> rewardController;          // empty
  Ref<SceneObject> uiCamera;
  Ref<SceneObject> audioListener;
  std::shared_ptr<ICustomerSupportController> customerSupportController;  // empty
  std::shared_ptr<TrackingConsentManager> trackingConsentManager;
  std::shared_ptr<RebootController> rebootController;
  Ref<Aldoran::Vantor::Core::Settings> vantorSettings;
  std::shared_ptr<Aldoran::Vantor::Analytics::VantorAnalytics> vantorAnalytics;
  Ref<GoBackConfiguration> goBackConfiguration;
  std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer;
  std::shared_ptr<TessarinWebRequestOperationProvider> operationProvider;
  std::shared_ptr<DeltaDNAController> deltaDNAController;
  Ref<FontManager> fontManager;  // empty
  Ref<GameObjectPoolerAsset> gameObjectPoolerAsset;
};

}  // namespace Tessarin
