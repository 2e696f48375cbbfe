#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

namespace {

// Whether two rotations turn everything to the same place.
void expectSame(Quaternion a, Quaternion b, const std::string& name = {}) {
  EXPECT_EQ(a * Vec3::right, b * Vec3::right) << name;
  EXPECT_EQ(a * Vec3::up, b * Vec3::up) << name;
}

}  // namespace

TEST(QuaternionTest, TurnsLeftHanded) {
  EXPECT_EQ(Quaternion::about(Vec3::up, 90) * Vec3::forward, Vec3::right);
  EXPECT_EQ(Quaternion::about(Vec3::right, 90) * Vec3::forward, -Vec3::up);
  EXPECT_EQ(Quaternion::about(Vec3::forward * 3, 90) * Vec3::right, Vec3::up);
  const Quaternion both = Quaternion::about(Vec3::up, 90) * Quaternion::about(Vec3::right, 90);
  EXPECT_EQ(both * Vec3::forward, -Vec3::up);
  EXPECT_EQ(both.inverse() * (both * Vec3{1, 2, 3}), (Vec3{1, 2, 3}));
}

TEST(QuaternionTest, KeepsTinyTurns) {
  Quaternion rotation;
  for (int step = 0; step < 1000; ++step) rotation = rotation * Quaternion::about(Vec3::up, 0.001f);
  EXPECT_NEAR(rotation.eulerAngles().y, 1, 0.001f);
}

TEST(QuaternionTest, EulerAngles) {
  const struct {
    Vec3 written, read;
  } cases[] = {
      {{0, 0, 0}, {0, 0, 0}},
      {{12, 0, 0}, {12, 0, 0}},
      {{-80, 0, 0}, {280, 0, 0}},
      {{0, -90, 0}, {0, 270, 0}},
      {{30, 200, 300}, {30, 200, 300}},
      {{100, 0, 0}, {80, 180, 180}},
      {{90, 0, 0}, {90, 0, 0}},
      {{90, 50, 20}, {90, 30, 0}},  // looking straight down, y and z turn
                                    // about the same axis
      {{-90, 50, 20}, {270, 70, 0}},
      {{0, -1e-6f, 0}, {0, 0, 0}},  // never 360
  };
  for (const auto& [written, read] : cases) {
    const Quaternion rotation = Quaternion::fromEuler(written);
    const Vec3 angles = rotation.eulerAngles();
    const std::string name = testing::PrintToString(written);
    EXPECT_NEAR(angles.x, read.x, 1e-4f) << name;
    EXPECT_NEAR(angles.y, read.y, 1e-4f) << name;
    EXPECT_NEAR(angles.z, read.z, 1e-4f) << name;
    expectSame(Quaternion::fromEuler(angles), rotation, name);
  }
  // z is applied first, then x, then y.
  EXPECT_EQ(Quaternion::fromEuler({90, 90, 90}) * Vec3::right, Vec3::right);
}

TEST(QuaternionTest, LookAlong) {
  for (const Vec3 direction :
       {Vec3{0, 0, 1}, {0, 0, -1}, {1, 0, 0}, {-3, 0, 0.001f}, {1, 5, -2}, {0, 1, 0}, {0, -2, 0}}) {
    const Quaternion rotation = Quaternion::lookAlong(direction);
    EXPECT_EQ(rotation * Vec3::forward, direction.normalized());
    EXPECT_GT((rotation * Vec3::up).y, -1e-6f);
    EXPECT_NEAR((rotation * Vec3::right).y, 0, 1e-6f);  // the head is not tilted
  }
  expectSame(Quaternion::lookAlong({}), {});
  expectSame(Quaternion::lookAlong(Vec3::forward, Vec3::right), Quaternion::about(Vec3::forward, -90));
  expectSame(Quaternion::lookAlong(Vec3::right, {}), Quaternion::about(Vec3::up, 90));
}

TEST(QuaternionTest, TurnTowardsLandsExactlyOnTheGoal) {
  const Quaternion goal = Quaternion::fromEuler({20, 170, 5});
  for (const Quaternion start : {Quaternion{}, Quaternion::fromEuler({0, -30, 0}), Quaternion{0, 0, 0, -1}}) {
    Quaternion rotation = start;
    const float angle = angleBetween(start, goal);
    const int steps = static_cast<int>(angle / 7);
    for (int step = 0; step < steps; ++step) rotation = turnTowards(rotation, goal, 7);
    EXPECT_NEAR(angleBetween(rotation, goal), angle - 7 * static_cast<float>(steps), 0.01f);
    rotation = turnTowards(rotation, goal, 7);
    EXPECT_TRUE(rotation.x == goal.x && rotation.y == goal.y && rotation.z == goal.z && rotation.w == goal.w);
  }
}

TEST(QuaternionTest, AngleBetween) {
  const Quaternion turned = Quaternion::about({1, 2, 3}, 40);
  EXPECT_NEAR(angleBetween({}, turned), 40, 1e-3f);
  EXPECT_NEAR(angleBetween({0, 0, 0, -1}, turned), 40, 1e-3f);
  EXPECT_NEAR(angleBetween({}, Quaternion::about(Vec3::up, 180)), 180, 1e-3f);
  EXPECT_EQ(angleBetween({}, Quaternion::about(Vec3::up, 0.1f)), 0);
}

TEST(QuaternionTest, SlerpIsEven) {
  const Quaternion from = Quaternion::about(Vec3::up, 10);
  for (const float angle : {1.0f, 90.0f, 170.0f, 190.0f}) {
    const float way = angle < 180 ? angle : angle - 360;  // the short way round
    const Quaternion to = Quaternion::about(Vec3::up, 10 + angle);
    expectSame(slerp(from, to, 0.25f), Quaternion::about(Vec3::up, 10 + way / 4), std::to_string(angle));
  }
}

TEST(QuaternionTest, NormalizedNeverFails) {
  expectSame(Quaternion{0, 2, 0, 2}.normalized(), Quaternion::about(Vec3::up, 90));
  expectSame(Quaternion{0, 0, 0, 0}.normalized(), {});
  expectSame(Quaternion::about({}, 50), {});
}
