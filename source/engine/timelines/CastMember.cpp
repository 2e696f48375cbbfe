/*
 * Reads a clip's field as a name and, when the clip is copied with a Cast as context, looks up the
 * transform for it.
 */
#include "engine/timelines/CastMember.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void CastMemberType::read(void* value, const Json& from, reflect::Context*) const {
  static_cast<CastMember*>(value)->name_ = from.text();
}

void CastMemberType::copy(void* to, const void* from, reflect::Context* context) const {
  auto& copy = *static_cast<CastMember*>(to);
  copy = *static_cast<const CastMember*>(from);
  const auto* cast = dynamic_cast<const Cast*>(context);
  // Without a cast or a name the copy keeps the source's transform.
  if (!cast || !copy.name_) return;
  SceneObject* object = cast->find(copy.name_);
  copy.transform_ = object ? &object->transform() : nullptr;
}

}  // namespace engine
