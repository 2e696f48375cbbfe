#pragma once
#include "engine/canvas/Alignment.h"
#include "engine/canvas/Layout.h"
#include "engine/maths/Rect.h"

namespace engine {

class Rectangle;

enum class Axis : std::uint8_t { Horizontal, Vertical };

struct Padding {
  std::int32_t left = 0, right = 0, top = 0, bottom = 0;

  Vec2 size() const { return {static_cast<float>(left + right), static_cast<float>(top + bottom)}; }
  Rect inside(Rect whole) const;
};

struct LinearLayoutFields {
  Axis axis_ = Axis::Horizontal;
  Padding padding_;
  float spacing_ = 0;
  Alignment align_ = Alignment::Center;
  // Children fill the room across the axis, before their own scale is applied.
  bool stretchesChildren_ = false;
  bool fitsContent_ = false;  // Along the axis, the layout's own rectangle becomes as long as its children.
};

// Puts the active children of its object in a row from left to right, or in a column from top to bottom.
// Along the axis each child keeps its size, so it must have one: from its Rectangle, a LayoutElement, or a
// layout of its own.
class LinearLayout : public Layout, LinearLayoutFields {
 public:
  const Padding& padding() const { return padding_; }
  void setPadding(const Padding& padding) { padding_ = padding; }
  float spacing() const { return spacing_; }

 protected:
  void arrange() override;
  bool arrangesChildren() const override { return true; }

 private:
  Rect room() const;  // The rectangle inside the padding.
  void sizeChild(Rectangle& child, Vec2 available) const;
  void place(std::span<Rectangle* const> children, float length) const;
  float& along(Vec2& vector) const { return axis_ == Axis::Horizontal ? vector.x : vector.y; }
  float along(Vec2&& vector) const { return along(vector); }
};

}  // namespace engine
