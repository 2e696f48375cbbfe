#include "engine/assets/AssetReference.h"

namespace engine {

void AssetReference::FieldType::read(void* value, const Json& from, reflect::Context*) const {
  *static_cast<AssetReference*>(value) = AssetReference(from.text());
}
Json AssetReference::FieldType::write(const void* value, reflect::Context*) const {
  return static_cast<const AssetReference*>(value)->key_;
}
void AssetReference::FieldType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<AssetReference*>(to) = *static_cast<const AssetReference*>(from);
}

}  // namespace engine
