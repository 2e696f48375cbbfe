#pragma once
#include <concepts>

#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/Lifecycle/LifecyclePriorityWeight.h"

namespace Aldoran::Application::Lifecycle {

// Tells its listeners about frames, pause, focus and quitting. Everybody uses the one in the global
// container.
//
//   dispatcher->Register(this);                    for all listener interfaces of the class
//   dispatcher->Register<IPauseListener>(this);    only for this one
//
// Listeners with a higher weight are called first; among equals, those that registered first. The dispatcher
// keeps no listener alive, and none has to unregister before it is destroyed. An error of a listener is
// logged, and the others are still called.
class ILifecycleDispatcher {
 public:
  virtual ~ILifecycleDispatcher() = default;

  // A listener that is registered already gets the new weight. Returns false when nothing has changed.
  template <class T = ILifecycleListener, std::derived_from<Tracked> Listener>
  bool Register(Listener* listener, float priorityWeight = 0) {
    return RegisterAs(typeid(T), listener, priorityWeight);
  }
  template <class T = ILifecycleListener, std::derived_from<Tracked> Listener>
  bool Unregister(Listener* listener) {
    return UnregisterAs(typeid(T), listener);
  }

  virtual const std::shared_ptr<IAldoranLogger>& GetLogger() const = 0;
  virtual void SetLogger(std::shared_ptr<IAldoranLogger> logger) = 0;

 private:
  virtual bool RegisterAs(const std::type_info& interface, Tracked* listener, float priorityWeight) = 0;
  virtual bool UnregisterAs(const std::type_info& interface, Tracked* listener) = 0;
};

}  // namespace Aldoran::Application::Lifecycle
