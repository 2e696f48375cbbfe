#pragma once
#include "engine/reflection/Json.h"
#include "engine/tasks/Task.h"

namespace engine {

// A service of another company that collects events about the player, and sends him campaigns and push
// notifications.
class Engagement {
 public:
  enum class LogLevel : std::uint8_t { Debug, Warning, Error };
  enum class Environment : std::uint8_t { Development, Live };

  LogLevel logLevel = LogLevel::Debug;
  Environment environment = Environment::Development;  // Read by start().
  std::string authenticationPlatform;                  // What the player has logged in with.

  // In some countries the law requires the player's consent to the use and to the export of his data. The
  // service starts only after this question, and there it collects nothing without both consents.
  Task<bool> askWhetherConsentIsRequired();
  struct Consent {
    bool toUse = false, toExport = false;
  };
  std::optional<Consent> consent;

  void start(std::string userId);  // Throws StateError until the question about the consent is answered.
  void stop() { isRunning_ = false; }
  const std::string& userId() const { return userId_; }  // Empty before the first start.
  bool isRunning() const { return isRunning_; }

  struct Record {
    std::string name;
    Map<Json> parameters;
  };
  void record(Record event);  // Dropped while the service doesn't collect.

  // The result is one of the next two events, in a later frame. A notification is a JSON text.
  void registerForPushNotifications();
  // Passes the token with which messages can be sent to this device.
  Event<const std::string&> onRegistered;
  Event<const std::string&> onRegistrationFailed;  // Passes the reason.
  Event<const std::string&> onNotificationReceived, onLaunchedByNotification;

  // Messages of campaigns, for the game's default handlers.
  Event<> onImageMessage;
  Event<const Map<Json>&> onGameParameters;

  bool isConsentRequired = false;
  std::string pushToken = "stand-in-push-token";  // When this is empty, the registration fails.
  std::vector<Record> events;

 private:
  std::string userId_;
  bool wasAskedAboutConsent_ = false;
  bool isRunning_ = false;
};

}  // namespace engine
