#pragma once
#include "engine/display/Brush.h"

namespace engine {

// A cache of the texts, icons, images and slow plates of the last frame, because copying one is much faster
// than drawing it. When the scale changes, everything is drawn anew in each frame, so it is cheaper to fade
// or slide a whole screen than to zoom it.
class Stamps {
 public:
  // Copies the picture with this key into the area. When there is none for the brush's scale, `paint` draws
  // it first, in the brush's units.
  void press(const Brush& brush, std::string key, Rect area, float alpha,
             const std::function<void(const Brush&)>& paint);
  void dropUnused() { earlier_ = std::exchange(used_, {}); }  // Call it after each frame.

 private:
  std::unordered_map<std::string, Surface> used_, earlier_;
};

}  // namespace engine
