/*
 * Keeps an event's listeners in a shared list that is copied before a change if someone else holds
 * it too, so that holder's list stays as it was. Every change goes through writable(), which also
 * drops listeners whose owner is gone.
 */
#include "engine/core/Event.h"

#include "engine/core/Log.h"

namespace engine {

std::size_t EventBase::size() const {
  if (!listeners_) return 0;
  // Listeners without an owner stay in the list until the next change, so they must not be
  // counted.
  return static_cast<std::size_t>(
      std::ranges::count_if(*listeners_, [](const Listener& l) { return !!l.owner; }));
}

EventBase::Listeners& EventBase::writable() {
  if (!listeners_) {
    listeners_ = std::make_shared<Listeners>();
  } else if (listeners_.use_count() > 1) {
    listeners_ = std::make_shared<Listeners>(*listeners_);
  }
  std::erase_if(*listeners_, [](const Listener& listener) { return !listener.owner; });
  return *listeners_;
}

void EventBase::add(Listener listener) { writable().push_back(std::move(listener)); }

void EventBase::remove(const void* object, Method method) {
  Listeners& listeners = writable();
  // If a listener was added twice, only the latest entry goes.
  const auto last = std::find_if(listeners.rbegin(), listeners.rend(), [&](const Listener& listener) {
    return listener.object == object && listener.method == method;
  });
  // base() of a reverse iterator points one element further on, hence the step before it.
  if (last != listeners.rend()) listeners.erase(std::next(last).base());
}

void EventBase::remove(const Tracked* owner) {
  std::erase_if(writable(), [&](const Listener& listener) { return listener.owner == owner; });
}

const Tracked* EventBase::forever() {
  // This is never deleted, so its listeners stay valid until the program ends.
  static const Tracked* const owner = new Tracked;
  return owner;
}

void EventBase::logCurrentError() noexcept {
  // This must be called while an exception is being handled, or there is no current one to log.
  logError(std::current_exception(), "an event's listener failed");
}

}  // namespace engine
