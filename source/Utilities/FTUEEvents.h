#pragma once

// Moments of the game to which the tutorial reacts. Game states send them without knowing the tutorial.
// Events that are sent while nobody listens are lost. The FTUEDatabase has the ids.
namespace Tessarin::FTUEEvents {

using Parameters = std::map<std::string, std::string>;

inline Event<std::string_view, const Parameters&> OnEventReceived;
inline Event<std::string_view> OnContextualEventReceived;

inline void SendEvent(std::string_view eventId, const Parameters& parameters = {}) {
  OnEventReceived(eventId, parameters);
}
inline void SendContextualEvent(std::string_view eventId) { OnContextualEventReceived(eventId); }

}  // namespace Tessarin::FTUEEvents
