/*
 * Keeps a listener registry for each event, which the public Dispatch functions read and the
 * registration functions fill. The two private templates are defined in LifecycleDispatcher.cpp,
 * so only code there can use them.
 */
#pragma once
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Lifecycle/ListenerRegistry.h"

namespace Aldoran::Application::Lifecycle {

// A dispatcher with the functions that raise the events; see LifecycleBehaviour.
class LifecycleDispatcher : public Service, public ILifecycleDispatcher {
 public:
  void DispatchUpdate(float deltaTime);
  void DispatchLateUpdate(float deltaTime);
  void DispatchFixedUpdate(float deltaTime);
  void DispatchFocus(bool focused);
  void DispatchPause(bool paused);
  void DispatchQuit();

  const std::shared_ptr<IAldoranLogger>& GetLogger() const final { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) final { _logger = std::move(logger); }

 protected:
  // Private in the interface but protected here, so that StandaloneDispatcher can prepare itself
  // and then call these versions.
  bool RegisterAs(const std::type_info& interface, Tracked* listener, float priorityWeight) override;
  bool UnregisterAs(const std::type_info& interface, Tracked* listener) override;

 private:
  template <class Listener, class... A>
  void Dispatch(void (Listener::*notification)(A...), A... arguments);
  template <class Change>
  bool ChangeRegistries(const std::type_info& interface, Tracked* listener, const Change& change);

  // Each type may occur only once, because Dispatch() picks its registry by type. Registration
  // walks the whole tuple, so it covers a registry added here without further changes.
  std::tuple<ListenerRegistry<IUpdateListener>, ListenerRegistry<ILateUpdateListener>,
             ListenerRegistry<IFixedUpdateListener>, ListenerRegistry<IFocusListener>,
             ListenerRegistry<IUnfocusListener>, ListenerRegistry<IPauseListener>,
             ListenerRegistry<IUnpauseListener>, ListenerRegistry<IQuitListener>>
      _registries;
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Aldoran::Application::Lifecycle
