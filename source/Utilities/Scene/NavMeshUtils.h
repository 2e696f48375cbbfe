#pragma once
#include <limits>

#include "engine/camera/Camera.h"
#include "engine/maths/Curve.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// A possible destination. The one with the lowest weight is the nearest. Weights can only be compared within
// one query.
struct NavMeshCandidate {
  Vec3 Candidate;
  float Weight = 0;
  NavPath Path;

  void SetPath(NavPath path);  // Sets the weight to the result of NavMeshUtils::GetPathSqrDistance.
  friend bool operator<(const NavMeshCandidate& a, const NavMeshCandidate& b) { return a.Weight < b.Weight; }
};

// Queries on the navigation mesh for characters. Those with a list add their results to it. Lengths are
// measured on the ground, without heights, unless stated otherwise.
namespace NavMeshUtils {

// Whether there is a complete path.
bool CanReach(Vec3 from, Vec3 to, const NavFilter& filter);
bool CanReach(const NavAgent& agent, Vec3 to);

// The candidates are spread evenly between the two angles (degrees), which are excluded, each as far away as
// the mesh allows. Their weights are those of GetPathSqrDistance.
void GetCandidatesInFieldOfView(std::vector<NavMeshCandidate>& candidates, Vec3 origin, Vec3 direction,
                                float angleMin, float angleMax, float distanceMin, float distanceMax,
                                const NavAgent& agent, const NavFilter& filter, int numberOfTries);

// The positions are not random but evenly spread around the origin. Only those that can be reached in a
// straight line are added.
void FindRandomWalkablePositionAroundOrigin(std::vector<Vec3>& positions, Vec3 origin,
                                            const NavFilter& filter, int numberOfSections,
                                            float distanceFromOrigin);

// Adds places around the border of the screen from which the origin can be reached. They are evenly spread
// around the middle of the screen. The ratio moves them out of the picture; see
// CameraUtils::GetWorldPositionOnScreenBorder. Their weight is the length of the path.
void GetReachableCandidatesAroundScreenBorder(
    std::vector<NavMeshCandidate>& candidates, const Camera& camera, Vec3 origin, const NavFilter& filter,
    int sections, float offsetScreenRatio,
    float maxReachableDistance = std::numeric_limits<float>::infinity());

// Returns the sum of the squared lengths of a path's segments. It can only be used for comparing paths. An
// incomplete path has the largest float.
float GetPathSqrDistance(const NavPath& path);
float GetPathDistance(const NavPath& path);

// These two need a path that has corners.
// Returns a point at height 0, except for the end of the path.
Vec3 GetPositionAlongPath(const NavPath& path, float distance);
// Lengths are measured with heights. The movement isn't even, because the remaining ratio is used as the
// fraction of the last segment. Characters that walk in curves depend on that.
Vec3 LerpPath(const NavPath& path, float ratio, std::optional<float> totalDistance = std::nullopt);

// Whether there is enough space for a curved detour along the path. The curve gives its sideways offset. Its
// farthest point must be reachable in straight lines from both ends. Made for use with LerpPath.
bool IsCurvedPathValid(const NavPath& path, const Curve& movement, const NavFilter& filter,
                       bool inversedDirection);

Vec3 GetFurthestPositionOnNavmeshFromOrigin(Vec3 origin, Vec3 direction, float maxDistance,
                                            const NavFilter& filter);
Vec3 GetFurthestPositionOnNavmesh(const NavAgent& agent, Vec3 direction, float maxDistance);

bool IsPositionInNavMeshArea(Vec3 position, std::uint32_t areaMask, float samplingDistance);

}  // namespace NavMeshUtils
}  // namespace Tessarin
