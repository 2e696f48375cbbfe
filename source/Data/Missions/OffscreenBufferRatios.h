#pragma once

namespace Tessarin {

// Something that is slightly outside the screen still counts as being on it. These are the distances for each
// side, as fractions of the screen's size.
struct OffscreenBufferRatios {
  float Up = 0;
  float Down = 0;
  float Left = 0;
  float Right = 0;

  static OffscreenBufferRatios All(float ratio) { return {ratio, ratio, ratio, ratio}; }

  float GetDefault() const { return Up; }  // For callers that use one ratio for all sides.
  float GetMinimum() const { return std::min({Up, Down, Left, Right}); }
  float GetMaximum() const { return std::max({Up, Down, Left, Right}); }

  // Returns the ratio of the side in this direction. The angle is counted from the right, anticlockwise.
  float GetOffscreenBufferRatioClosestToAngle(float degreesAngle) const;
};

}  // namespace Tessarin
