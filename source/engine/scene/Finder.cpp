/*
 * Asks the slow cast once for a component's class and records the answer, either the wanted part's
 * distance in bytes from the component or that there is none.
 */
#include "engine/scene/Finder.h"

namespace engine {

CastCache::Slot CastCache::learn(Component& component, Cast slowCast) {
  const char* part = static_cast<const char*>(slowCast(component));
  if (!part) return {.type = &typeid(component)};
  const auto offset = static_cast<std::int32_t>(part - reinterpret_cast<const char*>(&component));
  return {.type = &typeid(component), .offset = offset, .matches = true};
}

}  // namespace engine
