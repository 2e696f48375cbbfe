/*
 * Raises an event by handing a listener method to Dispatch(), which calls it on the listeners in
 * the matching registry. Registration runs through ChangeRegistries() instead: it walks all
 * registries and lets the caller's lambda act on those that fit both the requested interface and
 * the listener's class.
 */
#include "framework/Lifecycle/LifecycleDispatcher.h"

#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Application::Lifecycle {

void LifecycleDispatcher::DispatchUpdate(float deltaTime) { Dispatch(&IUpdateListener::OnUpdate, deltaTime); }
void LifecycleDispatcher::DispatchLateUpdate(float deltaTime) {
  Dispatch(&ILateUpdateListener::OnLateUpdate, deltaTime);
}
void LifecycleDispatcher::DispatchFixedUpdate(float deltaTime) {
  Dispatch(&IFixedUpdateListener::OnFixedUpdate, deltaTime);
}
void LifecycleDispatcher::DispatchFocus(bool focused) {
  focused ? Dispatch(&IFocusListener::OnFocus) : Dispatch(&IUnfocusListener::OnUnfocus);
}
void LifecycleDispatcher::DispatchPause(bool paused) {
  paused ? Dispatch(&IPauseListener::OnPause) : Dispatch(&IUnpauseListener::OnUnpause);
}
void LifecycleDispatcher::DispatchQuit() { Dispatch(&IQuitListener::OnQuit); }

template <class Listener, class... A>
void LifecycleDispatcher::Dispatch(void (Listener::*notification)(A...), A... arguments) {
  // The member pointer decides the registry: &IUpdateListener::OnUpdate makes Listener an
  // IUpdateListener, and std::get picks the registry of that type.
  std::get<ListenerRegistry<Listener>>(_registries).ForEach([&](Listener& listener) {
    try {
      (listener.*notification)(arguments...);
    } catch (...) {
      // Caught for each listener, so ForEach() goes on with the next one. Without a logger the
      // error is dropped.
      if (_logger) _logger->LogException(std::current_exception());
    }
  });
}

bool LifecycleDispatcher::RegisterAs(const std::type_info& interface, Tracked* listener,
                                     float priorityWeight) {
  return ChangeRegistries(interface, listener, [&](auto& registry, auto& listenerToThis) {
    return registry.Register(listenerToThis, priorityWeight);
  });
}

bool LifecycleDispatcher::UnregisterAs(const std::type_info& interface, Tracked* listener) {
  return ChangeRegistries(interface, listener, [](auto& registry, auto& listenerToThis) {
    return registry.Unregister(listenerToThis);
  });
}

// Calls the function for each registry whose interface the listener has. Returns whether any of them has
// changed.
template <class Change>
bool LifecycleDispatcher::ChangeRegistries(const std::type_info& interface, Tracked* listener,
                                           const Change& change) {
  bool hasChanged = false;
  const auto changeOne = [&]<class Listener>(ListenerRegistry<Listener>& registry) {
    // ILifecycleListener stands for all eight interfaces. For a class with only IPauseListener and
    // IQuitListener, the cast below then leaves two registries to change.
    if (interface != typeid(Listener) && interface != typeid(ILifecycleListener)) return;
    auto* const listenerToThis = dynamic_cast<Listener*>(listener);
    if (listenerToThis && change(registry, *listenerToThis)) hasChanged = true;
  };
  // The comma fold visits every registry; joining the results with || would stop at the first
  // change.
  std::apply([&](auto&... registry) { (changeOne(registry), ...); }, _registries);
  return hasChanged;
}

}  // namespace Aldoran::Application::Lifecycle
