/*
 * Files objects under their actual class and reports those that turn out to have the wrong one.
 */
#include "framework/UserExperience/DependencyContainer.h"

#include "engine/core/TypeName.h"

namespace Aldoran::UserExperience {

void DependencyContainer::Register(const Ref<Tracked>& instance) {
  const Tracked& object = *instance;
  // The class is that of the object, even when the caller holds it as a base.
  _objectByType[typeid(object)] = instance;
}

void DependencyContainer::ThrowWrongType(const Tracked& object, const std::type_info& expected) {
  throw ArgumentError("a " + typeName(typeid(object)) + " is registered where a " + typeName(expected) +
                      " is asked for");
}

}  // namespace Aldoran::UserExperience
