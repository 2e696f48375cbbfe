#pragma once
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/IResolutionHandler.h"

namespace Aldoran::DependencyResolution {

// Has the global container, and the handlers that decide what containers create. When the program boots, it
// runs the init methods of all modules (InitMethod.h) and finds the handler classes. Loop::shutDown() resets
// everything.
class Resolver {
 public:
  static const std::shared_ptr<Container>& GlobalContainer();           // Can't be disposed.
  static std::shared_ptr<Container> CreateContainer(std::string name);  // A child of the global container.

  // The same functions on the global container.
  template <class T>
  static std::shared_ptr<T> GetInstance(std::string_view tag = {}) {
    return GlobalContainer()->GetInstance<T>(tag);
  }
  template <class T>
  static Instances<T> GetInstances(std::string_view tag = {}) {
    return GlobalContainer()->GetInstances<T>(tag);
  }
  template <class T>
  static void RegisterInstance(const std::type_identity_t<std::shared_ptr<T>>& instance,
                               std::string_view tag = {}) {
    GlobalContainer()->RegisterInstance<T>(instance, tag);
  }

  // These two throw StateError until the handler classes have been found. Before that, instances can only be
  // registered.
  static IResolutionHandler& GetOrCreateHandler(const std::type_info& handledType);
  // Returns null when no module has a handler for the type.
  static IResolutionHandler* FindHandler(const std::type_info& handledType);
  // Replaces the type's present handler.
  static void SetHandler(std::unique_ptr<IResolutionHandler> handler);

 private:
  static void InitializeOnPreBoot();
  static void FindHandlerClasses();
  static void ShutDown();
  static const LoopHook atShutDown;
};

}  // namespace Aldoran::DependencyResolution
