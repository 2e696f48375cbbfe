/*
 * Checks which screen sizes count as a tablet's.
 */
#include "Utilities/Device/DeviceRatioUtils.h"

#include "support/TestDevice.h"

namespace Tessarin {

TEST(DeviceRatioUtils, KnowsTabletsByTheirScreens) {
  const engine::TestDevice device;
  // Width by height decides: 1.33 and 0.56 pass, while 1.6 and 1.78 don't. The sides aren't
  // swapped, so 1080 x 1920 counts as a tablet.
  const struct {
    int width, height;
    bool isTablet;
  } cases[] = {{2048, 1536, true}, {1080, 1920, true}, {1920, 1080, false}, {2560, 1600, false}};
  for (const auto& [width, height, isTablet] : cases) {
    Device::facts().screenWidth = width;
    Device::facts().screenHeight = height;
    EXPECT_EQ(DeviceRatioUtils::HasTabletRatio(), isTablet) << width << " x " << height;
  }
}

}  // namespace Tessarin
