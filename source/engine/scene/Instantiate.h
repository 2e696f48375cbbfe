#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

// Copies a tree of objects, most often a template: its places, switches and the authored fields of its
// components. Everything else in the components starts fresh, and references to objects inside the tree point
// into the copy. The copy is named "…(Clone)" and stands below the parent, with the local place of the
// original, or without one at the root of the active scene. When it is active, its components have been
// created and enabled before the call returns.
SceneObject& instantiate(const SceneObject& original, SceneObject* parent = nullptr);

// The same for the whole object that the component is on; it returns the copy's component.
Component& instantiate(const Component& original, SceneObject* parent = nullptr);
template <std::derived_from<Component> T>
T& instantiate(const T& original, SceneObject* parent = nullptr) {
  return static_cast<T&>(instantiate(static_cast<const Component&>(original), parent));
}

}  // namespace engine
