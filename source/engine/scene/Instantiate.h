#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

// Copies a tree of objects, most often a template: the transforms, the switches, and the authored fields of
// the components. All other members of the components start with their initial values, and references to
// objects inside the tree point into the copy.
// The copy is named "…(Clone)". It stands below the parent with the local transform of the original; without
// a parent it is a root of the active scene. When it is active, its components have been created and enabled
// before the call returns.
SceneObject& instantiate(const SceneObject& original, SceneObject* parent = nullptr);

// Copies the whole object that the component is on, and returns the copy's component.
Component& instantiate(const Component& original, SceneObject* parent = nullptr);
template <std::derived_from<Component> T>
T& instantiate(const T& original, SceneObject* parent = nullptr) {
  return static_cast<T&>(instantiate(static_cast<const Component&>(original), parent));
}

}  // namespace engine
