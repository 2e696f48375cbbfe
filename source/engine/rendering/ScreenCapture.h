#pragma once
#include "engine/assets/Image.h"

namespace engine {

// Pictures of the screen for the game itself, such as the blurred background of a popup.
class ScreenCapture {
 public:
  // The present frame, scaled to this size, which is at least one pixel. Without a display it is plain dark blue.
  static Image take(int width, int height);

  // One pass that makes each pixel the mean of those up to `radius` pixels away along its row and column.
  static void blur(Image& image, float radius);

  // Draws the present frame. A Display sets it for as long as it exists.
  static inline std::function<Image()> source;
};

}  // namespace engine
