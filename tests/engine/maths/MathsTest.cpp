#include "engine/maths/Maths.h"

#include <gtest/gtest.h>

#include "engine/reflection/Records.h"

using namespace engine;

namespace {

struct Lamp {
  Vec3 position;
  Vec4 tint;
  Quaternion rotation;
  Color color;
  Rect shade;
  Bounds reach;
  Vec2Int cell;
  Curve flicker;
};

}  // namespace

TEST(MathsTest, AuthoredFilesHoldItsTypesByTheirMembers) {
  const Lamp lamp = reflect::fromJson<Lamp>(R"({
    "position": {"x": 1, "y": 2.5, "z": -3},
    "color": {"r": 1, "g": 0.5},
    "reach": {"extents": {"y": 4}},
    "cell": {"x": -1, "y": 7},
    "flicker": {"keys": [{"time": 0, "value": 1, "outTangent": 2}, {"time": 2, "value": 5, "inTangent": 2}],
                "wrap": "PingPong"}
  })",
                                            {.strict = true});
  EXPECT_EQ(lamp.position, (Vec3{1, 2.5f, -3}));
  EXPECT_EQ(lamp.color, (Color{1, 0.5f, 0, 1}));
  EXPECT_EQ(lamp.rotation.w, 1);
  EXPECT_EQ(lamp.reach.max(), (Vec3{0, 4, 0}));
  EXPECT_EQ(lamp.cell, (Vec2Int{-1, 7}));
  EXPECT_FLOAT_EQ(lamp.flicker.at(3), 3);

  const std::string text = reflect::toJson(lamp);
  EXPECT_EQ(reflect::toJson(reflect::fromJson<Lamp>(text)), text);
}
