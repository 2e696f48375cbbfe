#include "engine/canvas/LinearLayout.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::LinearLayout, engine::Component, engine::LinearLayoutFields>;

namespace engine {

void LinearLayout::arrange() {
  Rectangle& own = Rectangle::of(object());
  const std::vector<Rectangle*> children = sizeChildren();
  float length = children.empty() ? 0 : -spacing_;
  for (const Rectangle* child : children) length += spacing_ + along(child->rectInParent().size());
  if (fitsContent_) {
    Vec2 size = own.size();
    along(size) = length + along(paddingSize());
    own.setSize(size);
  }
  place(children, length);
}

Vec2 LinearLayout::paddingSize() const {
  return {static_cast<float>(padding_.left + padding_.right),
          static_cast<float>(padding_.top + padding_.bottom)};
}

Rect LinearLayout::room() const {
  const Rect whole = Rectangle::of(object()).rect();
  const Vec2 size = whole.size() - paddingSize();
  return {whole.x + static_cast<float>(padding_.left), whole.y + static_cast<float>(padding_.bottom), size.x,
          size.y};
}

std::vector<Rectangle*> LinearLayout::sizeChildren() const {
  const Vec2 available = room().size();
  std::vector<Rectangle*> children;
  for (SceneObject* child : object().children()) {
    if (!child->activeSelf()) continue;
    Rectangle& rectangle = *children.emplace_back(&Rectangle::of(*child));
    // Were it to grow with this object, and this object with it, there would be no end.
    Vec2 anchorMax = rectangle.anchorMax();
    along(anchorMax) = along(rectangle.anchorMin());
    if (anchorMax != rectangle.anchorMax()) rectangle.setAnchors(rectangle.anchorMin(), anchorMax);
    if (stretchesChildren_) {
      Vec2 size = available;
      along(size) = along(rectangle.size());
      rectangle.setSize(size);
    }
    arrangeOwn(*child);
  }
  return children;
}

void LinearLayout::place(std::span<Rectangle* const> children, float length) const {
  const Vec2 alignment = fractionOf(align_);
  const Vec2 aligned = room().pointAt(alignment);
  const float start = along(aligned - alignment * length);
  float taken = 0;
  for (Rectangle* child : children) {
    const Rect present = child->rectInParent();
    Vec2 corner = aligned - scaled(present.size(), alignment);
    along(corner) = start + (axis_ == Axis::Horizontal ? taken : length - taken - present.height);
    child->moveBy(corner - present.min());
    taken += along(present.size()) + spacing_;
  }
}

}  // namespace engine
