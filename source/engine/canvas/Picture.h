#pragma once
#include "engine/assets/Sprite.h"
#include "engine/canvas/Graphic.h"
#include "engine/maths/Scalar.h"

namespace engine {

enum class FillMethod : std::uint8_t { Horizontal, Vertical, Radial90, Radial180, Radial360 };

struct PictureFields {
  Ref<Sprite> sprite_;
  std::optional<Look> look_;  // Shown while there is no sprite. With neither, the picture is a plain area.
  FillMethod fillMethod_ = FillMethod::Horizontal;
  float fillAmount_ = 1;
  std::int32_t tiles_ = 1;
};

// An image on the screen, multiplied with its colour. It can be shown in part, as bars and gauges are.
class Picture : public Graphic, PictureFields {
 public:
  const Ref<Sprite>& sprite() const { return sprite_; }
  void setSprite(Ref<Sprite> sprite) { sprite_ = std::move(sprite); }

  // Returns what is drawn while the sprite has no texture: the sprite's look, or without a sprite its own.
  Look look() const { return sprite_ ? sprite_->look() : look_.value_or(Look{.fill = Color::white}); }

  FillMethod fillMethod() const { return fillMethod_; }
  float fillAmount() const { return fillAmount_; }  // From 0 to 1.
  void setFillAmount(float amount) { fillAmount_ = clamp01(amount); }

  int tiles() const { return tiles_; }  // How often the image is repeated from left to right.
  void setTiles(int tiles) { tiles_ = tiles; }

  // The corners of the whole image in its object's space, clockwise from the bottom left.
  virtual std::vector<Vec2> corners() const;
};

}  // namespace engine
