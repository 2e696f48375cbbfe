/*
 * Instantiates the reflection classes of the light components and gives access to the shared light
 * settings, whose holder is constructed on first use.
 */
#include "engine/rendering/Lighting.h"

#include "engine/frame/Static.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Light, engine::Component, engine::LightFields>;
template struct reflect::Class<engine::ReflectionProbe, engine::Component>;

namespace engine {

Lighting& Lighting::current() {
  static Static<Lighting> lighting;
  return *lighting;
}

}  // namespace engine
