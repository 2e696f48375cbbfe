#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

namespace Tessarin::GameObjectExtensions {

// Sets of layers are those of Utilities/Scene/Layers.h. A layer that is already shifted is itself such a set.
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

// Of the first object below it that has this name, see SceneObject::findChild(). None without such an object.
template <class T>
T* GetComponentInChildren(const SceneObject& object, std::string_view childName,
                          Letters letters = Letters::Exact) {
  const SceneObject* child = object.findChild(childName, letters);
  return child ? child->find<T>() : nullptr;
}

void DestroyAllChildren(SceneObject& object);
std::string GetPath(const SceneObject& object);  // "Root/Door/Handle"
void SetActiveIfNotNull(const Ref<SceneObject>& object, bool active);
void SetAllActive(const List<Ref<SceneObject>>& objects, bool active);  // Empty entries are skipped.

// Whether its position is in the picture, or so far outside as a fraction of the picture.
bool IsInViewport(const SceneObject& object, const Camera& camera, float offset);
bool IsInViewport(const SceneObject& object, const Camera& camera, float left, float right, float bottom,
                  float top);

}  // namespace Tessarin::GameObjectExtensions
