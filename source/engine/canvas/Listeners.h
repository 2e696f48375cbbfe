#pragma once
#include "engine/scene/SceneObject.h"

// Finds the components that listen to the pointer's events.
namespace engine {

template <class Listener>
bool isListening(Component* component) {
  return component->activeAndEnabled() && dynamic_cast<Listener*>(component);
}

// Returns the object itself or its nearest ancestor with such a listener, or null.
template <class Listener>
SceneObject* nearestListening(const Ref<SceneObject>& start) {
  SceneObject* object = start.get();
  while (object && std::ranges::none_of(object->findAll<Component>(), isListening<Listener>))
    object = object->parent();
  return object;
}

// Calls each listener on the object. An error in one is logged and ends only that call.
template <class Listener, class Parameter, class Argument>
void tellListeners(const Ref<SceneObject>& object, void (Listener::*callback)(Parameter),
                   const Argument& argument) {
  if (!object) return;
  for (Component* component : object->findAll<Component>()) {
    try {
      if (isListening<Listener>(component)) (dynamic_cast<Listener&>(*component).*callback)(argument);
    } catch (...) {
      logError(std::current_exception(), "a touch on \"" + object->name() + "\" failed", component);
    }
  }
}

}  // namespace engine
