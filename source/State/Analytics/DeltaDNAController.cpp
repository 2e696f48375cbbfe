/*
 * Connects the phone's engagement service with the game: analytic events and the login's provider
 * key go in, push notifications come out. The constructor already listens to the service;
 * Initialize() renews those listeners and adds the ones on the login. All of them are registered
 * under this object, which is how Dispose() finds and removes them. StartSDKAsync() settles
 * consent and environment before it starts the service.
 */
#include "State/Analytics/DeltaDNAController.h"

#include "Core/Analytics/IClientDDNAEvent.h"
#include "State/Login/VantorLoginHelper.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/services/Engagement.h"
#include "engine/services/Phone.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::DeltaDNAController>;

namespace Tessarin {
namespace {

// Without an enabled logger only errors are let through, as with every filter type that isn't
// named here.
Engagement::LogLevel LogLevelOf(const IAldoranLogger* logger) {
  if (!logger || !logger->IsLogEnabled()) return Engagement::LogLevel::Error;
  switch (logger->GetFilterLogType()) {
    case LogType::Log: return Engagement::LogLevel::Debug;
    case LogType::Warning: return Engagement::LogLevel::Warning;
    default: return Engagement::LogLevel::Error;
  }
}

}  // namespace

DeltaDNAController::DeltaDNAController() : _logger(Loggers::DDNA) {
  UpdateLoggingLevel();
  // The listeners come before the registration, so that its answer can't be missed.
  ListenToService();
  phone<Engagement>().registerForPushNotifications();
}

void DeltaDNAController::Initialize(VantorLoginHelper& loginHelper) {
  Dispose();  // so that nothing is heard twice, whether or not a session came before
  ListenToService();
  // Dispose() uses this login again to remove the listeners, so it must still exist then.
  _login = &loginHelper.GetVantorLogin();
  _login->OnLoggedIn.add(
      this, [this](const Text&) { phone<Engagement>().authenticationPlatform = _login->GetProviderKey(); });
  _login->OnLoggedOut.add(this, [](const Text&) { phone<Engagement>().authenticationPlatform.clear(); });
}

void DeltaDNAController::ListenToService() {
  Engagement& service = phone<Engagement>();
  service.onRegistered.add(this, [this](const std::string& token) {
    _notificationToken = token;
    Loggers::DDNA->Log("HandleDidRegisterForPushNotifications : (the token is secret)");
  });
  service.onRegistrationFailed.add(this, [](const std::string& reason) {
    Loggers::DDNA->Log("HandleDidFailToRegisterForPushNotifications : " + reason);
  });
  service.onNotificationReceived.add(this, [this](const std::string& notification) {
    Loggers::DDNA->Log("HandleDidReceivePushNotification : " + notification);
    ProcessPushNotification(notification);
  });
  // A notification that launched the game takes the same path as one that arrives while it runs,
  // so both reach OnPushNotificationReceived.
  service.onLaunchedByNotification.add(this, [this](const std::string& notification) {
    Loggers::DDNA->Log("HandleDidLaunchWithPushNotification : " + notification);
    ProcessPushNotification(notification);
  });
  service.onImageMessage.add(this, [] { Loggers::DDNA->Log("HandleImageMessage"); });
  service.onGameParameters.add(this, [](const Map<Json>&) { Loggers::DDNA->Log("HandleGameParameters"); });
}

void DeltaDNAController::Dispose() {
  Engagement& service = phone<Engagement>();
  service.onRegistered.remove(this);
  service.onRegistrationFailed.remove(this);
  service.onNotificationReceived.remove(this);
  service.onLaunchedByNotification.remove(this);
  service.onImageMessage.remove(this);
  service.onGameParameters.remove(this);
  // There is no login before Initialize() or after an earlier Dispose(); clearing the pointer
  // makes repeated calls harmless.
  if (const auto login = std::exchange(_login, nullptr)) {
    login->OnLoggedIn.remove(this);
    login->OnLoggedOut.remove(this);
  }
}

// The texts are taken by value because the coroutine may be suspended at the question about
// consent, and a caller's text could be gone when it resumes.
Task<> DeltaDNAController::StartSDKAsync(std::string userId, std::string vantorEnvironment) {
  const bool isConsentRequired = co_await phone<Engagement>().askWhetherConsentIsRequired();
  Engagement& service = phone<Engagement>();
  // Where consent is required, both kinds are denied before the start; otherwise the service's
  // setting is left as it is.
  if (isConsentRequired) service.consent = Engagement::Consent{.toUse = false, .toExport = false};
  // "live" also selects Live, while any other name, such as "Staging", selects Development.
  service.environment = equalsIgnoringCase(vantorEnvironment, "Live") ? Engagement::Environment::Live
                                                                      : Engagement::Environment::Development;
  service.start(std::move(userId));
}

void DeltaDNAController::StopSDK() {
  // An empty user id is taken to mean that the service isn't running, so there is nothing to stop.
  if (Engagement& service = phone<Engagement>(); !service.userId().empty()) service.stop();
}

void DeltaDNAController::LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) {
  const auto* event = dynamic_cast<const IClientDDNAEvent*>(&analyticEvent);
  // Events that don't implement IClientDDNAEvent are dropped silently.
  if (!event) return;
  // Fetching the level again for each event lets a changed logger filter take effect without a
  // restart.
  UpdateLoggingLevel();
  phone<Engagement>().record({event->GetType(), event->GetParams()});
}

void DeltaDNAController::UpdateLoggingLevel() { phone<Engagement>().logLevel = LogLevelOf(_logger.get()); }

void DeltaDNAController::ProcessPushNotification(const std::string& notification) {
  // The members are collected in a local map, so a FormatError leaves the last notification
  // untouched and raises no event.
  std::map<std::string, std::string> members;
  try {
    const Json payload = Json::parse(notification);
    // A value that isn't text keeps its name but becomes empty: {"a":"x","b":3} gives "x" for a
    // and "" for b.
    for (const auto& [name, value] : payload.object())
      members[name] = value.isText() ? value.text().view() : "";
  } catch (const FormatError&) { return logWarning("A push notification is no JSON object"); }
  // Stored before the event is raised, so that its listeners read the new notification.
  LastReceivedNotification = std::move(members);
  OnPushNotificationReceived();
}

}  // namespace Tessarin
