/*
 * Passes events by id to the registered listeners and records which awaited ones have come.
 * FireEvent() calls ReceiveEvent() of the listeners, and an EventListener keeps the id only if it
 * is listening for it at that moment, so listening has to start before the event is fired.
 */
#include "framework/UserExperience/EventDirector.h"

#include "framework/Logger/IAldoranLogger.h"
#include "framework/UserExperience/EventListener.h"

namespace Aldoran::UserExperience {

void EventDirector::RegisterListener(const Ref<IEventListener>& listener) {
  std::erase(_listeners, nullptr);
  if (std::ranges::count(_listeners, listener) == 0) _listeners.push_back(listener);
}

void EventDirector::UnregisterListener(const Ref<IEventListener>& listener) {
  std::erase(_listeners, listener);
}

void EventDirector::FireEvent(const std::string& eventId) {
  // Iterates over a copy because listeners may change the list. One that is added meanwhile misses
  // this event; one that is removed still gets it, unless it has been destroyed.
  const auto listeners = _listeners;
  for (const Ref<IEventListener>& listener : listeners) {
    if (!listener) continue;
    try {
      listener->ReceiveEvent(eventId);
    } catch (...) {
      if (_logger) _logger->LogException(std::current_exception());
    }
  }
}

void EventListener::ClearAll() {
  _receivedEvents.clear();
  _listeningEvents.clear();
}

void EventListener::ReceiveEvent(const std::string& eventId) {
  if (_listeningEvents.contains(eventId)) _receivedEvents.insert(eventId);
}

}  // namespace Aldoran::UserExperience
