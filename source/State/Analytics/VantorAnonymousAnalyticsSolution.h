#pragma once
#include "engine/core/Guid.h"
#include "engine/tasks/Service.h"
#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Vantor {
namespace Analytics {
class IEvent;
}
namespace Time {
class VantorTime;
}
}  // namespace Aldoran::Vantor

namespace Tessarin {

class BackendCore;

// Sends the backend's events without the player's user id, as long as he has not given his consent. Each
// event is a request of its own. An event whose request fails is lost.
//
// There is one for the whole run of the program, in the global container. Each session initialises it.
class VantorAnonymousAnalyticsSolution final : public Service, public Aldoran::Analytics::IAnalyticsSolution {
 public:
  void Initialize(BackendCore& backendCore, Aldoran::Vantor::Time::VantorTime& vantorTime);

  bool IsEnabled() const { return _isEnabled; }
  // Enabling it for the first time since the launch sends the session-start event.
  void SetEnabled(bool isEnabled);

  const std::shared_ptr<IAldoranLogger>& GetLogger() const override { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) override { _logger = std::move(logger); }
  void LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) override;

  // Each writes a line to the logger, if there is one.
  void Log(const Text& message) const;
  void LogWarning(const Text& message) const;
  void LogError(const Text& message) const;

 private:
  void SendEvent(const Aldoran::Vantor::Analytics::IEvent& vantorEvent);
  std::optional<Text> TryProcessEvent(const Aldoran::Vantor::Analytics::IEvent& vantorEvent) const;

  bool _isEnabled = false;
  bool _newSessionEventSent = false;
  std::shared_ptr<IAldoranLogger> _logger;
  Text _sessionId = newGuid();
  Ref<BackendCore> _backendCore;  // Null between two sessions.
  Ref<Aldoran::Vantor::Time::VantorTime> _vantorTime;
};

}  // namespace Tessarin
