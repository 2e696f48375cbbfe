/*
 * Boots the game, prepares what outlives a session, and creates a session whenever the framework
 * asks for one. OnPartnerReady() is the main path: it checks Firebase, applies the quality
 * settings, creates the shared services and the persistent views, and ends with the question about
 * tracking. Its order matters, since the views need the localization provider and the tracking
 * screen needs the loaded views. GetPartner() gives access to what is authored in the first scene.
 */
#include "Application/TessarinApplication.h"

#include "Application/TessarinAppBehaviour.h"
#include "Application/TessarinSession.h"
#include "Data/Backend/TessarinRequestConverter.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/Tracking/AdTrackingConsent.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Time/TimeController.h"
#include "View/StartUp/TrackingConsentView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "engine/input/Input.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Scenes.h"
#include "engine/services/CrashReporting.h"
#include "engine/services/Phone.h"
#include "framework/Boot/BootMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/NetworkService/NetworkService.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/Vantor/Analytics/VantorAnalytics.h"

namespace Tessarin {

namespace {

constexpr int kTargetFrameRate = 30;

// Loads an empty scene, so that nothing of the old session's scenes is left when the next one begins.
Steps LoadEmptyScene() {
  Scenes::loadEmpty(LoadMode::Single);
  co_yield frame;
}

// A negative answer is only logged, and the boot goes on.
Task<> CheckFirebaseDependenciesAsync() {
  if (!co_await phone<CrashReporting>().checkAndFixDependencies())
    Loggers::ApplicationCore->LogError("Firebase", "Failed to initialize Firebase dependencies");
}

// Creates a service in the application's container, so that it outlives the sessions. Otherwise it would
// belong to the first session that requests it.
template <class T>
void ShareWithAllSessions() {
  Resolver::RegisterInstance<T>(Resolver::GetInstance<T>(), TessarinSession::kSessionTag);
}

}  // namespace

TessarinApplication::TessarinApplication()
    : _jsonSerializer(std::make_shared<Network::Wrapper::FieldJsonSerializer>()) {}

void TessarinApplication::OnBoot() {
  TimeController::Instance().SetTargetFrameRate(kTargetFrameRate);
  Input::multiTouch = true;
  Boot<TessarinApplication>();
}

Steps TessarinApplication::Load() {
  Resolver::RegisterInstance<Network::IJSONSerializer>(
      std::make_shared<Network::Wrapper::FieldJsonSerializer>());
  return {};
}

Steps TessarinApplication::OnPartnerReady() {
  co_yield CheckFirebaseDependenciesAsync();
  TessarinQualitySettingsManager::Instance().Setup(GetPartner().GetQualitySettingsConfiguration());

  _localizationProvider = Resolver::GetInstance<ILocalizationProvider>();
  // Nothing waits for the saved culture: the task is let go, and the boot continues after one
  // frame.
  forget(_localizationProvider->LoadSavedCulture(Aldoran::Localization::TextSet::Initial));
  co_yield frame;

  PrepareServices();
  co_yield _ui->Load();
  co_yield DisplayATTCR();
}

void TessarinApplication::PrepareServices() {
  _operationProvider = Resolver::GetInstance<TessarinWebRequestOperationProvider>();
  Resolver::GetInstance<Network::NetworkService>()->SetRequestConverter(
      std::make_shared<TessarinRequestConverter>());

  // Before the view controller: its dispatcher would get one of every solution that there is. That dispatcher is
  // not the session's: what the persistent views report comes only here, and never to the backend.
  _deltaDNAController = Resolver::GetInstance<DeltaDNAController>();
  Resolver::RegisterInstance<Aldoran::Analytics::IAnalyticsSolution>(_deltaDNAController);
  const UISubsystemDependencies views{Resolver::GetInstance<ViewController>(), _localizationProvider,
                                      GetPartner().GetViewControllerBehaviour()};
  ShareWithAllSessions<Aldoran::Vantor::Analytics::VantorAnalytics>();
  ShareWithAllSessions<VantorAnonymousAnalyticsSolution>();

  _ui = std::make_shared<TessarinPersistentUISubsystem>(views, GetPartner().GetPersistentViewProvider());
}

// Explains why the phone is about to ask for permission to track the player.
Steps TessarinApplication::DisplayATTCR() {
  // With any other status, neither the view nor the phone's request appears.
  if (AdTrackingConsent::GetAuthorizationStatus() != TrackingConsentStatus::NotDetermined) co_return;

  const Ref view = _ui->ShowView<TrackingConsentView>();
  const Ref splash = GetFakeSplashScreenView();
  // The splash view gets its earlier state back afterwards, so one that was already hidden stays
  // hidden.
  const bool wasSplashActive = splash->activeSelf();
  splash->setActive(false);
  // The handler holds a copy of this source, and completing the copy has to finish the task
  // awaited below. The boot stands still there until the player continues, without a time limit.
  const TaskSource<> continued;
  view->OnContinue.add(this, [continued] { continued.complete(); });
  co_yield continued.task();

  view->OnContinue.remove(this);
  splash->setActive(wasSplashActive);
  _ui->CloseView(view.get());
  // Comes last, so that the phone's own question appears only after the explanation is closed.
  co_yield AdTrackingConsent::RequestAuthorizationAsync();
}

// Both ends of a session pass through the empty scene, so a reboot loads it twice.
Steps TessarinApplication::OnSessionPreLoad() { return LoadEmptyScene(); }
Steps TessarinApplication::OnSessionPreUnload() { return LoadEmptyScene(); }

std::shared_ptr<Aldoran::Application::BaseApplicationSession> TessarinApplication::CreateSession() {
  // The first session gets 0 and the one after a reboot gets 1. TessarinSession compares the
  // number with 0 to tell its state machine whether this is the first load.
  return std::make_shared<TessarinSession>(GetPartner().GetSessionTemplate(), _sessionCount++);
}

Ref<SceneObject> TessarinApplication::GetFakeSplashScreenView() const {
  return GetPartner().GetFakeSplashScreenView();
}

// Needs a partner that exists; one of another type makes the cast throw std::bad_cast.
TessarinAppBehaviour& TessarinApplication::GetPartner() const {
  return dynamic_cast<TessarinAppBehaviour&>(*BaseApplication::GetPartner());
}

}  // namespace Tessarin

// Registers OnBoot() for the boot step, as no code here calls it directly.
template struct reflect::Function<&Tessarin::TessarinApplication::OnBoot,
                                  Aldoran::BootMethod{Aldoran::BootStep::Boot}>;
