/*
 * Places a sign on a canvas out in the scene and checks where the camera shows it, whether it
 * catches touches there and when it counts as shown.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Rectangle.h"
#include "support/WidgetTest.h"

namespace engine {
namespace {

// The camera stands 10 metres before the origin, where a metre takes 54 pixels.
class WorldCanvasTest : public Tessarin::WidgetTest {
 protected:
  Picture& PlaceSign(const std::string& space) {
    return Place<Picture>(
        R"({"position": [5, 0, 0], "rotation": [0, 0, 90], "scale": [0.01, 0.01, 1],
      "Canvas": {"space": ")" +
        space + R"("}, "/Sign": {"position": [100, 0], "Rectangle": {"size": [200, 100]}, "Picture": {}}})");
  }

  Camera& camera = Place<Camera>(R"({"position": [0, 0, -10], "Camera": {"main": true, "fieldOfView": 90}})");
};

// Both canvases stand 5 metres to the right, at 960 + 5 * 54 = 1230. The pinned one takes only
// this point from its object and keeps its size in pixels. The world one also takes scale and
// turn: 200 by 100 units become 2 by 1 metres, stood on end as 54 by 108 pixels.
TEST_F(WorldCanvasTest, APinnedCanvasStaysUprightAndAWorldOneTurnsWithItsObject) {
  const std::pair<const char*, Rect> cases[] = {{"Pinned", {1230, 490, 200, 100}},
                                                {"World", {1203, 540, 54, 108}}};
  for (const auto& [space, expected] : cases) {
    const Picture& sign = PlaceSign(space);
    frames();
    const Rect shown = sign.rectangle().screenRect();
    EXPECT_LT(distanceBetween(shown.min(), expected.min()), 0.1) << space;
    EXPECT_LT(distanceBetween(shown.size(), expected.size()), 0.1) << space;
    EXPECT_TRUE(sign.catches(expected.min() + Vec2{2, 2})) << space;
    EXPECT_FALSE(sign.catches(expected.min() - Vec2{2, 2})) << space;
  }
}

// No frame runs between the changes, so shown() must go by the camera as it is when asked. At z 10
// the sign lies behind it.
TEST_F(WorldCanvasTest, NothingShowsThatNoCameraSees) {
  const Picture& sign = PlaceSign("Pinned");
  EXPECT_TRUE(sign.shown());
  camera.transform().setPosition({0, 0, 10});
  EXPECT_FALSE(sign.shown());
  camera.transform().setPosition({0, 0, -10});
  camera.setEnabled(false);
  EXPECT_FALSE(sign.shown());
}

}  // namespace
}  // namespace engine
