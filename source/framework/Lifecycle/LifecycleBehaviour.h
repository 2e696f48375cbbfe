/*
 * Forwards a component's engine callbacks to one dispatcher. Init() has to come before the first
 * callback, so StandaloneDispatcher calls it right after adding the component.
 */
#pragma once
#include "engine/scene/Component.h"
#include "framework/Lifecycle/LifecycleDispatcher.h"

namespace Aldoran::Application::Lifecycle {

// Passes the engine's callbacks for components on to a dispatcher.
class LifecycleBehaviour : public Component {
 public:
  void Init(LifecycleDispatcher* dispatcher) { _dispatcher = dispatcher; }

 protected:
  void onUpdate() override { _dispatcher->DispatchUpdate(Loop::delta()); }
  void onLateUpdate() final { _dispatcher->DispatchLateUpdate(Loop::delta()); }
  void onFixedStep() final { _dispatcher->DispatchFixedUpdate(Loop::delta()); }
  // One flag carries both directions here; the dispatcher splits it into separate events for
  // gaining and losing focus.
  void onFocus(bool hasFocus) final { _dispatcher->DispatchFocus(hasFocus); }
  void onPause(bool paused) final { _dispatcher->DispatchPause(paused); }
  void onQuit() final { _dispatcher->DispatchQuit(); }

 private:
  Ref<LifecycleDispatcher> _dispatcher;
};

}  // namespace Aldoran::Application::Lifecycle
