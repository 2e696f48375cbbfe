#pragma once
#include "framework/Vantor/Analytics/IEvent.h"

// The events with which VantorAnalytics reports a session.
namespace Aldoran::Vantor::Analytics {

struct SessionStartEventData {
  static constexpr EventType type{"aldoran_session_start", 0};
  Text platform;
  Text os;
  Text device;
  Text projectName;
  Text clientVersion;
};
using SessionStartEvent = BaseEvent<SessionStartEventData>;

struct SessionPauseEventData {
  static constexpr EventType type{"aldoran_session_pause", 0};
  bool paused = false;  // False when the game continues.
};
using SessionPauseEvent = BaseEvent<SessionPauseEventData>;

struct HeartbeatEventData {
  static constexpr EventType type{"aldoran_heartbeat", 0};
};
using HeartbeatEvent = BaseEvent<HeartbeatEventData>;

}  // namespace Aldoran::Vantor::Analytics
