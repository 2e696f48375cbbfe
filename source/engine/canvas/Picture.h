#pragma once
#include "engine/assets/Sprite.h"
#include "engine/canvas/Graphic.h"
#include "engine/maths/Scalar.h"

namespace engine {

enum class FillMethod : std::uint8_t { Horizontal, Vertical, Radial90, Radial180, Radial360 };

struct PictureFields {
  Ref<Sprite> sprite_;  // none: a plain area of its colour
  FillMethod fillMethod_ = FillMethod::Horizontal;
  float fillAmount_ = 1;
};

// An image on the screen. It can be shown in part, as bars and gauges are.
class Picture : public Graphic, PictureFields {
 public:
  const Ref<Sprite>& sprite() const { return sprite_; }
  void setSprite(Ref<Sprite> sprite) { sprite_ = std::move(sprite); }

  FillMethod fillMethod() const { return fillMethod_; }
  float fillAmount() const { return fillAmount_; }  // from 0 to 1
  void setFillAmount(float amount) { fillAmount_ = clamp01(amount); }

  // The corners of the whole image in its object's space, from the bottom left one clockwise.
  virtual std::vector<Vec2> corners() const;
};

}  // namespace engine
