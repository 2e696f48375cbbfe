#pragma once
#include "engine/assets/Look.h"
#include "engine/assets/Texture.h"
#include "engine/maths/Rect.h"

namespace engine {

struct SpriteFields {
  Ref<Texture> texture_;
  Rect rectangle_;  // In pixels; without a size: the whole texture.
  Vec2 pivot_ = {0.5f, 0.5f};
  float pixelsPerUnit_ = 100;
  Text atlas_;  // In place of a texture: the tag of the atlas that has a sprite of this name.
  Look look_;   // Shown as long as there is no texture.
};

// A part of a texture. One that names an atlas gets its texture when somebody loads that; see
// Atlas::onRequested.
class Sprite : public Asset, SpriteFields {
 public:
  Sprite() = default;
  Sprite(Ref<Texture> texture, Rect rectangle, Vec2 pivot, float pixelsPerUnit = 100);
  explicit Sprite(Texture& whole);

  const Ref<Texture>& texture() const { return texture_; }
  const Look& look() const { return look_; }
  Rect rectangle() const { return rectangle_; }
  Vec2 pivot() const { return pivot_; }
  float pixelsPerUnit() const { return pixelsPerUnit_; }

 protected:
  void validate() override;
  void onEnabled() override;

 private:
  friend class Atlas;
};

}  // namespace engine
