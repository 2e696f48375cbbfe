/*
 * Builds the services of a session and takes them down again. Build() runs a fixed chain of steps
 * that fill one shared SessionServices; later steps read the pointers that earlier ones have set,
 * so their order matters. Some services come from the application, the behaviour or the container,
 * others are made here. The state machine shares the same SessionServices and starts in the last
 * step. Dispose() tears down the user interface and the machine first, then disposes the services
 * in an order of its own, and throws only at the end.
 */
#include "Application/SessionWiring.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSession.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Bridge/BridgedComponentDispatcher.h"
#include "Core/FeatureDisableController.h"
#include "Core/Notifications/GameNotifications.h"
#include "Core/SharingController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Core/Sprites/WwwSpritesSettings.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Backend/ContentUpdateController.h"
#include "Data/Backend/OpenRequests.h"
#include "Data/Backend/TessarinRequestConverter.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Game/Missions/MobPowerController.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/BackButtonController.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Loading/DownloadController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Navigation/GoBackController.h"
#include "State/Navigation/GoToController.h"
#include "State/Sequences/DialogManager.h"
#include "State/Sequences/ScriptedSequenceHiddenBase.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Session/FindDefinitionController.h"
#include "State/Session/FirebaseMessagingController.h"
#include "State/Session/PerformanceController.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/RateAppController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/StartUp/RootState.h"
#include "State/Store/AdManager.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/OfferwallManager.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/StoreController.h"
#include "State/Store/StoreDisplayController.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEController.h"
#include "State/Update/AppVersionController.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "View/AddressableViewProvider.h"
#include "View/Popups/BanPopup.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/Settings/CustomerSupportPopup.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/ToastController.h"
#include "View/Tutorial/UICallToActionController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/camera/Camera.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Phone.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Analytics/Logger.h"
#include "framework/AppReview/IAppReviewer.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/ErrorCollector.h"
#include "framework/Notifications/NotificationsController.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "framework/Vantor/Analytics/VantorAnalytics.h"
#include "framework/Vantor/Consent/VantorConsent.h"
#include "framework/Vantor/Core/Settings.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

namespace Vantor = Aldoran::Vantor;
// The operation provider is registered with this tag, and the network service and the view
// controller are requested with it, so they have to agree on it.
constexpr const char* kSessionTag = TessarinSession::kSessionTag;

// The services move into shared ownership because the state machine gets this same pointer, at a
// time when the asset, navigation and menu services are not yet set. Build() does not set
// trackingConsentManager, which WireAdverts() hands on, so it has to be there before.
SessionWiring::SessionWiring(SessionServices services)
    : _services(std::make_shared<SessionServices>(std::move(services))) {}

// The steps cannot be swapped freely. For example, WireStoreAndLogin() needs the popup controller
// of WireUserInterface(), WireNotifications() the tutorial controller of WireToastsAndTutorial(),
// and WireNavigation() the database controller of WireAssets(). The machine is made in
// WireStateMachine(), but starts only when the services of all the steps are in place.
void SessionWiring::Build(const TessarinApplication& application, const TessarinSessionBehaviour& behaviour,
                          Container& container) {
  TakeWhatIsGiven(application, behaviour);
  WireContent(container);
  WirePlayerData(container);
  WireAnalytics(container);
  WireSprites();
  WireUserInterface(container, behaviour);
  WireStoreAndLogin(container);
  WireToastsAndTutorial(container);
  WireNotifications(container);
  WireStateMachine();
  WireAssets();
  WireNavigation();
  WireMenuServices();
  StartStateMachine();
}

// Takes over what the application and the behaviour already hold. It has to come first:
// WirePlayerData() reads the serializer, the localization and the operation provider,
// WireAnalytics() the deltaDNA controller, and WireAssets() the camera's object and the listener.
void SessionWiring::TakeWhatIsGiven(const TessarinApplication& application,
                                    const TessarinSessionBehaviour& behaviour) {
  _services->persistentUI = application.GetUI();
  _services->localizationProvider = application.GetLocalizationProvider();
  _services->jsonSerializer = application.GetJSONSerializer();
  _services->tessarinWebRequestOperationProvider = application.GetOperationProvider();
  _services->deltaDNAController = application.GetDeltaDNAController();
  _services->lifecycleDispatcher = TessarinApplication::GetLifecycle();

  _services->errorHandler = behaviour.GetErrorHandler();
  // The behaviour needs its camera by now, because the pointer is followed here. What is kept is
  // the scene object that carries the camera, which the audio controller receives later.
  _services->uiCamera = &behaviour.GetUICamera()->object();
  _services->audioListener = behaviour.GetAudioListener();
  _services->goBackConfiguration = behaviour.GetGoBackConfiguration();
}

void SessionWiring::WireContent(Container& container) {
  // Registered before the other requests, so that whatever the container builds from here on gets
  // this controller when it asks for the interface.
  container.RegisterInstance<Vantor::Content::IContentUpdateController>(
      container.GetInstance<ContentUpdateController>());
  // WireSprites() and WireAdverts() ask these settings for the active backend, and both allow for
  // there being none.
  _services->vantorSettings =
      container.GetInstance<Aldoran::ISettingsProvider<Vantor::Core::Settings>>()->Get();
  _services->vantorContent = container.GetInstance<Vantor::Content::VantorContent>();
  _services->vantorConsent = container.GetInstance<Vantor::Consent::VantorConsent>();
  _services->vantorTime = container.GetInstance<Vantor::Time::VantorTime>();
  // Made by hand, since it reads the definitions through the content that was just taken from the
  // container. Most later steps pass this one instance on.
  _services->gameDefinitionDataController =
      std::make_shared<VantorGameDefinitionDataController>(_services->vantorContent);
}

// Goes from the definitions to the player's data and from both to the rewards. The definitions
// have to exist already, so this follows WireContent().
void SessionWiring::WirePlayerData(Container& container) {
  _services->userDataController =
      std::make_shared<UserDataController>(container, _services->gameDefinitionDataController,
                                           _services->jsonSerializer, _services->localizationProvider);
  // Registered by hand, so that a request to the container returns this instance and not a second
  // one with a state of its own. FTUEController::Create() later gets the same container.
  container.RegisterInstance<UserDataController>(_services->userDataController);
  _services->rewardController = std::make_shared<RewardController>(_services->gameDefinitionDataController,
                                                                   _services->userDataController);
  // The provider goes in before the network service is requested with the same tag, so that a
  // service that is built at that moment can find it.
  container.RegisterInstance<Network::IRequestOperationProvider>(
      _services->tessarinWebRequestOperationProvider, kSessionTag);
  // The converter is set on the session's own network service, the one with the tag, before the
  // session takes its BackendCore.
  container.GetInstance<Network::NetworkService>(kSessionTag)
      ->SetRequestConverter(std::make_shared<TessarinRequestConverter>());
  _services->backendCore = container.GetInstance<BackendCore>();
}

// Two solutions go straight to the dispatcher. The deltaDNA controller goes only into the
// container here and is initialized in WireStoreAndLogin(), once there is a login helper.
void SessionWiring::WireAnalytics(Container& container) {
  _services->vantorAnalytics = container.GetInstance<Vantor::Analytics::VantorAnalytics>();
  _services->analyticsDispatcher = container.GetInstance<Aldoran::Analytics::AnalyticsDispatcher>();
  // Not yet initialized: StartStateMachine() finds this solution again by its class, through the
  // dispatcher, and gives it the backend and the clock.
  _services->analyticsDispatcher->RegisterSolution(container.GetInstance<VantorAnonymousAnalyticsSolution>());
  _services->analyticsDispatcher->RegisterSolution(
      container.GetInstance<Vantor::Analytics::AnalyticsSolution>());
  // This instance is shared by the whole program and stays set after the session, as Dispose()
  // does not reset it. The next line concerns just the one VantorAnalytics.
  Aldoran::Analytics::Logger::Instance = Loggers::Analytics;
  _services->vantorAnalytics->SetLogger(Loggers::Analytics);
  // So the container disposes it with the session. WireStoreAndLogin() of the next one brings it back.
  container.RegisterInstance<Aldoran::Analytics::IAnalyticsSolution>(_services->deltaDNAController,
                                                                     kSessionTag);
}

// Comes before the user interface, whose views get a plain pointer to the sprites container. The
// backgrounds are added with or without an active backend; the environment and the asset server of
// the web sprites depend on one.
void SessionWiring::WireSprites() {
  const auto& definitions = _services->gameDefinitionDataController;
  _services->spritesContainer = std::make_shared<SpritesContainer>();
  _services->spritesContainer->SetGameDefinitions(definitions);
  for (const auto& source : definitions->GetSpriteBackgroundSources())
    _services->spritesContainer->AddSpriteBackgroundSource(source);

  const Vantor::Core::ProjectConfig* backend = _services->vantorSettings->GetActiveConfig();
  // Without an active backend there is no name or address to set below. The sprites container is
  // already filled at this point, so leaving early costs it nothing.
  if (!backend) return;
  WwwSpritesController::SetEnvironment(backend->name());
  const auto settings = Resolver::GetInstance<Aldoran::ISettingsProvider<WwwSpritesSettings>>()->Get();
  // Fills a gap only: an asset server that the settings already name takes precedence over the
  // content address of the backend.
  if (settings->GetAssetServer().empty()) settings->SetAssetServer(backend->GetContent().endPoint);
}

// Makes the session's user interface and points the popups of the persistent one to this session.
// It needs the definitions, the player's data, the rewards, the sprites and the analytics
// dispatcher, so it follows the steps that make them.
void SessionWiring::WireUserInterface(Container& container, const TessarinSessionBehaviour& behaviour) {
  const auto viewController = container.GetInstance<ViewController>(kSessionTag);
  viewController->SetAnalyticsDispatcher(_services->analyticsDispatcher);
  _services->appReviewer = container.GetInstance<Aldoran::AppReview::IAppReviewer>();

  // Breaks a circle: the views and popups need this controller, and its Initialize() needs the
  // session's interface, the toasts and the popup controller. So it is made here, handed out, and
  // initialized in WireToastsAndTutorial().
  _services->customerSupportController = std::make_shared<CustomerSupportController>();
  // A Ref does not own its object. The shared pointer in _services keeps the controller alive for
  // the views.
  const Ref support = _services->customerSupportController.get();
  // The views get plain pointers taken out of the shared ones, so _services has to keep the owners
  // for as long as the interface is in use. The view controller's behaviour and the tooltip
  // controller are searched for below the behaviour's object and have to be placed there.
  _services->sessionUI = std::make_shared<TessarinSessionUISubsystem>(
      UISubsystemDependencies{viewController, _services->localizationProvider,
                              behaviour.object().findBelow<ViewControllerBehaviour>()},
      SessionViewServices{.userDataController = _services->userDataController.get(),
                          .gameDefinitionDataController = _services->gameDefinitionDataController.get(),
                          .spritesContainer = _services->spritesContainer.get(),
                          .vantorTime = _services->vantorTime.get(),
                          .rewardController = _services->rewardController.get(),
                          .customerSupportController = support,
                          .blurredScreenshotter = behaviour.GetBlurredScreenshotter(),
                          .tooltipController = behaviour.object().findBelow<TooltipControllerBehaviour>()});
  // The tooltips get the address of the wallet and not a copy of it, so they see later changes,
  // and the wallet has to outlive their use of it.
  _services->sessionUI->GetTooltipController()->Initialize(
      {_services->localizationProvider.get(), _services->spritesContainer.get(),
       &_services->userDataController->GetWallet(), _services->rewardController.get()});
  _services->fontManager = behaviour.GetFontManager();
  // The persistent interface comes from the application and not from this session. Its popups
  // therefore have to be pointed to the new objects in each Build(), or they would still refer to
  // those of the session before.
  Ref(_services->persistentUI->FindView<ErrorPopup>())->SetCustomerSupportController(support);
  Ref(_services->persistentUI->FindView<BanPopup>())->SetCustomerSupportController(support);
  Ref(_services->persistentUI->FindView<CustomerSupportPopup>())
      ->SetGameDefinitionDataController(_services->gameDefinitionDataController.get());

  // Takes both interfaces, so it cannot be made before the session's own one exists. The loader
  // for its assets follows in StartStateMachine().
  _services->popupController =
      std::make_shared<PopupController>(_services->sessionUI, _services->persistentUI);
}

void SessionWiring::WireStoreAndLogin(Container& container) {
  _services->storeController = std::make_shared<StoreController>(
      StoreController::Dependencies{.gameDefinitions = _services->gameDefinitionDataController,
                                    .userData = _services->userDataController,
                                    .backendCore = _services->backendCore,
                                    .jsonSerializer = _services->jsonSerializer,
                                    .errorHandler = _services->errorHandler,
                                    .popupController = _services->popupController,
                                    .vantorLogin = container.GetInstance<Vantor::Login::VantorLogin>()});
  // The login helper needs this controller now, but there is no state machine yet.
  // WireStateMachine() hands the machine over later, and since the helper shares the same object,
  // it needs no further call.
  _services->rebootController = std::make_shared<RebootController>();
  _services->vantorLoginHelper =
      std::make_shared<VantorLoginHelper>(container.GetInstance<Vantor::Login::VantorLogin>(),
                                          _services->popupController, _services->rebootController);
  // Has to wait for the login helper, which in turn needs the popup controller of
  // WireUserInterface() and the reboot controller above.
  _services->deltaDNAController->Initialize(*_services->vantorLoginHelper);
}

// Makes the toasts first, because the customer support and the feature switch both take them. The
// login helper and the popup controller must already exist.
void SessionWiring::WireToastsAndTutorial(Container& container) {
  const auto toasts = std::make_shared<ToastController>(_services->sessionUI->GetViewController(),
                                                        /*isSquashingEnabled=*/false);
  _services->toastController = toasts;
  // Before the login too, because the popup of an error then leads here.
  _services->customerSupportController->Initialize(*_services->userDataController, *_services->sessionUI,
                                                   *toasts, *_services->popupController,
                                                   /*vantorUserId=*/"");
  _services->spotlightController =
      std::make_shared<UISpotlightController>(_services->sessionUI->GetViewController());
  // Kept in this class and not in the services, like _featureDisableController.
  // RegisterTutorialDependencies() is what makes both known to the tutorial's sequences.
  _callToActionController = std::make_shared<UICallToActionController>();
  _services->sharingController = std::make_shared<SharingController>(_services->localizationProvider);

  // Create() receives the container itself, so what it looks up there has to be registered by now.
  // The player's data have been since WirePlayerData().
  _services->ftueController =
      FTUEController::Create(container, container.GetInstance<Vantor::Core::VantorCore>(),
                             container.GetInstance<Vantor::Login::VantorLogin>());
  _featureDisableController = std::make_shared<FeatureDisableController>();
  // The registration gets a plain pointer; toastController in _services is the lasting owner of
  // the toasts.
  _featureDisableController->Register(toasts.get(), Feature::Toaster);
}

// Collects the sources of notifications: the action queues, the store and the events of the
// player. It follows the store and the tutorial, since both are handed on here, and initializes
// the controller before the first source is registered.
void SessionWiring::WireNotifications(Container& container) {
  _services->notificationsController = std::make_shared<Aldoran::Notifications::NotificationsController>();
  _services->notificationsController->Initialize(std::make_shared<Aldoran::Notifications::SettingsProvider>(),
                                                 _services->lifecycleDispatcher,
                                                 _services->localizationProvider);

  // The sources that are parts of the player's data keep all of it alive.
  const auto& userData = _services->userDataController;
  // The braces call the aliasing constructor of shared_ptr: the pointer leads to the queues, but
  // it shares the count of userData. An ordinary shared pointer to the part would try to delete it
  // separately.
  _services->notificationsController->RegisterNotificationsSource(
      {userData, &userData->GetActionQueuesDataController()});
  // The lambda copies both shared pointers, although userData is a reference here, so the player's
  // data and the definitions live as long as the callback. The refresh time is worked out at each
  // call from the data of that moment.
  _gameNotifications = std::make_shared<GameNotifications>(
      *_services->notificationsController, container.GetInstance<UserDataController::Wallet>(),
      _services->ftueController, [userData, definitions = _services->gameDefinitionDataController] {
        return SquadMissionUtils::GetNextRefreshTime(*userData, definitions->GetGameContent());
      });
  // The store has a shared pointer of its own, so it needs no aliasing, unlike the parts of the
  // player's data.
  _services->notificationsController->RegisterNotificationsSource(_services->storeController);
  _services->notificationsController->RegisterNotificationsSource(
      {userData, &userData->GetEventDataController()});
}

// Makes the machine and what depends on it, without starting it. The tutorial controller has to
// exist for the back button, and the backend for the features monitor.
void SessionWiring::WireStateMachine() {
  _backButtonController = std::make_shared<BackButtonController>(
      _services->persistentUI, _services->sessionUI, _services->ftueController.get());

  // The machine shares _services, so the services that the following steps add reach it without
  // another call. Its states begin with Init() in StartStateMachine().
  _stateMachine = std::make_shared<TessarinStateMachine>(_services);
  // Made before the collection of hidden objects, which keeps to a plain pointer to it.
  // DisposeServices() goes the other way round and disposes the collection before the dispatcher.
  _services->bridgedComponentDispatcher = std::make_shared<BridgedComponentDispatcher>();
  _services->scriptedSequenceHiddenBase = std::make_shared<ScriptedSequenceHiddenCollectionController>(
      _services->bridgedComponentDispatcher.get());
  _services->vantorFeaturesStatusMonitor =
      std::make_shared<VantorFeaturesStatusMonitor>(_services->backendCore);
  // Stands after the features monitor, because both managers that are made there receive it.
  WireAdverts();
  // Completes the reboot controller of WireStoreAndLogin(), which was made before there was a
  // machine.
  _services->rebootController->InitializeController(_stateMachine.get());
}

// Runs within WireStateMachine(), once the features monitor exists, and relies on the store, the
// popups and the toasts of earlier steps. Without an active backend the advert network keeps the
// report address that it had.
void SessionWiring::WireAdverts() {
  _services->adManager = std::make_shared<AdManager>(
      AdManager::Dependencies{.userData = _services->userDataController,
                              .backendCore = _services->backendCore,
                              .sessionUI = _services->sessionUI,
                              .popupController = _services->popupController,
                              .errorHandler = _services->errorHandler,
                              .featuresStatusMonitor = _services->vantorFeaturesStatusMonitor,
                              .analytics = _services->vantorAnalytics,
                              .toastController = _services->toastController,
                              .localization = _services->localizationProvider,
                              .lifecycleDispatcher = _services->lifecycleDispatcher,
                              .trackingConsent = _services->trackingConsentManager});
  _services->offerwallManager = std::make_shared<OfferwallManager>(
      OfferwallManager::Dependencies{.userData = _services->userDataController,
                                     .backendCore = _services->backendCore,
                                     .sessionUI = _services->sessionUI,
                                     .popupController = _services->popupController,
                                     .storeController = _services->storeController,
                                     .featuresStatusMonitor = _services->vantorFeaturesStatusMonitor,
                                     .gameDefinitions = _services->gameDefinitionDataController});

  // Only the local backend takes the reports of the advert network's stand-in.
  if (const Vantor::Core::ProjectConfig* backend = _services->vantorSettings->GetActiveConfig())
    phone<AdvertNetwork>().reportUrl = backend->GetServer().endPoint + "/standIn/adverts/credit";
}

// Builds a chain: the addressables serve the download controller and the asset controller, and the
// loader of the latter serves the sound, the atlases and the databases. Each link needs the one
// before it.
void SessionWiring::WireAssets() {
  const auto addressables = std::make_shared<AddressablesController>();
  _services->downloadController =
      std::make_shared<DownloadController>(addressables, _services->popupController, _services->persistentUI);
  // Shares the addressables with the download controller, but gets the latter as a plain pointer,
  // so _services remains its owner.
  _services->assetController =
      std::make_shared<AssetController>(addressables, _services->downloadController.get());
  const auto& assetLoader = _services->assetController->GetAssetLoaderController();
  _services->audioController =
      std::make_shared<AudioController>(assetLoader, _services->uiCamera, _services->audioListener);
  const ExtendedQualitySettings* quality =
      TessarinQualitySettingsManager::Instance().GetExtendedQualitySettings();
  // Missing quality settings count as no HD atlases. Just the resulting bool is passed on, so a
  // later change of quality does not reach this controller by itself.
  _services->spriteAtlasController = std::make_shared<SpriteAtlasController>(
      assetLoader, _services->spritesContainer, quality && quality->UseHDAtlases);
  _services->databaseController =
      std::make_shared<DatabaseController>(assetLoader, _services->gameDefinitionDataController);
}

// Makes the services that lead the player from one place to another. They need the machine, the
// login helper and the features monitor, and also the databases and atlases of WireAssets().
void SessionWiring::WireNavigation() {
  _services->mobPowerController = std::make_shared<MobPowerController>(
      _services->userDataController, _services->gameDefinitionDataController);
  _services->findDefinitionController = std::make_shared<FindDefinitionController>(
      _services->userDataController, _services->gameDefinitionDataController,
      _services->vantorFeaturesStatusMonitor, _services->localizationProvider);
  _services->playerProfileController = std::make_shared<PlayerProfileController>(
      PlayerProfileController::Dependencies{.popupController = _services->popupController,
                                            .backendCore = _services->backendCore,
                                            .userData = _services->userDataController,
                                            .gameDefinitions = _services->gameDefinitionDataController,
                                            .loginHelper = _services->vantorLoginHelper,
                                            .featuresStatusMonitor = _services->vantorFeaturesStatusMonitor,
                                            .databases = _services->databaseController,
                                            .analytics = _services->analyticsDispatcher});
  _services->dialogManager = std::make_shared<DialogManager>(
      _services->sessionUI, _services->spriteAtlasController, _services->gameDefinitionDataController,
      _services->analyticsDispatcher);
  // Gets the target context that the machine shares, and not the machine itself. It has to be made
  // before the controller for going back, which takes both.
  _services->goToController =
      std::make_shared<GoToController>(_stateMachine->ShareTargetContext(), _services->ftueController,
                                       _services->gameDefinitionDataController);
  // The configuration is followed without a test, so the behaviour has to supply one in
  // TakeWhatIsGiven().
  _services->goBackController = std::make_shared<GoBackController>(
      StateContext{ContextType::MissionSelection}, *_services->goBackConfiguration, _services->goToController,
      *_stateMachine);
}

// Makes the remaining services, mostly for menus and the store. Several of them take the state
// machine by reference while it is not yet started, so they can keep it but cannot rely on a
// running state.
void SessionWiring::WireMenuServices() {
  const auto& assetLoader = _services->assetController->GetAssetLoaderController();
  _services->appVersionController = std::make_shared<AppVersionController>(_services->backendCore);
  // Found and not made: the provider is already a component on the object of the session's view
  // controller. It has to be there, because the next line follows the pointer.
  _services->addressableViewProvider = _services->sessionUI->GetViewController()
                                           ->GetControllerBehaviour()
                                           ->object()
                                           .find<AddressableViewProvider>();
  // The provider exists earlier than the asset loader, so it gets the loader through this setter.
  _services->addressableViewProvider->SetAssetLoader(assetLoader.get());
  _services->loadingTimeHelper = std::make_shared<LoadingTimeHelper>(_services->analyticsDispatcher);
  _services->gachaManager = std::make_shared<GachaManager>(*_stateMachine);
  _services->frozenCurrenciesManager =
      std::make_shared<FrozenCurrenciesManager>(*_services->userDataController);
  _services->unlockDinoManager =
      std::make_shared<UnlockDinoManager>(*_stateMachine, _services->spritesContainer);
  // Takes the asset loader and the player's data as shared pointers but the tutorial controller as
  // a plain one, so it does not keep the tutorial alive.
  _services->contentUnlockController = std::make_shared<ContentUnlockController>(
      _services->gameDefinitionDataController, _services->userDataController, assetLoader,
      _services->popupController, _services->ftueController.get(), _services->analyticsDispatcher);
  _services->missionBannerSpriteController = std::make_shared<MultiSourceSpriteController>(assetLoader);
  _services->performanceController = std::make_shared<PerformanceController>(
      _services->analyticsDispatcher, _services->gameDefinitionDataController);
  _services->rateAppController = std::make_shared<RateAppController>(
      _services->appReviewer, _services->gameDefinitionDataController, _services->userDataController);
  _services->firebaseMessagingController = std::make_shared<FirebaseMessagingController>(*_stateMachine);
  // Brings together the three managers made above with the store, the rewards and the interface,
  // so it has to stay below them.
  _services->storeDisplayController = std::make_shared<StoreDisplayController>(
      StoreDisplayController::Dependencies{.unlockDinoManager = _services->unlockDinoManager,
                                           .gachaManager = _services->gachaManager,
                                           .frozenCurrenciesManager = _services->frozenCurrenciesManager,
                                           .storeController = _services->storeController,
                                           .rewardController = _services->rewardController,
                                           .sessionUI = _services->sessionUI});
  _services->salesFlowController = std::make_shared<SalesFlowController>(*_stateMachine);
}

// The last step of Build(): it hands out what was not available earlier and then lets the machine
// run. The states can use the services from Init() on, so a new service has to be made before this
// step.
void SessionWiring::StartStateMachine() {
  // The dispatcher may have no solution of this class; then there is nothing to initialize and the
  // start goes on.
  if (const auto analytics = _services->analyticsDispatcher->GetSolution<VantorAnonymousAnalyticsSolution>())
    analytics->Initialize(*_services->backendCore, *_services->vantorTime);
  // Has to come before Init(), so that a sequence which begins with the first states already finds
  // its objects.
  RegisterTutorialDependencies();
  _stateMachine->SetAnonymousMode(true);
  _stateMachine->SetTraceLevel(Aldoran::HSM::TraceLevel::Basic);
  _stateMachine->SetLogger(Loggers::Flow);
  // The target, like the modes and the logger above, is set before Init(), so that it already
  // holds when the machine enters RootState.
  _stateMachine->SetTargetContext(ContextType::Load);
  _stateMachine->Init<RootState>();

  // The popup controller is older than the asset controller, so its loader arrives by this setter.
  _services->popupController->SetAssetDataLoader(
      _services->assetController->GetAssetLoaderController().get());
  // The handler belongs to the behaviour and gets its machine here. Its retry delegate is fetched
  // only after that.
  _services->errorHandler->Initialize(*_stateMachine);
  // The provider comes from the application, so each Build() has to replace the delegate with that
  // of the present error handler.
  _services->tessarinWebRequestOperationProvider->retryDelegate =
      _services->errorHandler->GetDefaultRetryDelegate();
}

// Sequences find each of these objects by its class. States register further ones that exist only for a time.
void SessionWiring::RegisterTutorialDependencies() const {
  // All of these objects are made in earlier steps, the controller for going to a place as late as
  // WireNavigation(), so this can only run at the end of Build().
  const UserDataController& userData = *_services->userDataController;
  // The pointers have different classes, so the element type of the list has to be written out.
  // The refs do not own anything; this class, _services and the player's data do.
  for (const Ref<Tracked>& service : std::initializer_list<Ref<Tracked>>{
           _callToActionController.get(), _services->spotlightController.get(),
           _featureDisableController.get(), _services->goToController.get(), _stateMachine.get(),
           _services->sessionUI->GetViewController().get(), _services->analyticsDispatcher.get(),
           &userData.GetMissionHistoryDataController(), &userData.GetWallet(),
           _services->ftueController.get(), &userData.GetAchievementDataController(),
           _services->storeController.get()})
    _services->ftueController->RegisterDependency(service);
}

// ---- The end of the session

void SessionWiring::Dispose() {
  // The tests for null below let a session end whose Build() stopped halfway. The spotlights go
  // first because they were made with the view controller of the interface that is unloaded next.
  Aldoran::ErrorCollector errors;
  if (_services->spotlightController) errors.Try([&] { _services->spotlightController->Teardown(); });
  if (_services->sessionUI) errors.Try([&] { _services->sessionUI->Unload(); });
  // Unloads the machine before any service is disposed, so states that are left now do not meet
  // disposed services. The machine's own Dispose() follows in DisposeServices().
  if (_stateMachine) errors.Try([&] { _stateMachine->Unload(); });
  DisposeServices(errors);
  // Stands after the services, so that requests which they start while they are being disposed are
  // aborted too.
  errors.Try([] { OpenRequests::AbortAll(); });
  // Throws only after each step has had its turn, so that an error in one does not keep the others
  // from cleaning up.
  errors.Throw();
}

void SessionWiring::DisposeServices(Aldoran::ErrorCollector& errors) const {
  // The fold over the comma runs from left to right, so the services are disposed in the order of
  // the arguments. Each has a Try() of its own, and an empty pointer is passed over.
  const auto dispose = [&](const auto&... services) {
    (errors.Try([&] {
      if (services) services->Dispose();
    }),
     ...);
  };
  const SessionServices& all = *_services;
  // The order is chosen by hand. The machine comes first, then dialogs and popups; the sound, the
  // databases and both sprite controllers come before the asset controller whose loader they use.
  // A new service that needs Dispose() has to be added here, ahead of what it still uses at that
  // point.
  dispose(_stateMachine, all.dialogManager, all.popupController, all.addressableViewProvider,
          all.audioController, all.scriptedSequenceHiddenBase, all.bridgedComponentDispatcher,
          all.databaseController, all.gameDefinitionDataController, all.rebootController,
          all.spriteAtlasController, all.missionBannerSpriteController, all.downloadController,
          all.assetController, all.frozenCurrenciesManager, all.unlockDinoManager, all.storeController,
          all.goBackController, all.contentUnlockController, all.adManager, all.offerwallManager,
          all.firebaseMessagingController);
  // These two come last, since services in the list above were connected to them: the content
  // unlocking holds the tutorial controller, and the store is a source of notifications.
  dispose(all.ftueController, all.notificationsController);
}

}  // namespace Tessarin
