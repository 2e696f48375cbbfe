#pragma once
#include "engine/device/Device.h"

namespace Tessarin::DeviceRatioUtils {

// Tablets have 4:3 screens. Screens of 16:10 and wider count as phones.
inline bool HasTabletRatio() {
  const DeviceFacts& device = Device::facts();
  return static_cast<float>(device.screenWidth) / static_cast<float>(device.screenHeight) < 1.35f;
}

}  // namespace Tessarin::DeviceRatioUtils
