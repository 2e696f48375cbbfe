#pragma once
#include "engine/reflection/Custom.h"

namespace engine {

// An authored field that names an asset by its key ("vfx/Explosion") without loading it. The game loads the
// asset when it needs it, whereas the asset of a Ref is loaded together with the object that holds the Ref.
class AssetReference {
 public:
  AssetReference() = default;
  explicit AssetReference(Text key) : key_(std::move(key)) {}

  bool valid() const { return !key_.empty(); }
  const Text& runtimeKey() const { return key_; }
  const Text& assetId() const { return key_; }
  friend bool operator==(const AssetReference&, const AssetReference&) = default;

  class FieldType;

 private:
  Text key_;
};

class AssetReference::FieldType final : public reflect::CustomType {
 public:
  void read(void* value, const Json& from, reflect::Context*) const override;
  Json write(const void* value, reflect::Context*) const override;
  void copy(void* to, const void* from, reflect::Context*) const override;
};
inline constexpr AssetReference::FieldType assetReferenceType;

constexpr reflect::Type describe(reflect::Tag<AssetReference>) {
  return reflect::customType<AssetReference>(assetReferenceType);
}

}  // namespace engine
