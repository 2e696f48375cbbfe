#pragma once
#include "engine/tasks/Service.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Aldoran::Application::Lifecycle {

// The listeners of one event, by descending weight. They may be added, removed and moved during a call:
// whoever is registered is called once for each event.
template <class Listener>
class ListenerRegistry {
 public:
  bool Register(Listener& listener, float priorityWeight) {
    Registration registration{&listener, dynamic_cast<const Service*>(&listener), priorityWeight};
    const auto old = Find(listener);
    if (old != _registrations.end()) {
      if (!IsLighter(old->priorityWeight, priorityWeight) && !IsLighter(priorityWeight, old->priorityWeight))
        return false;
      registration.isDue = old->isDue;
      _registrations.erase(old);
    }
    const auto isLighter = [&](const Registration& each) {
      return IsLighter(each.priorityWeight, priorityWeight);
    };
    _registrations.insert(std::ranges::find_if(_registrations, isLighter), std::move(registration));
    _next = 0;
    return true;
  }

  bool Unregister(const Listener& listener) {
    const auto found = Find(listener);
    if (found == _registrations.end()) return false;
    _registrations.erase(found);
    _next = 0;
    return true;
  }

  template <class Call>
  void ForEach(const Call& call) {
    std::erase_if(_registrations, [](const Registration& each) { return !each.listener; });
    for (Registration& each : _registrations) each.isDue = true;
    _next = 0;
    while (_next < _registrations.size()) {
      Registration& registration = _registrations[_next++];
      Listener* const listener = registration.listener.get();
      if (!std::exchange(registration.isDue, false) || !listener) continue;
      // Keeps the listener alive during the call, because its owner may release it in the middle.
      const auto held = registration.service ? registration.service->weak_from_this().lock() : nullptr;
      call(*listener);
    }
  }

 private:
  struct Registration {
    Ref<Listener> listener;
    const Service* service;  // The listener itself, or null when it is no Service.
    float priorityWeight;
    bool isDue = true;  // True while it has not been called for the present event.
  };
  // NaN counts as lighter than every number.
  static bool IsLighter(float a, float b) { return std::isnan(a) ? !std::isnan(b) : a < b; }

  auto Find(const Listener& listener) {
    return std::ranges::find_if(_registrations,
                                [&](const Registration& each) { return each.listener == &listener; });
  }

  std::vector<Registration> _registrations;
  std::size_t _next = 0;  // All listeners before this index have been called.
};

}  // namespace Aldoran::Application::Lifecycle
