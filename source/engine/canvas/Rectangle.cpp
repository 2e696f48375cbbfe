#include "engine/canvas/Rectangle.h"

#include "engine/reflection/Class.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<engine::Rectangle, engine::Component, engine::RectangleFields>;

namespace engine {

void Rectangle::setSize(Vec2 size) {
  if (size == size_) return;
  size_ = size;
  transform().setLocalPosition(transform().localPosition());
}

}  // namespace engine
