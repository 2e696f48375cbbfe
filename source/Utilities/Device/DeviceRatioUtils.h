#pragma once
#include "engine/device/Device.h"

namespace Tessarin::DeviceRatioUtils {

// 4:3 screens are those of tablets, 16:10 and wider ones are not.
inline bool HasTabletRatio() {
  const DeviceFacts& device = Device::facts();
  return static_cast<float>(device.screenWidth) / static_cast<float>(device.screenHeight) < 1.35f;
}

}  // namespace Tessarin::DeviceRatioUtils
