#pragma once
#include "engine/device/Device.h"

namespace Tessarin {

// Calculates how many pixels a finger must move to start a drag. It is the same distance on all screens.
struct InputResolutionScaler {
  static float GetDragThreshold() {
    constexpr float defaultThreshold = 5;  // Pixels at the density below.
    constexpr float defaultDensity = 160;  // Pixels per inch.
    return Device::facts().screenDensity / defaultDensity * defaultThreshold;
  }
  static float GetSquaredDragThreshold() { return GetDragThreshold() * GetDragThreshold(); }
};

}  // namespace Tessarin
