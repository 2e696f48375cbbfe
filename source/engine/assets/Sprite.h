#pragma once
#include "engine/assets/Look.h"
#include "engine/assets/Texture.h"
#include "engine/maths/Rect.h"

namespace engine {

struct SpriteFields {
  Ref<Texture> texture_;
  Rect rectangle_;  // Pixels. Without a size, it is the whole texture.
  Vec2 pivot_ = {0.5f, 0.5f};
  Text atlas_;  // Used without a texture: the tag of an atlas that has a sprite of this name.
  Look look_;   // Shown while there is no texture.
};

// A part of a texture. A sprite that names an atlas gets its texture when that atlas has been loaded; see
// Atlas::onRequested.
class Sprite : public Asset, SpriteFields {
 public:
  Sprite() = default;
  Sprite(Ref<Texture> texture, Rect rectangle, Vec2 pivot);
  explicit Sprite(Texture& whole);

  const Ref<Texture>& texture() const { return texture_; }
  const Look& look() const { return look_; }
  Rect rectangle() const { return rectangle_; }
  Vec2 pivot() const { return pivot_; }

 protected:
  void validate() override;
  void onEnabled() override;

 private:
  friend class Atlas;
};

}  // namespace engine
