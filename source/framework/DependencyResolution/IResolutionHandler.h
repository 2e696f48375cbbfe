#pragma once
#include "engine/reflection/Registry.h"
#include "engine/tasks/Service.h"
#include "framework/Names.h"

namespace Aldoran::DependencyResolution {

// Knows for one type which class a container creates for it, and what the new object needs. Modules derive
// theirs from DefaultResolutionHandler.
class IResolutionHandler {
 public:
  virtual ~IResolutionHandler() = default;
  virtual const std::type_info& GetHandledType() const = 0;

  virtual const reflect::ClassInfo* ResolveType() = 0;  // Null: the container creates nothing.
  virtual std::span<const reflect::ClassInfo* const> ResolveTypes() = 0;  // For Container::GetInstances().

  // The container holds the instance already: whoever asks it for the same gets this one.
  virtual void ResolveDependenciesOf(Service& instance, Container& container, const std::string& tag) = 0;
};

// A marker for a handler class that takes the place of another one for the same type. The default is 0.
struct ResolutionHandlerWeight {
  int weight;
};

}  // namespace Aldoran::DependencyResolution
