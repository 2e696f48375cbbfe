/*
 * Gathers the pointers to a session's services in one plain struct, which has no logic of its own.
 * Most fields share ownership, while the Ref fields point to objects without a share in a
 * shared_ptr. The order of the fields matters twice: it follows the creation, and C++ destroys
 * members in the reverse order.
 */
#pragma once
#include "framework/Names.h"

namespace engine {
// Declared in its own namespace, because writing `class SceneObject` in the struct could introduce
// a different type, Tessarin::SceneObject.
class SceneObject;
}

namespace Aldoran {
namespace Analytics {
// A qualified name can't be declared by putting `class` before it in the struct, so the types of
// Aldoran are declared here.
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

// All services of a session, in the order in which Application/SessionWiring.h creates them. States get them
// with GetServices(). `class` before a type declares it, so this header needs no includes for them.
struct SessionServices {
  // These belong to the application and outlive the session.
  std::shared_ptr<class TessarinPersistentUISubsystem> persistentUI;
  // Without `class` in front, the name has to be known already when this line is read.
  std::shared_ptr<ILocalizationProvider> localizationProvider;
  std::shared_ptr<Aldoran::Network::IJSONSerializer> jsonSerializer;
  std::shared_ptr<class TessarinWebRequestOperationProvider> tessarinWebRequestOperationProvider;
  std::shared_ptr<class DeltaDNAController> deltaDNAController;
  std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher;

  // The session itself, and the authored parts of its object template.
  Ref<class IRebootHandler> rebootHandler;
  std::shared_ptr<class TrackingConsentManager> trackingConsentManager;
  // A Ref doesn't keep an object alive that a shared_ptr owns. Code that holds one across a wait
  // should test it again, as PlayerProfileController does with its popup.
  Ref<class ErrorHandler> errorHandler;
  Ref<SceneObject> uiCamera;
  Ref<SceneObject> audioListener;
  Ref<struct GoBackConfiguration> goBackConfiguration;
  Ref<class FontManager> fontManager;
  Ref<class GameObjectPoolerAsset> gameObjectPoolerAsset;

  // The backend, the content and the player's data.
  Ref<Aldoran::Vantor::Core::Settings> vantorSettings;
  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> vantorContent;
  std::shared_ptr<Aldoran::Vantor::Consent::VantorConsent> vantorConsent;
  std::shared_ptr<Aldoran::Vantor::Time::VantorTime> vantorTime;
  std::shared_ptr<class VantorGameDefinitionDataController> gameDefinitionDataController;
  std::shared_ptr<class UserDataController> userDataController;
  std::shared_ptr<class RewardController> rewardController;
  // RootState uses this without a null check to update the versions, so it must be set before that
  // state is entered.
  std::shared_ptr<class BackendCore> backendCore;
  std::shared_ptr<Aldoran::Vantor::Analytics::VantorAnalytics> vantorAnalytics;
  // The type is only declared here. Code that calls it, or converts the pointer to one of a base
  // class, needs the header of the class.
  std::shared_ptr<Aldoran::Analytics::AnalyticsDispatcher> analyticsDispatcher;

  // The user interface, and the services that need it.
  std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer;
  std::shared_ptr<class SpritesContainer> spritesContainer;
  std::shared_ptr<class CustomerSupportController> customerSupportController;
  std::shared_ptr<class TessarinSessionUISubsystem> sessionUI;
  std::shared_ptr<class PopupController> popupController;
  std::shared_ptr<class StoreController> storeController;
  std::shared_ptr<class RebootController> rebootController;
  std::shared_ptr<class VantorLoginHelper> vantorLoginHelper;
  std::shared_ptr<class IToastController> toastController;
  std::shared_ptr<class UISpotlightController> spotlightController;
  std::shared_ptr<class SharingController> sharingController;
  std::shared_ptr<class FTUEController> ftueController;
  std::shared_ptr<Aldoran::Notifications::NotificationsController> notificationsController;

  // From here on, the state machine exists.
  std::shared_ptr<class BridgedComponentDispatcher> bridgedComponentDispatcher;
  std::shared_ptr<class ScriptedSequenceHiddenCollectionController> scriptedSequenceHiddenBase;
  // Stands between two neighbours in the chain of creation: it is built from the backend core, and
  // PlayerProfileController asks it whether names may be edited.
  std::shared_ptr<class VantorFeaturesStatusMonitor> vantorFeaturesStatusMonitor;
  std::shared_ptr<class AdManager> adManager;
  std::shared_ptr<class OfferwallManager> offerwallManager;

  // Assets.
  std::shared_ptr<class DownloadController> downloadController;
  std::shared_ptr<class AssetController> assetController;
  std::shared_ptr<class AudioController> audioController;
  std::shared_ptr<class SpriteAtlasController> spriteAtlasController;
  // A controller that is set doesn't mean that its databases are there: PlayerProfileController
  // tests the result of GetDatabases() before it uses it.
  std::shared_ptr<class DatabaseController> databaseController;

  // Navigation and the services of the menus.
  std::shared_ptr<class MobPowerController> mobPowerController;
  std::shared_ptr<class FindDefinitionController> findDefinitionController;
  // Its dependencies, from the popup controller to the databases, stand above it. Moving one of
  // them below would break the order of creation.
  std::shared_ptr<class PlayerProfileController> playerProfileController;
  std::shared_ptr<class DialogManager> dialogManager;
  std::shared_ptr<class GoToController> goToController;
  std::shared_ptr<class GoBackController> goBackController;
  std::shared_ptr<class AppVersionController> appVersionController;
  Ref<class AddressableViewProvider> addressableViewProvider;
  // RootState begins its first loading steps with this on entry, so it has to exist before the
  // states start.
  std::shared_ptr<class LoadingTimeHelper> loadingTimeHelper;
  std::shared_ptr<class GachaManager> gachaManager;
  std::shared_ptr<class FrozenCurrenciesManager> frozenCurrenciesManager;
  std::shared_ptr<class UnlockDinoManager> unlockDinoManager;
  std::shared_ptr<class ContentUnlockController> contentUnlockController;
  std::shared_ptr<class MultiSourceSpriteController> missionBannerSpriteController;
  // Its destructor stops the measuring, so measuring lasts at most until the last share is
  // released.
  std::shared_ptr<class PerformanceController> performanceController;
  // Releasing the last share cancels a review flow that is still running.
  std::shared_ptr<class RateAppController> rateAppController;
  std::shared_ptr<class FirebaseMessagingController> firebaseMessagingController;
  std::shared_ptr<class StoreDisplayController> storeDisplayController;
  // As the last member, it is the first to be released when the struct is destroyed.
  std::shared_ptr<class SalesFlowController> salesFlowController;
};

}  // namespace Tessarin
