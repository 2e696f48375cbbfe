#pragma once
#include "engine/reflection/Json.h"
#include "engine/tasks/Task.h"

namespace engine {

// The service of another company that collects events about the player, and reaches him with campaigns and push
// notifications.
class Engagement {
 public:
  enum class LogLevel : std::uint8_t { Debug, Warning, Error };
  enum class Environment : std::uint8_t { Development, Live };

  LogLevel logLevel = LogLevel::Debug;
  Environment environment = Environment::Development;  // Read by start().
  std::string authenticationPlatform;                  // What the player has logged in with.

  // The law of some countries wants the player's consent to the use and the export of his data. The service
  // doesn't start before it was asked, and collects nothing there without both.
  Task<bool> askWhetherConsentIsRequired();
  struct Consent {
    bool toUse = false, toExport = false;
  };
  std::optional<Consent> consent;

  void start(std::string userId);  // Throws StateError before the question about the consent is answered.
  void stop() { isRunning_ = false; }
  const std::string& userId() const { return userId_; }  // Empty before the first start.
  bool isRunning() const { return isRunning_; }

  struct Record {
    std::string name;
    Map<Json> parameters;
  };
  void record(Record event);  // Dropped while the service doesn't collect.

  // One of the first two events answers it, in a later frame. A notification is a JSON text.
  void registerForPushNotifications();
  // Carries the token with which messages can be sent to this device.
  Event<const std::string&> onRegistered;
  Event<const std::string&> onRegistrationFailed;  // Carries the reason.
  Event<const std::string&> onNotificationReceived, onLaunchedByNotification;

  // What campaigns send, for the game's default handlers.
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
