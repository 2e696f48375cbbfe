#include "engine/assets/Sprite.h"

#include "engine/assets/Atlas.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Sprite, engine::Asset, engine::SpriteFields>;

namespace engine {
namespace {

Rect wholeOf(const Texture& texture) {
  return {0, 0, static_cast<float>(texture.width()), static_cast<float>(texture.height())};
}

}  // namespace

Sprite::Sprite(Ref<Texture> texture, Rect rectangle, Vec2 pivot)
    : SpriteFields{std::move(texture), rectangle, pivot, {}} {}
Sprite::Sprite(Texture& whole) : Sprite(&whole, wholeOf(whole), {0.5f, 0.5f}) {}

void Sprite::validate() {
  if (texture_ && (rectangle_.width == 0 || rectangle_.height == 0)) rectangle_ = wholeOf(*texture_);
}

void Sprite::onEnabled() {
  if (atlas_ && !texture_) Atlas::request(atlas_, *this);
}

}  // namespace engine
