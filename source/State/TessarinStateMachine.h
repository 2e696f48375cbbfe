#pragma once
#include <typeindex>

#include "Core/RebootController.h"
#include "State/Navigation/StateContext.h"
#include "State/StateServices.h"
#include "framework/HSM/StateMachine.h"

namespace Tessarin {

class TessarinStateBase;

// Runs the game's states, and is their way to the services of the session. The session creates it, updates it in
// every frame and disposes it.
class TessarinStateMachine final : public StateMachine, public IRebootHandler, public IDisposable {
 public:
  explicit TessarinStateMachine(SessionServices services);

  // Where the game is to go. States read it when they are asked for a transition; nobody ever clears it.
  const StateContext& GetTargetContext() const { return *_targetContext; }
  void SetTargetContext(ContextType type, Text focus = {}) { *_targetContext = {type, std::move(focus)}; }

  // Every session begins without an account: nothing is saved to the backend, and analytics name no player.
  bool IsAnonymousMode() const { return _anonymousMode; }
  void SetAnonymousMode(bool isAnonymous);

  // For work that goes on after its state has exited. A reboot waits for it; a failure is only logged.
  void RunExitTask(Task<> task);
  bool IsRunningExitTasks() const;

  Event<TessarinStateBase&> OnStateEnter, OnStateExit;
  bool IsLoadingSessionForFirstTime = false;  // in this run

  Task<> TriggerBeforeReboot() override;
  Task<> TriggerReboot() override;

  // At the end of the session, in this order. The states don't exit: what they show stays until the next session takes over.
  void Unload();
  void Dispose() override;
  bool IsDisposed() const { return _isDisposed; }

  // ---- Services. A pointer is null while the game has nothing behind that interface.

  // The player and the backend
  UserDataController& GetUserDataController() const { return *_session.userDataController; }
  BackendCore& GetBackendCore() const { return *_session.backendCore; }
  VantorLoginHelper& GetVantorLoginHelper() const { return *_session.vantorLoginHelper; }
  Aldoran::Vantor::Consent::VantorConsent& GetVantorConsent() const { return *_session.vantorConsent; }
  Aldoran::Vantor::Time::VantorTime& GetVantorTime() const { return *_session.vantorTime; }
  Aldoran::Vantor::Core::Settings& GetVantorSettings() const;
  Aldoran::Network::IJSONSerializer& GetJSONSerializer() const { return *_session.jsonSerializer; }
  TessarinWebRequestOperationProvider& GetOperationProvider() const { return *_session.operationProvider; }
  ErrorHandler& GetErrorHandler() const;
  AppVersionController& GetAppVersionController() const { return *_own.appVersionController; }

  // Content and assets
  Aldoran::Vantor::Content::VantorContent& GetVantorContent() const { return *_session.vantorContent; }
  GameDefinitionDataController& GetGameDefinitionDataController() const {
    return *_session.gameDefinitionDataController;
  }
  ILocalizationProvider& GetLocalizationProvider() const { return *_session.localizationProvider; }
  AssetController& GetAssetController() const { return *_own.assetController; }
  AudioController& GetAudioController() const { return *_own.audioController; }
  SpritesContainer& GetSpritesContainer() const { return *_session.spritesContainer; }
  SpriteAtlasController& GetSpriteAtlasController() const { return *_own.spriteAtlasController; }
  MultiSourceSpriteController& GetMissionBannerSpriteController() const {
    return *_own.missionBannerSpriteController;
  }
  GameObjectPoolerAsset& GetGameObjectPoolerAsset() const;
  BridgedComponentDispatcher& GetBridgedComponentDispatcher() const {
    return *_own.bridgedComponentDispatcher;
  }

  // What the player sees, and where he goes
  TessarinPersistentUISubsystem& GetPersistentUI() const { return *_session.persistentUI; }
  TessarinSessionUISubsystem& GetSessionUI() const { return *_session.sessionUI; }
  PopupController& GetPopupController() const { return *_session.popupController; }
  IToastController& GetToastController() const { return *_session.toastController; }
  GoToController& GetGoToController() const { return *_own.goToController; }
  GoBackController& GetGoBackController() const { return *_own.goBackController; }
  RebootController& GetRebootController() const { return *_session.rebootController; }
  IFTUEController* GetFTUEController() const { return _session.ftueController.get(); }

  // Analytics
  Aldoran::Analytics::AnalyticsDispatcher& GetAnalyticsDispatcher() const {
    return *_session.analyticsDispatcher;
  }
  DeltaDNAController& GetDeltaDNAController() const { return *_session.deltaDNAController; }
  LoadingTimeHelper& GetLoadingTimeHelper() const { return *_own.loadingTimeHelper; }
  TrackingConsentManager& GetTrackingConsentManager() const { return *_session.trackingConsentManager; }

  // The phone and other companies
  ILifecycleDispatcher& GetLifecycleDispatcher() const { return *_session.lifecycleDispatcher; }
  Aldoran::Notifications::NotificationsController& GetNotificationsController() const {
    return *_session.notificationsController;
  }
  SharingController& GetSharingController() const { return *_session.sharingController; }
  Aldoran::AppReview::IAppReviewer& GetAppReviewer() const { return *_session.appReviewer; }
  ICustomerSupportController* GetCustomerSupportController() const {
    return _session.customerSupportController.get();
  }
  IAdManager* GetAdManager() const { return _own.adManager.get(); }
  IFirebaseMessagingController* GetFirebaseMessagingController() const {
    return _own.firebaseMessagingController.get();
  }

 private:
  void CreateAssetServices();
  void CreateNavigation();
  void CreateGameServices();
  std::vector<std::pair<std::type_index, Ref<Tracked>>> GetTutorialDependencies();

  SessionServices _session;
  StateServices _own;
  // The GoToController writes to it, too.
  std::shared_ptr<StateContext> _targetContext = std::make_shared<StateContext>();
  std::vector<Task<>> _unloadingTasks;
  bool _anonymousMode = true;
  bool _isDisposed = false;
};

}  // namespace Tessarin
