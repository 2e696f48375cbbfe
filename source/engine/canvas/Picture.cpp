#include "engine/canvas/Picture.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Picture, engine::Component, engine::PictureFields>;

namespace engine {

std::vector<Vec2> Picture::corners() const {
  const auto* rectangle = object().find<Rectangle>();
  if (!rectangle) return {};
  const Vec2 min = rectangle->rect().min(), max = rectangle->rect().max();
  return {min, {min.x, max.y}, max, {max.x, min.y}};
}

}  // namespace engine
