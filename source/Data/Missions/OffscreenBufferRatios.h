#pragma once

namespace Tessarin {

// How far beyond each side of the screen something still counts as being on it, as a part of the screen's
// size.
struct OffscreenBufferRatios {
  float Up = 0;
  float Down = 0;
  float Left = 0;
  float Right = 0;

  static OffscreenBufferRatios All(float ratio) { return {ratio, ratio, ratio, ratio}; }

  float GetDefault() const { return Up; }  // For callers that use one ratio for all sides.
  float GetMinimum() const { return std::min({Up, Down, Left, Right}); }
  float GetMaximum() const { return std::max({Up, Down, Left, Right}); }

  // Of the side that a direction leads to. It is counted from the right, against the clock.
  float GetOffscreenBufferRatioClosestToAngle(float degreesAngle) const;
};

}  // namespace Tessarin
