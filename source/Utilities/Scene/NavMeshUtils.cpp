/*
 * Looks for destinations on the navigation mesh and measures the paths to them. The two candidate
 * queries pick points, find a path for each and store it with a weight, which is a sum of squares
 * in one and a length in the other, so their results can't be ranked together. The functions that
 * return a position on a path walk its corners in order, and get them through CornersOf, which
 * throws for a path that has none.
 */
#include "Utilities/Scene/NavMeshUtils.h"

#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Quaternion.h"
#include "engine/scene/Transform.h"

namespace Tessarin {

void NavMeshCandidate::SetPath(NavPath path) {
  // The weight has to be computed first, because the next line moves the corners out of the
  // argument.
  Weight = NavMeshUtils::GetPathSqrDistance(path);
  Path = std::move(path);
}

namespace NavMeshUtils {
namespace {

using MathUtils::X0Z;

const std::vector<Vec3>& CornersOf(const NavPath& path) {
  if (path.corners.empty()) throw ArgumentError("A path without corners has no positions");
  return path.corners;
}

}  // namespace

bool CanReach(Vec3 from, Vec3 to, const NavFilter& filter) {
  NavPath path;
  // Finding a path is not enough: one that ends before the target is not complete and doesn't
  // count.
  return Navigation::findPath(from, to, filter, path) && path.complete();
}

bool CanReach(const NavAgent& agent, Vec3 to) {
  return CanReach(agent.transform().position(), to, agent.filter());
}

void GetCandidatesInFieldOfView(std::vector<NavMeshCandidate>& candidates, Vec3 origin, Vec3 direction,
                                float angleMin, float angleMax, float distanceMin, float distanceMax,
                                const NavAgent& agent, const NavFilter& filter, int numberOfTries) {
  // The limits of each pair may be given in either order.
  const auto [lowest, highest] = std::minmax({angleMin, angleMax});
  const auto [nearest, farthest] = std::minmax({distanceMin, distanceMax});
  // Dividing by one more than the number of tries keeps both limits out. Three tries between -60
  // and 60 have a step of 30 and look at -30, 0 and 30.
  const float step = (highest - lowest) / static_cast<float>(numberOfTries + 1);
  for (int i = 1; i <= numberOfTries; ++i) {
    const float angle = lowest + step * static_cast<float>(i);
    const Vec3 towards = (Quaternion::about(Vec3::up, angle) * direction).normalized();
    // The ray starts at the nearest distance, so whatever lies between the origin and that point
    // doesn't stop it.
    const NavRay ray = Navigation::cast(origin + towards * nearest, origin + towards * farthest, filter);
    if (std::isinf(ray.distance)) continue;
    NavPath path;
    agent.findPath(ray.position, path);
    // The candidate is where the agent's path ends, which can differ from the point that the ray
    // found. Candidates with an incomplete path are kept, but SetPath gives them the largest
    // weight, so they sort last.
    const Vec3 end = path.corners.empty() ? Vec3{} : path.corners.back();
    candidates.emplace_back(NavMeshCandidate{end}).SetPath(std::move(path));
  }
}

void FindRandomWalkablePositionAroundOrigin(std::vector<Vec3>& positions, Vec3 origin,
                                            const NavFilter& filter, int numberOfSections,
                                            float distanceFromOrigin) {
  NavPath path;
  for (int i = 1; i <= numberOfSections; ++i) {
    // Starts one step after the direction of -x and ends on it: four sections give 90, 180, 270
    // and 360 degrees. Without sections the loop doesn't run, so nothing is divided by 0.
    const float angle = 360.0f / static_cast<float>(numberOfSections) * static_cast<float>(i);
    const Vec3 point = origin + Quaternion::about(Vec3::up, angle) * Vec3{-distanceFromOrigin, 0, 0};
    // A path that leads around an obstacle is not enough. The straight cast from the origin must
    // also get through.
    if (Navigation::findPath(origin, point, filter, path) && !Navigation::cast(origin, point, filter).stopped)
      positions.push_back(point);
  }
}

void GetReachableCandidatesAroundScreenBorder(std::vector<NavMeshCandidate>& candidates, const Camera& camera,
                                              Vec3 origin, const NavFilter& filter, int sections,
                                              float offsetScreenRatio, float maxReachableDistance) {
  float angle = 0;
  for (int i = 0; i < sections; ++i, angle += 360.0f / static_cast<float>(sections)) {
    const Vec3 point =
        CameraUtils::GetWorldPositionOnScreenBorder(camera, toRadians(angle), -offsetScreenRatio);
    NavPath path;
    Navigation::findPath(X0Z(point), X0Z(origin), filter, path);
    const float distance = GetPathDistance(path);
    // The length of an incomplete path is that of the part that was found, so it says nothing
    // without the check for completeness.
    if (path.complete() && distance <= maxReachableDistance)
      candidates.push_back({point, distance, std::move(path)});
  }
}

float GetPathSqrDistance(const NavPath& path) {
  if (!path.complete()) return std::numeric_limits<float>::max();
  float sum = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i)
    sum += X0Z(path.corners[i] - path.corners[i - 1]).squaredLength();
  // Each segment is squared by itself: segments of 3 and 4 give 9 + 16 = 25, not the 49 of their
  // whole length.
  return sum;
}

// Doesn't check whether the path is complete. With fewer than two corners the length is 0.
float GetPathDistance(const NavPath& path) {
  float sum = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i)
    sum += X0Z(path.corners[i] - path.corners[i - 1]).length();
  return sum;
}

Vec3 GetPositionAlongPath(const NavPath& path, float distance) {
  const auto& corners = CornersOf(path);
  float passed = 0;
  for (std::size_t i = 1; i < corners.size(); ++i) {
    const Vec3 from = X0Z(corners[i - 1]), way = X0Z(corners[i]) - from;
    const float length = way.length();
    // With segments of 3 and 4, a distance of 5 passes the first and ends 2 / 4 = half way along
    // the second. Two equal corners make a segment of length 0, which must not be divided by.
    if (passed + length >= distance) return length > 0 ? from + way * ((distance - passed) / length) : from;
    passed += length;
  }
  // Distances beyond the end give the last corner, with its own height.
  return corners.back();
}

Vec3 LerpPath(const NavPath& path, float ratio, std::optional<float> totalDistance) {
  const auto& corners = CornersOf(path);
  const float total = totalDistance ? *totalDistance : GetPathDistance(path);
  for (std::size_t i = 1; i < corners.size(); ++i) {
    const float share = distanceBetween(corners[i - 1], corners[i]) / total;
    // With segments of 4 and 6, a ratio of 0.7 uses up the first share of 0.4. The remaining 0.3
    // is applied to the second segment as it is, so the point is 1.8 along it, 5.8 from the start
    // instead of 7.
    if (share >= ratio) return lerp(corners[i - 1], corners[i], ratio);
    ratio -= share;
  }
  return corners.back();
}

bool IsCurvedPathValid(const NavPath& path, const Curve& movement, const NavFilter& filter,
                       bool inversedDirection) {
  const Vec3 first = CornersOf(path).front(), last = path.corners.back();
  CurveKey peak;
  // Finds the key with the largest offset to either side. The first key is taken in any case, so
  // that the default key is never compared with the curve's own, and the earliest of equal peaks
  // wins.
  for (const CurveKey& key : movement.keys)
    if (std::abs(key.value) > std::abs(peak.value) || &key == &*movement.keys.begin()) peak = key;
  const float squared = GetPathSqrDistance(path);
  // A horizontal direction at right angles to the line between the two ends. The flag mirrors the
  // detour to the other side of that line.
  const Vec3 side = cross(last - first, Vec3::up).normalized() * (inversedDirection ? -1.0f : 1.0f);
  // The curve is read at the time that is its peak's value: see LerpPath about the tuning.
  const Vec3 farthest =
      LerpPath(path, peak.time, squared) + side * (std::sqrt(squared) * movement.at(peak.value));
  return !Navigation::cast(first, farthest, filter).stopped &&
         !Navigation::cast(farthest, last, filter).stopped;
}

Vec3 GetFurthestPositionOnNavmeshFromOrigin(Vec3 origin, Vec3 direction, float maxDistance,
                                            const NavFilter& filter) {
  // The direction isn't normalized here, so its length scales the distance: a direction of length
  // 2 with a maximum of 5 reaches 10 away.
  const Vec3 end = origin + direction * maxDistance;
  const NavRay ray = Navigation::cast(origin, end, filter);
  return ray.stopped ? ray.position : end;
}

Vec3 GetFurthestPositionOnNavmesh(const NavAgent& agent, Vec3 direction, float maxDistance) {
  return GetFurthestPositionOnNavmeshFromOrigin(agent.transform().position(), direction, maxDistance,
                                                agent.filter());
}

bool IsPositionInNavMeshArea(Vec3 position, std::uint32_t areaMask, float samplingDistance) {
  // The search starts from height 0 whatever the height of the position, so the sampling distance
  // has to cover the height of the mesh there.
  return Navigation::nearestPoint(X0Z(position), samplingDistance, {.areaMask = areaMask}).has_value();
}

}  // namespace NavMeshUtils
}  // namespace Tessarin
