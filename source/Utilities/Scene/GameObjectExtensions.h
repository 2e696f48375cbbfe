#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

namespace Tessarin::GameObjectExtensions {

// A mask is a set of layers, as in Utilities/Scene/Layers.h. A layer that is already shifted is itself such a
// set.
constexpr bool Contains(std::uint32_t layerMask, std::uint32_t layer, bool isLayerAlreadyShifted) {
  return (layerMask & (isLayerAlreadyShifted ? layer : 1u << (layer % 32))) != 0;
}
inline bool IsPartOf(const SceneObject& object, std::uint32_t layerMask) {
  return Contains(layerMask, static_cast<std::uint32_t>(object.layer()), false);
}

template <std::derived_from<Component> T>
T& GetOrAddComponent(SceneObject& object) {
  T* found = object.find<T>();
  return found ? *found : object.add<T>();
}

// Returns the component of the first object below this one that has the name; see SceneObject::findChild().
// Null when there is none.
template <class T>
T* GetComponentInChildren(const SceneObject& object, std::string_view childName,
                          Letters letters = Letters::Exact) {
  const SceneObject* child = object.findChild(childName, letters);
  return child ? child->find<T>() : nullptr;
}

void DestroyAllChildren(SceneObject& object);
std::string GetPath(const SceneObject& object);  // "Root/Door/Handle"
void SetActiveIfNotNull(const Ref<SceneObject>& object, bool active);
void SetAllActive(const List<Ref<SceneObject>>& objects, bool active);  // Null entries are skipped.

// Whether the object's position is in the picture. The offset, a fraction of the picture, extends its limits.
bool IsInViewport(const SceneObject& object, const Camera& camera, float offset);
bool IsInViewport(const SceneObject& object, const Camera& camera, float left, float right, float bottom,
                  float top);

}  // namespace Tessarin::GameObjectExtensions
