/*
 * Builds the matrix that places an object, and its reverse.
 */
#include "engine/maths/Matrix4.h"

namespace engine {

Matrix4 Matrix4::transform(Vec3 position, Quaternion rotation, Vec3 scale) {
  return {rotation * Vec3::right * scale.x, rotation * Vec3::up * scale.y, rotation * Vec3::forward * scale.z,
          position};
}

Matrix4 Matrix4::inverseTransform(Vec3 position, Quaternion rotation, Vec3 scale) {
  const auto inverse = [](float factor) { return factor == 0 ? 0 : 1 / factor; };
  const Vec3 shrink{inverse(scale.x), inverse(scale.y), inverse(scale.z)};
  const Quaternion back = rotation.inverse();
  // The steps are undone backwards, so shrinking comes last and acts on the components of each
  // column, whereas transform() scales whole columns.
  return {scaled(back * Vec3::right, shrink), scaled(back * Vec3::up, shrink),
          scaled(back * Vec3::forward, shrink), scaled(back * -position, shrink)};
}

}  // namespace engine
