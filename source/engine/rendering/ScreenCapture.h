#pragma once
#include "engine/assets/Image.h"

namespace engine {

// Pictures of the screen for the game itself, such as the blurred background of a popup.
class ScreenCapture {
 public:
  // Returns the present frame, scaled to this size, which is at least one pixel. Without a display it is
  // plain dark blue.
  static Image take(int width, int height);

  // Blurs once: each pixel becomes the mean of those up to `radius` pixels away in its row and column.
  static void blur(Image& image, float radius);

  // Draws the present frame. A Display sets this function while it exists.
  static inline std::function<Image()> source;
};

}  // namespace engine
