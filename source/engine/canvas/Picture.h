#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Scalar.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

enum class FillMethod : std::uint8_t { Horizontal, Vertical, Radial90, Radial180, Radial360 };

struct PictureFields {
  Color color_ = Color::white;
  FillMethod fillMethod_ = FillMethod::Horizontal;
  float fillAmount_ = 1;
};

// An image on the screen, in the Rectangle of its object. It can be shown in part, as bars and gauges are.
class Picture : public Component, PictureFields {
 public:
  Color color() const { return color_; }
  void setColor(Color color) { color_ = color; }

  FillMethod fillMethod() const { return fillMethod_; }
  float fillAmount() const { return fillAmount_; }  // from 0 to 1
  void setFillAmount(float amount) { fillAmount_ = clamp01(amount); }

  // The corners of the whole image in its object's space, from the bottom left one clockwise; none without a
  // rectangle.
  virtual std::vector<Vec2> corners() const;
};

}  // namespace engine
