/*
 * Runs one session from loading to unloading. Load() creates the container, a copy of the session
 * template and the few services that must exist before the wiring; OnPartnerReady() builds the
 * rest, and OnUpdate() then drives the state machine and the back button. Unload() disposes
 * everything, puts the members back to their empty state and frees unused assets. What belongs to
 * the application, such as the operation provider, is only borrowed and outlives the session.
 */
#include "Application/TessarinSession.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/Analytics/GameEvents.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Models/NotificationGoToData.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/BackButtonController.h"
#include "State/TessarinStateMachine.h"
#include "State/Tracking/AdTrackingConsent.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Device/MemoryUtils.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/scene/Instantiate.h"
#include "engine/services/Attribution.h"
#include "engine/services/FacebookAccounts.h"
#include "engine/services/Phone.h"
#include "engine/text/Unicode.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/ErrorCollector.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Notifications/NotificationsController.h"
#include "framework/Utils/Async/IAsyncOperation.h"

namespace Tessarin {

namespace {

constexpr int kTrackingConsentTimeout = 900;  // seconds

void HandleTrackingEnabledChanged(bool isTrackingEnabled) {
  Attribution& attribution = phone<Attribution>();
  if (isTrackingEnabled) {
    attribution.resume();
  } else {
    attribution.sendEvent({"af_opt_out"});  // first: a paused service sends nothing
    attribution.pause();
  }
  attribution.refreshIds();
  if (auto& facebook = phone<FacebookAccounts>(); facebook.initialised())
    facebook.setAdvertiserTracking(isTrackingEnabled);
}

// Takes the pointer by value, so that the coroutine itself keeps the operation alive until it has
// ended.
Steps WaitFor(std::shared_ptr<Aldoran::IAsyncOperation> operation) { co_yield operation; }

}  // namespace

Steps TessarinSession::Load() {
  _container = Resolver::CreateContainer("TessarinSession");
  const SceneObject& original = _sessionTemplate->object();
  SceneObject& instance = instantiate(original);
  instance.setName(original.name());
  StartAttribution();

  SessionServices& services = _wiring.GetServices();
  services.rebootHandler = this;
  services.gameObjectPoolerAsset = GetPartner().GetGameObjectPoolerAsset();
  services.gameObjectPoolerAsset->Initialize(&instance.addChild("Poolers"));
  return {};
}

void TessarinSession::StartAttribution() {
  // Has to come before start() below. The limit of 900 seconds is 15 minutes.
  if (AdTrackingConsent::GetAuthorizationStatus() == TrackingConsentStatus::NotDetermined)
    phone<Attribution>().waitForConsent(kTrackingConsentTimeout);
  const auto consent = _wiring.GetServices().trackingConsentManager =
      std::make_shared<TrackingConsentManager>();
  consent->OnTrackingEnabledChanged.add(&HandleTrackingEnabledChanged);
  // Passes the current state inverted: enabled tracking gives false. Later changes go through the
  // handler added above.
  phone<Attribution>().start(!consent->IsTrackingEnabled());
}

Steps TessarinSession::OnPartnerReady() {
  _wiring.Build(GetApplication(), GetPartner(), *_container);
  // The machine is null before Build(), so the flag can't be set earlier. A count of 0 gives true;
  // after one reboot the count is 1 and gives false.
  GetStateMachine()->IsLoadingSessionForFirstTime = _sessionCount == 0;
  ProcessLastRespondedNotification();  // not earlier: it is the machine that switches analytics on
  // Only the first session finds the splash view; for later ones it is already gone.
  if (const Ref splash = GetApplication().GetFakeSplashScreenView()) splash->destroy();
  return {};
}

void TessarinSession::OnUpdate() {
  // Both are null until Build() has created them and again after disposal, so an update outside
  // that time does nothing.
  if (TessarinStateMachine* machine = GetStateMachine()) machine->Update(Loop::delta());
  if (BackButtonController* backButton = _wiring.GetBackButtonController()) backButton->Update();
}

// Runs once after the wiring and again at each unpause, which may come before the services exist.
// Blank data, or data that can't be parsed, ends without an event.
void TessarinSession::ProcessLastRespondedNotification() const {
  const SessionServices& services = _wiring.GetServices();
  if (!services.notificationsController || !services.analyticsDispatcher) return;
  const Text data = Aldoran::Notifications::NotificationsController::GetDataFromLastRespondedNotification();
  if (isBlank(data)) return;
  if (const auto goTo = services.jsonSerializer->TryDeserialize<NotificationGoToData>(data))
    services.analyticsDispatcher->LogEvent(DeeplinkUsedEvent({goTo->notificationName, goTo->location}));
}

void TessarinSession::OnQuit() {
  if (const auto& deltaDNA = GetApplication().GetDeltaDNAController()) deltaDNA->StopSDK();
}

Task<> TessarinSession::TriggerBeforeReboot() {
  _wiring.GetServices().sessionUI->Unload();
  co_return;
}

Task<> TessarinSession::TriggerReboot() { co_await ToTask(WaitFor(TessarinApplication::Reboot())); }

Steps TessarinSession::Unload() {
  try {
    DisposeServices();
  } catch (...) {  // everything is disposed all the same, and the next session has to come
    logError(std::current_exception(), "a service of the session could not be disposed");
  }
  // Comes after the disposal, so that assets which only the session's services held can go too.
  co_yield MemoryUtils::UnloadUnusedAssetsFullyAsync();
}

// Also works for a session whose wiring has failed half-way.
void TessarinSession::DisposeServices() {
  // Refers to the record inside the wiring, so it must not be used once _wiring is replaced below.
  const SessionServices& services = _wiring.GetServices();
  Aldoran::ErrorCollector errors;
  errors.Try([&] { _wiring.Dispose(); });
  if (_container) errors.Try([&] { _container->Dispose(); });
  KeyValueStoreUtils::Teardown();
  // The provider outlives the session, so a delegate left in it would stay on into the next one.
  GetApplication().GetOperationProvider()->retryDelegate = {};
  if (services.gameObjectPoolerAsset) errors.Try([&] { services.gameObjectPoolerAsset->Teardown(); });
  // Makes the getters return null again. This comes before Throw(), so that the session is reset
  // even when a disposal has failed.
  _wiring = SessionWiring();
  _container = nullptr;
  errors.Throw();
}

TessarinApplication& TessarinSession::GetApplication() const {
  return dynamic_cast<TessarinApplication&>(BaseApplicationSession::GetApplication());
}

TessarinSessionBehaviour& TessarinSession::GetPartner() const {
  return dynamic_cast<TessarinSessionBehaviour&>(*BaseApplicationSession::GetPartner());
}

}  // namespace Tessarin
