#include "engine/canvas/Picture.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Picture, engine::Graphic, engine::PictureFields>;

namespace engine {

std::vector<Vec2> Picture::corners() const {
  const Rect rect = rectangle().rect();
  return {rect.min(), rect.pointAt({0, 1}), rect.max(), rect.pointAt({1, 0})};
}

}  // namespace engine
