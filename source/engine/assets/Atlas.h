#pragma once
#include "engine/assets/Sprite.h"

namespace engine {

struct AtlasSprite {
  Rect rectangle;  // In pixels of the atlas's texture.
  Vec2 pivot = {0.5f, 0.5f};
  Look look;  // For an atlas without a texture.
};
struct AtlasFields {
  Text tag_;
  Ref<Texture> texture_;
  Map<AtlasSprite> sprites_;  // By name.
};

// Many sprites on one texture.
class Atlas : public Asset, AtlasFields {
 public:
  std::string tag() const { return tag_; }
  int spriteCount() const { return static_cast<int>(sprites_.size()); }
  // The copies are named "…(Clone)", and the caller has to destroy them.
  std::vector<Ref<Sprite>> copySprites() const;

  // A loaded sprite needs the atlas with this tag. Who listens loads it and calls the function with it, at
  // any time; then the sprites that wait for it have their texture, and the second event is raised.
  // When the function is dropped without a call, the next sprite asks again.
  using Answer = std::function<void(Atlas&)>;
  static inline Event<const std::string&, const Answer&> onRequested;
  static inline Event<Atlas&> onRegistered;

 private:
  friend class Sprite;
  static void request(const std::string& tag, Sprite& sprite);
  void give(const Ref<Sprite>& sprite) const;
};

}  // namespace engine
