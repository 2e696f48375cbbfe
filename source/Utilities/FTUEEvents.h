#pragma once

// Moments of the game to which the tutorial reacts. The game's states tell them without knowing the tutorial;
// what is sent while nobody listens is lost. The ids stand in the FTUEDatabase.
namespace Tessarin::FTUEEvents {

using Parameters = std::map<std::string, std::string>;

inline Event<std::string_view, const Parameters&> OnEventReceived;
inline Event<std::string_view> OnContextualEventReceived;

inline void SendEvent(std::string_view eventId, const Parameters& parameters = {}) {
  OnEventReceived(eventId, parameters);
}
inline void SendContextualEvent(std::string_view eventId) { OnContextualEventReceived(eventId); }

}  // namespace Tessarin::FTUEEvents
