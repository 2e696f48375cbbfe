/*
 * Projects world points with a pinhole model: into the camera's space first, then scaled by the
 * focus over the depth. Whatever is nearer than `nearestDepth` is dropped or cut, which also keeps
 * the division away from zero.
 */
#include "engine/display/Lens.h"

#include "engine/camera/Camera.h"
#include "engine/maths/Scalar.h"
#include "engine/scene/Transform.h"

namespace engine {
namespace {

constexpr float nearestDepth = 0.3f;  // Metres in front of the camera.

}  // namespace

// The field of view is vertical: 90 degrees on a picture 1000 high give a focus of 500.
Lens::Lens(const Camera& camera, Vec2 pictureSize)
    : pictureSize_(pictureSize),
      eye_(camera.transform().position()),
      toCamera_(camera.transform().rotation().inverse()),
      focus_(pictureSize.y / 2 / std::tan(toRadians(camera.fieldOfView()) / 2)) {}

std::optional<Lens::Circle> Lens::project(Vec3 centre, float radius) const {
  const Vec3 point = seen(centre);
  // Written as a negation so that a depth that is not a number fails too.
  if (!(point.z >= nearestDepth)) return std::nullopt;
  return Circle{onPicture(point), radius * focus_ / point.z};
}

std::vector<Vec2> Lens::project(std::span<const Vec3> polygon) const {
  std::vector<Vec2> points;
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Vec3 a = seen(polygon[i]), b = seen(polygon[(i + 1) % polygon.size()]);
    if (a.z >= nearestDepth) points.push_back(onPicture(a));
    // The edge crosses the near plane, so the crossing point is added. Depths 0.1 and 0.5 cut it
    // halfway.
    if ((a.z >= nearestDepth) != (b.z >= nearestDepth))
      points.push_back(onPicture(a + (b - a) * inverseLerp(a.z, b.z, nearestDepth)));
  }
  return points;
}

}  // namespace engine
