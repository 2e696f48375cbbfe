#pragma once
#include "engine/assets/Sprite.h"

namespace engine {

struct AtlasSprite {
  Rect rectangle;  // In pixels of the atlas's texture.
  Vec2 pivot = {0.5f, 0.5f};
  Look look;  // Shown for this sprite when the atlas has no texture.
};
struct AtlasFields {
  Text tag_;
  Ref<Texture> texture_;
  Map<AtlasSprite> sprites_;  // The sprites by their names.
};

// Many sprites on one texture.
class Atlas : public Asset, AtlasFields {
 public:
  std::string tag() const { return tag_; }
  int spriteCount() const { return static_cast<int>(sprites_.size()); }
  // Returns copies named "…(Clone)", which the caller has to destroy.
  std::vector<Ref<Sprite>> copySprites() const;

  // Raised when a loaded sprite needs the atlas with this tag. A listener loads the atlas and calls the
  // function with it, at any time; then the waiting sprites have their texture, and onRegistered is raised.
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
