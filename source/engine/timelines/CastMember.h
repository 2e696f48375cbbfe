#pragma once
#include "engine/reflection/Custom.h"
#include "engine/reflection/Text.h"
#include "engine/scene/Transform.h"

namespace engine {

// A clip's field for an object of the scene: "Destination": "Gate". A timeline can't refer to objects, so the
// director that plays it lists them by name, in its cast. The field is null when the cast lacks the name, and
// always in the clip that the file itself holds.
class CastMember {
 public:
  Transform* operator->() const { return transform_.operator->(); }  // Throws when it is null.
  explicit operator bool() const { return static_cast<bool>(transform_); }

 private:
  friend struct CastMemberType;
  Text name_;
  Ref<Transform> transform_;
};

// The context for copying a clip. It finds objects of the scene.
class Cast : public virtual reflect::Context {
 public:
  virtual SceneObject* find(const Text& name) const = 0;  // Returns null when nobody has this name.
};

struct CastMemberType final : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context*) const override;
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context* context) const override;
};
inline constexpr CastMemberType castMemberType;
constexpr reflect::Type describe(reflect::Tag<CastMember>) {
  return reflect::customType<CastMember>(castMemberType);
}

}  // namespace engine
