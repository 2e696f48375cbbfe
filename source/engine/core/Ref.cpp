/*
 * Ends the life of Tracked objects and throws the errors that Ref reports.
 */
#include "engine/core/Ref.h"

#include "engine/core/TypeName.h"

namespace engine {

Tracked::~Tracked() {
  // Refs may still hold the life record, so it must read as dead before the object gives up its
  // own reference.
  expire();
  drop(life_);
}

void Tracked::free(Life* life) noexcept { delete life; }

void throwMissingObject(const std::type_info& type) {
  throw NotFoundError(typeName(type) + ": the object is missing or destroyed");
}

void throwUntrackedObject(const std::type_info& type) {
  throw ArgumentError(typeName(type) + " is not Tracked: no Ref can point at it");
}

}  // namespace engine
