/*
 * Narrows a Rectangle through its size delta when its width without that delta exceeds widest_.
 */
#include "engine/canvas/WidthLimit.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::WidthLimit, engine::Component, engine::WidthLimitFields>;

namespace engine {

void WidthLimit::arrange() {
  Rectangle& rectangle = Rectangle::of(object());
  const Vec2 delta = rectangle.sizeDelta();
  // Taking the present delta out gives the same result however often this runs. With widest_ at
  // 1920, a room of 2400 gives -480 and a room of 1600 gives 0.
  const float room = rectangle.size().x - delta.x;
  const float excess = std::min(0.0f, widest_ - room);
  if (excess != delta.x) rectangle.setSizeDelta({excess, delta.y});
}

}  // namespace engine
