#pragma once
#include "engine/tasks/Service.h"
#include "framework/Analytics/IAnalyticsSolution.h"
#include "framework/IDisposable.h"

namespace Aldoran::Vantor::Login {
class VantorLogin;
}

namespace Tessarin {

class VantorLoginHelper;

// The game's connection to the engagement service. It tells the service who is playing, passes on all events
// that are an IClientDDNAEvent, and receives its push notifications.
//
// There is one for the whole run of the program, in the global container. Each session initialises and
// disposes it.
class DeltaDNAController final : public Service,
                                 public Aldoran::Analytics::IAnalyticsSolution,
                                 public IDisposable {
 public:
  DeltaDNAController();
  void Initialize(VantorLoginHelper& loginHelper);
  void Dispose() override;

  Task<> StartSDKAsync(std::string userId, std::string vantorEnvironment);  // Called after the login.
  void StopSDK();                                                           // Called when the program ends.

  const std::shared_ptr<IAldoranLogger>& GetLogger() const override { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) override { _logger = std::move(logger); }
  void LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) override;
  void UpdateLoggingLevel();  // Gives the service the log level of the logger.

  const std::string& GetNotificationToken() const { return _notificationToken; }

  // The notification must be a JSON object; anything else is logged and dropped. Members that are no texts
  // count as empty.
  void ProcessPushNotification(const std::string& notification);
  std::map<std::string, std::string> LastReceivedNotification;
  Event<> OnPushNotificationReceived;

 private:
  void ListenToService();

  Ref<Aldoran::Vantor::Login::VantorLogin> _login;
  std::shared_ptr<IAldoranLogger> _logger;  // Loggers::DDNA, until a dispatcher sets its own.
  std::string _notificationToken;
};

}  // namespace Tessarin
