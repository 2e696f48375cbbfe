#include "engine/canvas/LinearLayout.h"

#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::LinearLayout, engine::Component, engine::LinearLayoutFields>;

namespace engine {

Rect Padding::inside(Rect whole) const {
  const Vec2 room = whole.size() - size();
  return {whole.x + static_cast<float>(left), whole.y + static_cast<float>(bottom), room.x, room.y};
}

void LinearLayout::arrange() {
  Rectangle& own = Rectangle::of(object());
  const std::vector<Rectangle*> children = LayoutElement::arrangedChildrenOf(object());
  for (const Vec2 available = room().size(); Rectangle * child : children) sizeChild(*child, available);
  float length = children.empty() ? 0 : -spacing_;
  for (const Rectangle* child : children) length += spacing_ + along(child->rectInParent().size());
  if (fitsContent_) {
    Vec2 size = own.size();
    along(size) = length + along(padding_.size());
    own.setSize(size);
  }
  place(children, length);
}

Rect LinearLayout::room() const { return padding_.inside(Rectangle::of(object()).rect()); }

void LinearLayout::sizeChild(Rectangle& child, Vec2 available) const {
  // Were it to grow with this object, and this object with it, there would be no end.
  Vec2 anchorMax = child.anchorMax();
  along(anchorMax) = along(child.anchorMin());
  if (anchorMax != child.anchorMax()) child.setAnchors(child.anchorMin(), anchorMax);

  const LayoutElementFields element = LayoutElement::of(child.object());
  Vec2 size{element.minimumWidth.value_or(child.size().x), element.minimumHeight.value_or(child.size().y)};
  if (stretchesChildren_) {
    along(available) = along(size);
    size = available;
  }
  child.setSize(size);
  arrangeOwn(child.object());
  size = child.size();
  child.setSize({std::max(size.x, element.minimumWidth.value_or(size.x)),
                 std::max(size.y, element.minimumHeight.value_or(size.y))});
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
