/*
 * Walks up from an object's parent and reports a point as hidden once an enabled Viewport's
 * Rectangle does not contain it. A Viewport on the object itself does not count, and disabled ones
 * are passed over.
 */
#include "engine/canvas/Viewport.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Viewport, engine::Component>;

namespace engine {

bool Viewport::cutsOff(SceneObject& object, Vec2 screenPoint) {
  for (SceneObject* above = object.parent(); above; above = above->parent()) {
    const auto* viewport = above->find<Viewport>();
    if (viewport && viewport->enabled() && !Rectangle::of(*above).contains(screenPoint)) return true;
  }
  return false;
}

}  // namespace engine
