#include "Application/SessionWiring.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSession.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/AssetLoader/AssetController.h"
#include "Core/FeatureDisableController.h"
#include "Core/GameDefinitionDataController.h"
#include "Core/Notifications/GameNotifications.h"
#include "Core/SharingController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Core/Sprites/WwwSpritesSettings.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Backend/ContentUpdateController.h"
#include "Data/Backend/TessarinRequestConverter.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Player/UserDataController.h"
#include "Data/Tutorial/IFTUEController.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/BackButtonController.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/StartUp/RootState.h"
#include "State/TessarinStateMachine.h"
#include "Utilities/Logging/Loggers.h"
#include "View/ICustomerSupportController.h"
#include "View/Popups/BanPopup.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/ToastController.h"
#include "engine/camera/Camera.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Analytics/Logger.h"
#include "framework/AppReview/IAppReviewer.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "framework/Vantor/Analytics/VantorAnalytics.h"
#include "framework/Vantor/Consent/VantorConsent.h"
#include "framework/Vantor/Core/Settings.h"
#include "framework/Vantor/Economy/VantorEconomy.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

namespace Vantor = Aldoran::Vantor;
constexpr const char* kSessionTag = TessarinSession::kSessionTag;

void SessionWiring::Run() {
  TakeWhatIsGiven();
  WireContent();
  WireSprites();
  WirePlayerData();
  WireAnalytics();
  WireUserInterface();
  WireLogin();
  WireToastsAndSharing();
  WireNotifications();
  WireStateMachine();
}

void SessionWiring::TakeWhatIsGiven() {
  _services.persistentUI = _application.GetUI();
  _services.localizationProvider = _application.GetLocalizationProvider();
  _services.jsonSerializer = _application.GetJSONSerializer();
  _services.operationProvider = _application.GetOperationProvider();
  _services.deltaDNAController = _application.GetDeltaDNAController();
  _services.lifecycleDispatcher = TessarinApplication::GetLifecycle();

  _services.errorHandler = _behaviour.GetErrorHandler();
  _services.uiCamera = &_behaviour.GetUICamera()->object();
  _services.audioListener = _behaviour.GetAudioListener();
  _services.goBackConfiguration = _behaviour.GetGoBackConfiguration();
}

void SessionWiring::WireContent() {
  _container.RegisterInstance<Vantor::Content::IContentUpdateController>(
      _container.GetInstance<ContentUpdateController>());
  _services.vantorSettings =
      _container.GetInstance<Aldoran::ISettingsProvider<Vantor::Core::Settings>>()->Get();
  _services.vantorContent = _container.GetInstance<Vantor::Content::VantorContent>();
  _services.vantorConsent = _container.GetInstance<Vantor::Consent::VantorConsent>();
  _services.vantorTime = _container.GetInstance<Vantor::Time::VantorTime>();
  _services.gameDefinitionDataController =
      std::make_shared<GameDefinitionDataController>(_services.vantorContent);
}

void SessionWiring::WireSprites() {
  const auto& definitions = _services.gameDefinitionDataController;
  _services.spritesContainer = std::make_shared<SpritesContainer>();
  _services.spritesContainer->SetGameDefinitions(definitions);
  _services.spritesContainer->AddSpriteBackgroundSource(
      [definitions] { return definitions->GetDnaCurrencyBackgrounds(); });

  const Vantor::Core::ProjectConfig* backend = _services.vantorSettings->GetActiveConfig();
  if (!backend) return;
  WwwSpritesController::SetEnvironment(backend->name());
  const auto settings = Resolver::GetInstance<Aldoran::ISettingsProvider<WwwSpritesSettings>>()->Get();
  if (settings->GetAssetServer().empty()) settings->SetAssetServer(backend->GetContent().endPoint);
}

void SessionWiring::WirePlayerData() {
  _services.userDataController = _container.GetInstance<UserDataController>();
  _container.RegisterInstance<Network::IRequestOperationProvider>(_services.operationProvider, kSessionTag);
  _container.GetInstance<Network::NetworkService>(kSessionTag)
      ->SetRequestConverter(std::make_shared<TessarinRequestConverter>());
  _services.backendCore = _container.GetInstance<BackendCore>();
  _container.GetInstance<Vantor::Economy::VantorEconomy>();  // for the store
}

void SessionWiring::WireAnalytics() {
  _services.vantorAnalytics = _container.GetInstance<Vantor::Analytics::VantorAnalytics>();
  _services.analyticsDispatcher = _container.GetInstance<Aldoran::Analytics::AnalyticsDispatcher>();
  _services.analyticsDispatcher->RegisterSolution(_container.GetInstance<VantorAnonymousAnalyticsSolution>());
  _services.analyticsDispatcher->RegisterSolution(
      _container.GetInstance<Vantor::Analytics::AnalyticsSolution>());
  Aldoran::Analytics::Logger::Instance = Loggers::Analytics;
  _services.vantorAnalytics->SetLogger(Loggers::Analytics);
  // So the container disposes it with the session. WireLogin() of the next one brings it back.
  _container.RegisterInstance<Aldoran::Analytics::IAnalyticsSolution>(_services.deltaDNAController,
                                                                      kSessionTag);
}

void SessionWiring::WireUserInterface() {
  const auto viewController = _container.GetInstance<ViewController>(kSessionTag);
  viewController->SetAnalyticsDispatcher(_services.analyticsDispatcher);
  _services.appReviewer = _container.GetInstance<Aldoran::AppReview::IAppReviewer>();

  const Ref support = _services.customerSupportController.get();
  _services.sessionUI = std::make_shared<TessarinSessionUISubsystem>(
      UISubsystemDependencies{viewController, _services.localizationProvider,
                              _behaviour.object().findBelow<ViewControllerBehaviour>()},
      SessionViewServices{.userDataController = _services.userDataController.get(),
                          .gameDefinitionDataController = _services.gameDefinitionDataController.get(),
                          .spritesContainer = _services.spritesContainer.get(),
                          .vantorTime = _services.vantorTime.get(),
                          .customerSupportController = support,
                          .blurredScreenshotter = _behaviour.GetBlurredScreenshotter()});
  Ref(_services.persistentUI->FindView<ErrorPopup>())->SetCustomerSupportController(support);
  Ref(_services.persistentUI->FindView<BanPopup>())->SetCustomerSupportController(support);

  _services.popupController = std::make_shared<PopupController>(_services.sessionUI, _services.persistentUI);
}

void SessionWiring::WireLogin() {
  _services.rebootController = std::make_shared<RebootController>();
  _services.vantorLoginHelper =
      std::make_shared<VantorLoginHelper>(_container.GetInstance<Vantor::Login::VantorLogin>(),
                                          _services.popupController, _services.rebootController);
  _services.deltaDNAController->Initialize(*_services.vantorLoginHelper);
}

void SessionWiring::WireToastsAndSharing() {
  const auto toasts = std::make_shared<ToastController>(_services.sessionUI->GetViewController(),
                                                        /*isSquashingEnabled=*/false);
  _services.toastController = toasts;
  _services.sharingController = std::make_shared<SharingController>(_services.localizationProvider);

  _parts.featureDisableController = std::make_shared<FeatureDisableController>();
  _parts.featureDisableController->Register(toasts.get(), Feature::Toaster);
  if (_services.ftueController)
    _services.ftueController->RegisterDependency(typeid(FeatureDisableController),
                                                 _parts.featureDisableController.get());
}

void SessionWiring::WireNotifications() {
  _services.notificationsController = std::make_shared<Aldoran::Notifications::NotificationsController>();
  _services.notificationsController->Initialize(std::make_shared<Aldoran::Notifications::SettingsProvider>(),
                                                _services.lifecycleDispatcher,
                                                _services.localizationProvider);
  _parts.gameNotifications = std::make_shared<GameNotifications>(
      *_services.notificationsController, _container.GetInstance<UserDataController::Wallet>(),
      _services.ftueController, /*getNextRefreshTime=*/nullptr);
}

void SessionWiring::WireStateMachine() {
  _parts.backButtonController = std::make_shared<BackButtonController>(
      _services.persistentUI, _services.sessionUI, _services.ftueController.get());

  const auto machine = std::make_shared<TessarinStateMachine>(_services);
  _parts.stateMachine = machine;
  machine->SetTraceLevel(Aldoran::HSM::TraceLevel::Basic);
  machine->SetLogger(Loggers::Flow);
  machine->SetTargetContext(ContextType::Load);
  machine->Init<RootState>();

  _services.popupController->SetAssetDataLoader(
      machine->GetAssetController().GetAssetLoaderController().get());
  _services.errorHandler->Initialize(*machine);
  _services.operationProvider->retryDelegate = _services.errorHandler->GetDefaultRetryDelegate();
}

}  // namespace Tessarin
