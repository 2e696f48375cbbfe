/*
 * Sends rays from the camera through points of the picture and meets them with a plane, which
 * gives world positions and, from two of those, the distance of a drag. The visibility tests go
 * the other way: they project a world position and compare it with limits in the picture. The size
 * functions are based on the tangent of half the field of view.
 */
#include "Utilities/Scene/CameraUtils.h"

#include <limits>

#include "engine/maths/Scalar.h"
#include "engine/scene/Transform.h"

namespace Tessarin::CameraUtils {
namespace {

std::optional<Vec3> Meet(const Ray& ray, const Plane& plane) {
  const Plane::Meeting meeting = plane.meet(ray);
  return meeting.ahead ? std::optional(ray.at(meeting.distance)) : std::nullopt;
}

// Both ends are needed: if either point misses the plane, there is no delta rather than one
// measured from a made-up position.
std::optional<Vec3> GetDelta(const std::optional<Vec3>& from, const std::optional<Vec3>& to) {
  return from && to ? std::optional(*to - *from) : std::nullopt;
}

}  // namespace

std::optional<Vec3> ScreenSpaceToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane) {
  return Meet(camera.screenRay(point), plane);
}
std::optional<Vec3> ViewPortToWorldSpace(const Camera& camera, Vec2 point, const Plane& plane) {
  return Meet(camera.viewportRay(point), plane);
}

std::optional<Vec3> WorldSpaceDeltaFromScreenSpacePoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                         const Plane& plane) {
  return GetDelta(ScreenSpaceToWorldSpace(camera, p0, plane), ScreenSpaceToWorldSpace(camera, p1, plane));
}
std::optional<Vec3> WorldSpaceDeltaFromViewPortPoints(const Camera& camera, Vec2 p0, Vec2 p1,
                                                      const Plane& plane) {
  return GetDelta(ViewPortToWorldSpace(camera, p0, plane), ViewPortToWorldSpace(camera, p1, plane));
}

Vec2 FrustrumSize(float fieldOfView, float aspectRatio, float distance) {
  // Half the height is the side opposite to half the angle. With 90 degrees, an aspect ratio of 2
  // and a distance of 10, the height is 2 * 10 * tan(45°) = 20 and the width 40.
  const float height = 2 * distance * std::tan(toRadians(fieldOfView) / 2);
  return {height * aspectRatio, height};
}

// Inverts the height formula of FrustrumSize for the shorter side of the area. The result has to
// be converted to degrees before it is passed to FrustrumSize.
float MaxFieldOfViewWithinArea(Vec2 area, float distance) {
  return 2 * std::atan(std::min(area.x, area.y) / (2 * distance));
}

Bounds XZBoundsForPlane(const Camera& camera, const Bounds& planeBounds, float planeHeight) {
  const Vec2 visible =
      FrustrumSize(camera.fieldOfView(), Camera::aspect(), camera.transform().position().y - planeHeight);
  // The camera has to stay half a picture away from each edge. An extent of 50 with a visible
  // width of 40 leaves 30. The extent becomes negative when the picture is larger than the plane.
  return {.extents = {planeBounds.extents.x - visible.x / 2, std::numeric_limits<float>::infinity(),
                      planeBounds.extents.z - visible.y / 2}};
}

bool IsPositionWithinVisibleBounds(const Camera& camera, Vec3 position, float xMin, float xMax, float yMin,
                                   float yMax) {
  const Vec3 point = camera.worldToViewport(position);
  return xMin <= point.x && point.x < xMax && yMin <= point.y && point.y < yMax;
}
bool IsPositionWithinVisibleBoundsWithSoftZone(const Camera& camera, Vec3 position, float softZone) {
  return IsPositionWithinVisibleBounds(camera, position, -softZone, 1 + softZone, -softZone, 1 + softZone);
}

Vec3 GetWorldPositionOnScreenBorder(const Camera& camera, float angle, float innerOffset) {
  const Vec2 direction{std::cos(angle), std::sin(angle)};
  // Stretches the direction until its larger component is 0.5, which is the way from the middle to
  // the border. At 45 degrees both components are about 0.707, so the factor is about 0.707 and
  // the point is the corner (1, 1).
  const float toBorder = 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
  const Ray ray = camera.viewportRay(Vec2{0.5f, 0.5f} + direction * ((1 - innerOffset) * toBorder));
  return ray.at(Plane{}.meet(ray).distance);
}

}  // namespace Tessarin::CameraUtils
