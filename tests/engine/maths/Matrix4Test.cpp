#include "engine/maths/Matrix4.h"

#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

TEST(Matrix4Test, ScalesThenTurnsThenMoves) {
  const Matrix4 matrix = Matrix4::transform({10, 0, 0}, Quaternion::about(Vec3::up, 90), {1, 1, 2});
  EXPECT_EQ(matrix.point({0, 1, 3}), (Vec3{16, 1, 0}));
  EXPECT_EQ(matrix.direction({0, 1, 3}), (Vec3{6, 1, 0}));
}

TEST(Matrix4Test, ChainsLeadThereAndBack) {
  const struct {
    Vec3 position;
    Quaternion rotation;
    Vec3 scale;
  } outer{{1, 2, 3}, Quaternion::fromEuler({10, 20, 30}), {2, 0.5f, -1}},
      inner{{-4, 0, 1}, Quaternion::fromEuler({-70, 5, 0}), {1, 3, 1}};
  const Matrix4 out = Matrix4::transform(outer.position, outer.rotation, outer.scale) *
                      Matrix4::transform(inner.position, inner.rotation, inner.scale);
  const Matrix4 back = Matrix4::inverseTransform(inner.position, inner.rotation, inner.scale) *
                       Matrix4::inverseTransform(outer.position, outer.rotation, outer.scale);
  EXPECT_EQ(back.point(out.point({1, -1, 2})), (Vec3{1, -1, 2}));
}

TEST(Matrix4Test, ScaledToNothingComesBackAsZero) {
  const Matrix4 back = Matrix4::inverseTransform({1, 1, 1}, {}, {2, 0, 1});
  EXPECT_EQ(back.point({5, 6, 7}), (Vec3{2, 0, 6}));
}
