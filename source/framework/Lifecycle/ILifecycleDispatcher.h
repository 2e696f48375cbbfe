#pragma once
#include <concepts>

#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/Lifecycle/LifecyclePriorityWeight.h"

namespace Aldoran::Application::Lifecycle {

// Tells its listeners what happens to the application. The global container has the one that everybody uses.
//
//   dispatcher->Register(this);                    for everything that the class listens to
//   dispatcher->Register<IPauseListener>(this);    only for that
//
// Who has the higher weight is called first; of equal ones, who registered first. Nobody is kept alive, and
// nobody has to unregister before its end. An error of a listener goes to the logger; the others are still called.
class ILifecycleDispatcher {
 public:
  virtual ~ILifecycleDispatcher() = default;

  // Whoever is registered already gets the new weight. False when nothing has changed.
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
