#pragma once
#include "engine/reflection/Registry.h"
#include "engine/tasks/Service.h"
#include "framework/Names.h"

namespace Aldoran::DependencyResolution {

// Decides for one type which class a container creates, and gives the new object what it needs. Modules
// derive their handlers from DefaultResolutionHandler.
class IResolutionHandler {
 public:
  virtual ~IResolutionHandler() = default;
  virtual const std::type_info& GetHandledType() const = 0;

  // When it returns null, the container creates nothing.
  virtual const reflect::ClassInfo* ResolveType() = 0;
  // Used by Container::GetInstances().
  virtual std::span<const reflect::ClassInfo* const> ResolveTypes() = 0;

  // The container already holds the instance, so a service that requests it meanwhile gets this one.
  virtual void ResolveDependenciesOf(Service& instance, Container& container, const std::string& tag) = 0;
};

// A marker for a handler class: among handlers for the same type, the one with the highest weight is used.
// The default is 0.
struct ResolutionHandlerWeight {
  int weight;
};

}  // namespace Aldoran::DependencyResolution
