/*
 * Helpers that walk an object's ancestors, its children or a list of objects, and visibility tests
 * that pass an object's position on to CameraUtils.
 */
#include "Utilities/Scene/GameObjectExtensions.h"

#include "Utilities/Scene/CameraUtils.h"

namespace Tessarin::GameObjectExtensions {

void DestroyAllChildren(SceneObject& object) {
  for (SceneObject* child : object.children()) child->destroy();
}

std::string GetPath(const SceneObject& object) {
  // Goes up to the root first and adds the names on the way back, so the root has no slash before
  // it.
  return object.parent() ? GetPath(*object.parent()) + "/" + object.name() : object.name();
}

void SetActiveIfNotNull(const Ref<SceneObject>& object, bool active) {
  if (object) object->setActive(active);
}

void SetAllActive(const List<Ref<SceneObject>>& objects, bool active) {
  for (const Ref<SceneObject>& object : objects) SetActiveIfNotNull(object, active);
}

// Only the position counts, not the size: an object whose position is outside is reported as such
// even if a part of it is visible. An offset of 0.1 accepts -0.1 up to 1.1 on both axes, and a
// negative one narrows the range.
bool IsInViewport(const SceneObject& object, const Camera& camera, float offset) {
  return CameraUtils::IsPositionWithinVisibleBoundsWithSoftZone(camera, object.transform().position(),
                                                                offset);
}
bool IsInViewport(const SceneObject& object, const Camera& camera, float left, float right, float bottom,
                  float top) {
  return CameraUtils::IsPositionWithinVisibleBounds(camera, object.transform().position(), left, right,
                                                    bottom, top);
}

}  // namespace Tessarin::GameObjectExtensions
