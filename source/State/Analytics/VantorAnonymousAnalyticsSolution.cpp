/*
 * Turns backend events into single requests that carry one fixed user name instead of the player's
 * id. LogEvent drops what may not go out, TryProcessEvent stamps and serialises the rest, and
 * SendEvent puts the text into a request. Initialize has to come before SetEnabled if the
 * session-start event is to be sent at that call, because its project name comes from the backend
 * core.
 */
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"

#include "Data/Backend/BackendCore.h"
#include "State/Errors/ErrorHandler.h"
#include "engine/device/Clock.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/API/GameDataAnalytics.h"
#include "framework/Vantor/Analytics/SerializableEvent.h"
#include "framework/Vantor/Time/VantorTime.h"

template struct reflect::Class<Tessarin::VantorAnonymousAnalyticsSolution>;

namespace Tessarin {

using namespace Aldoran::Vantor::Analytics;

static constexpr const char* kAnonymousUser = "NotConsentingUser";

// The event that begins every session, without the data about the device.
struct AnonymousSessionStartEventData {
  static constexpr EventType type{"aldoran_session_start", 0};
  Text projectName;
};

void VantorAnonymousAnalyticsSolution::Initialize(BackendCore& backendCore,
                                                  Aldoran::Vantor::Time::VantorTime& vantorTime) {
  _backendCore = &backendCore;
  _vantorTime = &vantorTime;
}

// _newSessionEventSent survives switching off, so off and on again sends no second start event.
// Before Initialize the switch is stored without an event, and a later call with true makes up for
// it.
void VantorAnonymousAnalyticsSolution::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  if (!_isEnabled || _newSessionEventSent || !_backendCore) return;
  LogEvent(
      BaseEvent<AnonymousSessionStartEventData>({_backendCore->GetVantorCore().GetMetadata().projectName}));
  _newSessionEventSent = true;
}

void VantorAnonymousAnalyticsSolution::LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) {
  if (!_isEnabled || !_backendCore || !_backendCore->GetVantorCore().IsValid()) return;
  // An event that isn't also an IEvent of the backend is dropped without a message.
  if (const auto* event = dynamic_cast<const IEvent*>(&analyticEvent)) SendEvent(*event);
}

void VantorAnonymousAnalyticsSolution::Log(const Text& message) const {
  if (_logger) _logger->Log(LogType::Log, message);
}
void VantorAnonymousAnalyticsSolution::LogWarning(const Text& message) const {
  if (_logger) _logger->Log(LogType::Warning, message);
}
void VantorAnonymousAnalyticsSolution::LogError(const Text& message) const {
  if (_logger) _logger->Log(LogType::Error, message);
}

void VantorAnonymousAnalyticsSolution::SendEvent(const IEvent& vantorEvent) {
  const std::optional<Text> serializedEvent = TryProcessEvent(vantorEvent);
  if (!serializedEvent) return;
  const auto request =
      _backendCore->CreateRequest<Aldoran::Vantor::API::GameDataAnalytics::GameDataAnalyticsSend>();
  request->bodyText = *serializedEvent;
  // Nobody waits for the result. The silent handler repeats an unanswered request without opening
  // a popup.
  forget(BackendCore::Send(request, ErrorHandler::SilentRetryHandler));
}

std::optional<Text> VantorAnonymousAnalyticsSolution::TryProcessEvent(const IEvent& vantorEvent) const {
  // Read once, so that the timestamp and timestampReliable agree even if the clock is synchronised
  // in between. Unsynced, the device's own clock is used.
  const bool isSynced = _vantorTime->IsSynced();
  SerializableEvent event = SerializableEvent::Of(vantorEvent, _sessionId);
  event.userId = kAnonymousUser;
  event.timestamp = static_cast<std::int64_t>(isSynced ? _vantorTime->GetEstimatedTimestamp()
                                                       : Clock::utcNow().toUnixSeconds());
  event.timestampReliable = isSynced;
  return _backendCore->GetVantorCore().GetJSONSerializer()->TrySerialize(event);
}

}  // namespace Tessarin
