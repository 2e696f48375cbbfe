/*
 * Checks the blurred still that is taken of the screen: its size, its softness, and when it goes
 * away. Capture writes a configuration with its own name, shows a new screenshotter with it,
 * activates it and returns the texture after a frame.
 */
#include "View/Popups/BlurredScreenshotter.h"

#include "engine/canvas/Picture.h"
#include "engine/device/Device.h"
#include "engine/display/Display.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class BlurredScreenshotterTest : public WidgetTest {
 protected:
  // Over a screen whose left half is white.
  BlurredScreenshotterTest() {
    Device::facts().screenWidth = 218;
    Device::facts().screenHeight = 110;
    Show(R"({"Picture": {}, "Rectangle": {"anchorMin": [0, 0], "anchorMax": [0.5, 1]}})");
  }
  Ref<Texture> Capture(const std::string& fields) {
    const std::string config = "Blur" + std::to_string(++captures);
    write(config + ".json", R"({"type": "CameraBlurConfiguration", )" + fields + "}");
    blur = &Show<BlurredScreenshotter>(R"({"Picture": {}, "BlurredScreenshotter": {"_config": "@)" + config +
                                       "\"}}");
    blur->Activate();
    frames();
    return Still().sprite()->texture();
  }
  const Picture& Still() const { return *blur->object().find<Picture>(); }

  Display display;
  Ref<BlurredScreenshotter> blur;
  int captures = 0;
};

TEST_F(BlurredScreenshotterTest, TakesASmallerPictureWhoseEdgesSoftenWithEachPass) {
  int lastRed = -1;
  for (const char* passes : {"0", "1", "3"}) {
    const Ref<Texture> texture =
        Capture(R"("TextureDownScaleRatio": 0.25, "BlurIteration": )" + std::string(passes));
    EXPECT_EQ(texture->width(), 54) << "halves go to the even neighbour";
    EXPECT_EQ(texture->height(), 28);
    // Reads the red byte, at four bytes per pixel, of row 14 and column 28 in a picture 54 wide.
    // That is just right of the middle, on the dark side, so more passes let more white in.
    const int red = texture->image().pixels[4 * (14 * 54 + 28)];
    EXPECT_GT(red, lastRed) << passes;
    lastRed = red;
    EXPECT_TRUE(Still().shown());

    blur->Deactivate();
    frames();
    EXPECT_FALSE(texture || Still().shown());
  }
  // A ratio of 0 still gives a picture one pixel wide.
  EXPECT_EQ(Capture(R"("TextureDownScaleRatio": 0)")->width(), 1);
}

TEST_F(BlurredScreenshotterTest, DeactivatedWithinTheFrameItTakesNoPicture) {
  // Switching on and off again before a frame has passed must leave no sprite behind.
  Capture(R"("BlurAmount": 1)");
  blur->Deactivate();
  blur->Activate();
  blur->Deactivate();
  frames(2);
  EXPECT_FALSE(Still().sprite());
}

}  // namespace
}  // namespace Tessarin
