#pragma once
#include "engine/device/Device.h"

namespace Tessarin {

// How far a finger moves before it drags: the same distance on every screen, in its pixels.
struct InputResolutionScaler {
  static float GetDragThreshold() {
    constexpr float defaultThreshold = 5;  // Pixels, at this density.
    constexpr float defaultDensity = 160;  // Pixels per inch.
    return Device::facts().screenDensity / defaultDensity * defaultThreshold;
  }
  static float GetSquaredDragThreshold() { return GetDragThreshold() * GetDragThreshold(); }
};

}  // namespace Tessarin
